/*
 * Leads the album through the achievements and titles, the boards of the best and the defence of a
 * harbour, with the server's replies made up here. The send functions build those replies, and the
 * show functions decide when they arrive, so a screen can be caught while it asks, when nobody
 * answers and when it is filled. Message class 19 carries achievements, 12 the boards and 21 the
 * defence. The replies lean on each other: a cheer, for example, is paid by the steps sent with
 * the defence.
 */
#include <stdexcept>

#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/AchieveStatistics.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "tests/album/WayIn.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "ui/honours/AchieveViewLayer.h"

// What captains are known for: achievements and titles, the boards of the best, and the defence of the harbours.

namespace {

// Passed to beginGame by the achievements and the defence. The 640 gold covers each cheer, since
// sendDefence asks from 2 to 20 for one.
void makeCaptain() {
    openEverything();
    GameModel::singleton()->setGold(640);
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    player().getFleet().changeSailor(9);
    player().getFleet().changeSupply(600);
}

JsonText award(const char* type, int32_t id, int32_t number) {
    return {{"type", type}, {"id", id}, {"number", number}};
}

void sendAchievements(Album& album) {
    // An honour of 0 means that no title comes with the achievement. Only "Swept" brings one,
    // 2001, which is "Broom of the seas" in the list of honours below, so the two numbers must
    // stay the same.
    const auto achievement = [](int32_t id, const char* name, int32_t category, int32_t what, int32_t goal,
                                int32_t points, const JsonText& prize, int32_t honour = 0) {
        return JsonText{{"id", id},          {"name", name},       {"category", category},
                        {"cond_type", what}, {"cond_param", 0},    {"cond_goal", goal},
                        {"points", points},  {"honor_id", honour}, {"award", prize}};
    };
    const auto honour = [](int32_t id, const char* name) { return JsonText{{"id", id}, {"name", name}}; };
    // What a place on the board brings. Durability gets twice the bonus: place(60, 20) gives 60
    // gold, 20 power, 20 armor and 40 durability. Places 4 and 5 have a bonus of 0 and keep only
    // the gold, the props and the sailors.
    const auto place = [](int32_t gold, int32_t bonus) {
        return JsonText{{"award1", award("gold", 0, gold)},
                        {"award2", award("prop", 5101, 3)},
                        {"power", bonus},
                        {"armor", bonus},
                        {"durability", 2 * bonus},
                        {"sailor", 12}};
    };
    album.reply(
        19, 1,
        {{"achievement",
          std::vector<JsonText>{achievement(101, "Spring cleaning", 1, 1, 10, 10, award("coin", 0, 3000)),
                                achievement(102, "Nobody's turn but mine", 1, 2, 15, 20, award("gold", 0, 10)),
                                achievement(105, "Swept", 1, 1, 3, 60, award("prop", 2001, 1), 2001),
                                achievement(106, "Late, but not too late", 1, 1, 5, 20, award("prop", 5101, 2)),
                                achievement(201, "Buy low, smile, sell", 2, 10, 100000, 10, award("coin", 0, 5000)),
                                achievement(501, "Somebody to shout at", 5, 38, 1, 10, award("coin", 0, 3000))}},
         {"honor",
          std::vector<JsonText>{honour(1001, "First on every sea"), honour(1002, "Second to one"),
                                honour(1003, "Third, and loud about it"), honour(2001, "Broom of the seas")}},
         {"awards", JsonText{{"1", place(60, 20)},
                             {"2", place(40, 15)},
                             {"3", place(30, 10)},
                             {"4", place(5, 0)},
                             {"5", place(5, 0)}}}});
}

// Works only while the port is on the screen, because city() is used at once. The two seconds let
// the house come up.
void enter(Album& album, const char* name) {
    GameView::singleton()->city()->hideCityWithNext(name);
    album.play(2);
}

void showHonours(Album& album) {
    album.beginGame(makeCaptain);
    // Entered before anything is sent, so the first two pictures show the screen asking and then
    // left without an answer.
    enter(album, "achieve");
    album.save("asking");
    album.play(5);
    album.save("no-answer");
    sendAchievements(album);
    // Six lies past the goals of 3 and 5 sent above and short of the goal of 10, so the list can
    // hold finished and unfinished achievements side by side.
    for (int i = 0; i < 6; ++i) AchieveStatistics::singleton()->AddAccumulate(_AchievePiratesBeaten, 0, 1);
    album.play(5);
    album.tap({908, 586});
    album.play(2);
    // Entered afresh, so the list is built with the achievements and the six counts already there.
    enter(album, "achieve");
    album.save("list");
    constexpr engine::Point firstTake{840, 450};
    album.tap(firstTake);
    album.play(0.6f);
    album.save("award");
    album.play(4);
    // The same spot again: once the first award is taken, the next one to take is expected there.
    album.tap(firstTake);
    album.play(5);
    album.drag({500, 100}, {500, 500});
    album.play(1);
    album.save("taken");
    album.tapAndSave({332, 576}, "titles");
    album.pressAndSave("Broom of the seas", "title");
    // 1 is the best place and 5 the last one with an award in sendAchievements; 0 has no entry
    // among the awards at all.
    for (const int32_t number : {0, 1, 5}) {
        AchieveViewLayer::Show(number);
        album.play(1);
        album.save("place-" + std::to_string(number));
        album.press("OK");
        album.play(1);
    }
}
const Room honours{"Honours", showHonours};

// Sends a board with eleven entries: the captain's own first, whatever his place, then the ten
// names in order. The value's key differs from board to board, such as "riches" or "fleet_power",
// so type and value must belong together.
void sendBoard(Album& album, int32_t type, const char* value, int32_t ownPlace) {
    constexpr const char* names[] = {"Mei of the Nine", "Red Tam",    "Juniper Vane", "Lord Sato", "Ada Finch",
                                     "Old Marrow",      "Rosa Ember", "Barnabas",     "Wu",        "Cuthbert"};
    // The role id is the one that comeIn signs the player on with, which marks this entry as his
    // own.
    std::vector<JsonText> list{{{"rank", ownPlace},
                                {"name", "Ada"},
                                {"role_id", "1000"},
                                {value, 1240},
                                {"fleet_ship_count", 3},
                                {"adjutant_name", "Digory"}}};
    int32_t place = 0;
    for (const char* name : names) {
        ++place;
        // The values fall with the place: 498000 for the first, 249000 for the second, 49800 for
        // the tenth. Ships go from 9 down to 4, as 9 - 10 / 2 is 4.
        list.push_back({{"rank", place},
                        {"name", name},
                        {"role_id", std::to_string(2000 + place)},
                        {value, 498000 / place},
                        {"fleet_ship_count", 9 - place / 2},
                        {"adjutant_name", "Barnaby"}});
    }
    album.reply(12, 1, {{"type", type}, {"count", 11}, {"list", list}});
}

void showBoards(Album& album) {
    comeIn(album);
    album.tapAndSave({86, 158}, "asking");
    album.play(5);
    album.save("no-answer");
    // Comes before the boards, since it also carries the awards for the places, which are opened
    // at the end.
    sendAchievements(album);
    constexpr struct {
        int32_t type;
        const char *value, *name;
        int32_t place;
    } boards[] = {{8, "achievement", "honours", 12},    {1, "riches", "riches", 3},
                  {2, "fleet_power", "fleets", 101},    {3, "challenge_score", "challenges", 7},
                  {4, "adjutant_score", "officers", 0}, {5, "treasure_count", "treasures", 1}};
    // The tabs stand 70 apart, from 472 down to 122, so the order of the table above must be the
    // order of the tabs on the screen.
    float y = 472;
    for (const auto& board : boards) {
        album.tap({176, y});
        // Sent twice, so that the captain has moved between the two: on "honours" he is 15th first
        // and then 12th. The officers' board ends at place 0.
        sendBoard(album, board.type, board.value, board.place + 3);
        sendBoard(album, board.type, board.value, board.place);
        album.play(0.5f);
        album.save(board.name);
        y -= 70;
    }
    // Back to the first tab, the honours, before the award is opened.
    album.tap({176, 472});
    album.play(0.5f);
    album.tapAndSave({869, 395}, "award");
    album.press("OK");
    album.play(1);
    album.tapAndSave({908, 586}, "back");
}
const Room boards{"Boards", showBoards};

void sendDefence(Album& album) {
    std::vector<JsonText> steps, awards;
    // Ten steps of cheering: the first costs 2 gold and adds 5 to each strength, the last costs 20
    // and adds 50.
    for (int32_t i = 1; i <= 10; ++i)
        steps.push_back(
            {{"gold", 2 * i}, {"probability", 100}, {"attack", 5 * i}, {"armor", 5 * i}, {"durability", 5 * i}});
    // One entry for each place. Where the gold is 0, as for the last two, 20000 coins are given
    // instead, so no award of nothing is sent.
    for (const int32_t gold : {60, 40, 30, 15, 0, 0}) {
        const JsonText first = gold ? award("gold", 0, gold) : award("coin", 0, 20000);
        awards.push_back(std::vector<JsonText>{first, award("prop", 5101, 2), award("rep", 0, 100)});
    }
    album.reply(21, 1,
                {{"list", std::vector<JsonText>{
                              {{"id", 1},
                               {"name", "The uninvited guest"},
                               {"time_desc", "Every day from 7 to 23"},
                               {"intro", "He brings a spoon as big as a mast. All captains fight him, as often "
                                         "as they like. First place takes 3,000 damage, second 1,500, third "
                                         "800."},
                               {"invigorate", steps},
                               {"awards", awards}}}}});
}
void sendBoss(Album& album) {
    // He is already hurt: 9000 of 12000 is three quarters of his durability.
    album.reply(21, 6,
                {{"result", 0},
                 {"boss", JsonText{{"ship_id", 534901},
                                   {"max_durability", 12000},
                                   {"durability", 9000},
                                   {"attack", 60},
                                   {"armor", 40}}}});
}

void showDefence(Album& album) {
    album.beginGame(makeCaptain);
    // Sent before the list is opened, so "The uninvited guest" is there to be pressed.
    sendDefence(album);
    album.pressAndSave("Defence", "list");
    album.press("The uninvited guest");
    album.play(2);
    album.save("closed");
    // The screen is seen closed first. This reply opens activity 1, the same id as in sendDefence,
    // and only then does the boss follow.
    album.reply(21, 3, {{"result", 0}, {"activity_id", 1}, {"opening", 1}});
    sendBoss(album);
    album.play(1);
    album.save("open");
    // One gold is less than the 2 that the first step costs, so the cheer meets an empty purse.
    // The 640 come back before the next try.
    GameModel::singleton()->setGold(1);
    album.pressAndSave("Cheer", "too-little-gold");
    album.press("No");
    album.play(1);
    GameModel::singleton()->setGold(640);
    album.pressAndSave("Cheer", "asking");
    album.pressAndSave("Yes", "cheered");
    // Jumps to the tenth and last step at once, instead of cheering ten times.
    album.reply(21, 7, {{"result", 0}, {"activity_id", 1}, {"invigorate", 10}});
    album.play(4);
    album.save("ten-times");
    album.press("Heroes");
    album.play(1);
    // A reply without a list, for the board on which nobody has fought yet.
    album.reply(21, 5, {{"result", 0}});
    album.play(0.5f);
    album.save("no-heroes");
    std::vector<JsonText> heroes{{{"rank", 0}, {"name", "Ada"}, {"damage", 0}}};
    // Damage falls from 6000 for the first to 545 for the eleventh, as whole numbers. The third
    // has a long name, to show how it fits its column.
    for (int32_t i = 1; i < 12; ++i)
        heroes.push_back(
            {{"rank", i}, {"name", i == 3 ? "A captain with a long name" : "Juniper"}, {"damage", 6000 / i}});
    album.reply(21, 5, {{"result", 0}, {"last_time", 1'700'000'000}, {"list", heroes}});
    album.play(0.5f);
    album.save("heroes");
    album.tap({706, 554});
    album.play(1);
    // The greatest loss that can be written as a negated INT32_MAX without overflow. Giving nine
    // back below relies on the crew stopping at nought.
    player().getFleet().changeSailor(-INT32_MAX);
    album.pressAndSave("Fight", "no-crew");
    player().getFleet().changeSailor(9);
    album.press("Fight");
    album.play(4);
    album.save("fight");
    // His ship is no match, but every hole counts.
    for (int round = 0; GameView::singleton()->getShown() != GameView::Screen::City; ++round) {
        if (round == 60) throw std::runtime_error("the fight has no end: " + album.texts());
        if (album.says("Sail!")) album.press("Sail!");
        else album.tap({480, 320});
        album.play(3);
    }
    album.play(2);
    album.save("back");
}
const Room defence{"Defence", showDefence};

} // namespace
