/*
 * Photographs the meetings of captains: chat, friends, letters, news, visits, presents, invitation
 * codes and a leader board. The helpers at the top write server replies from lists of captains,
 * and a show function opens the page, hands over the reply and saves the picture. Replies are tied
 * together by position: captain i has the platform id friend- with i and the role 2000 + i, so
 * lists of friends, letters and ships agree only when built in the same order. The openChat helper
 * leads into the social pages from the city, and beFriendsWith may be called repeatedly with other
 * friends.
 */
#include <array>

#include "controller/GameNotices.h"
#include "foundation/FacebookController.h"
#include "foundation/Settings.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/CChatsManager.h"
#include "online/CInviteCode.h"
#include "online/SocialInfo.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Director.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "ui/honours/LeaderBoardView.h"
#include "ui/toolkit/CurrentLayer.h"

// Captains who meet: the chat, friends, letters, visits and presents.

namespace {

// The officer is the id sent with the captain's name or ships. One captain in each list below has
// 0.
struct Captain {
    std::string name;
    int32_t officer;
};

// Names that strain the drawing of text in different ways: great width, nothing, mere blanks,
// scripts that run from right to left, signs beyond the Latin ones, an image tag that is not
// closed, printf marks, and a name that looks like the key of a text. The count is part of the
// type, so a further name needs a larger number.
const std::array<Captain, 12> strangeNames{{
    {"WWWWWWWWWWWWWWWWWWWWWWWW", 11101},
    {"", 0},
    {"      ", 12102},
    {"القبطان سندباد", 13203},
    {"קפטן 42 מהים", 21313},
    {"海上的老船长和他的猫", 11314},
    {"Καπετάν Μιχάλης", 12315},
    {"🐙⚓ Kraken 🍕", 13316},
    {"<image=port.png", 13317},
    {"%n%s%d%n", 11418},
    {"STRING_0002", 99999},
    {"X", 11419},
}};

// Order matters here: the visits below use friend-1 and its officer by index, and beFriendsWith
// counts the playing ones from the front.
const std::array<Captain, 9> friendlyNames{{
    {"Juniper Vane", 11101},
    {"Captain Obvious", 12102},
    {"Red Tam", 13203},
    {"Mei of the Nine", 21313},
    {"Lord Sato", 11314},
    {"Rosa Ember", 12315},
    {"Barnabas", 0},
    {"Old Marrow", 13316},
    {"Ada Finch", 13317},
}};

constexpr const char* talk[] = {
    "Does anybody know where the fog comes from?",
    "Selling eleven barrels of pickles. One has a cat in it. The cat is not for sale.",
    "Harrowmouth pays double for barley today, and nobody knows why. Not even Harrowmouth.",
    "My parrot has learned to say \"mutiny\". Looking for a different parrot, or a different crew.",
    "海上没有路，只有猫。今天的风很好，我们一起去卖茶吧！",
    "Good morning, everybody!",
};

void makeCaptain() { openEverything(); }

// Reads the game's clock, so times in the replies stay right relative to what the game takes for
// now.
int64_t minutesAgo(size_t minutes) { return engine::Clock::seconds() - 60 * int64_t(minutes); }

// What the server tells of the chat, the newest first. The first one is the player's own.
template <class Captains>
JsonText chatOf(const Captains& captains, size_t lines, size_t newest = 0) {
    std::vector<JsonText> said;
    for (size_t i = newest; i < newest + lines; ++i) {
        // Captains and talk are used again from the front when the lines outnumber them. With
        // twelve names and thirteen lines, the last line has the first name but role 2012.
        const Captain& who = captains[i % captains.size()];
        const int64_t role = i == 0 ? player().getRoleID() : 2000 + int64_t(i);
        said.push_back({{"id", int32_t(1000 - i)},
                        {"role_id", std::to_string(role)},
                        {"adj", who.officer},
                        {"name", who.name},
                        {"content", talk[i % std::size(talk)]},
                        {"status", 1},
                        {"timestamp", std::to_string(minutesAgo(7 * i))},
                        {"adj_lev", int32_t(12 + i)},
                        {"fire", int32_t(8460 + 97 * i)}});
    }
    return {{"result", 0}, {"msg", said}};
}

void openChat(Album& album) {
    album.beginGame(makeCaptain);
    // The social page is reached by hiding the city with its name as what comes next, and two
    // seconds cover that change.
    GameView::singleton()->city()->hideCityWithNext("social");
    album.play(2);
}

// The send button stands elsewhere when he talks alone, so the two pages need their own points.
constexpr engine::Point send{835, 480}, sendAlone{835, 375}, firstFace{113, 380};

void showChat(Album& album) {
    const auto write = [&album](engine::Point field, const std::string& text) {
        album.tap(field);
        // Ten deletions empty a field of up to ten characters. Without them the Ahoy of the round
        // before would still stand there when nothing is to be written.
        for (int i = 0; i < 10; ++i) engine::Director::singleton().deleteBackward();
        engine::Director::singleton().insertText(text);
    };
    openChat(album);
    album.save("empty");
    album.reply(40, 3, chatOf(friendlyNames, 20));
    album.play();
    album.save("lines");
    album.tap(send);
    album.play();
    album.save("said-nothing");
    album.tapAndSave({113, 240}, "card");
    album.pressAndSave("Talk alone", "alone-with-partner");
    // Talking alone from the card has set a partner. It is taken back before the page is opened
    // again, so that the rounds below begin with nobody.
    CChatsManager::singleton()->setPrivateChatUser(0, "");
    album.press("Everybody");
    album.press("Alone");
    album.play(5);
    constexpr engine::Point number{440, 447}, line{300, 380};
    const std::string own = std::to_string(player().getRoleID());
    // The rounds go through what he can get wrong: no number, letters for a number, his own
    // number, no words, and at last a number the server does not know. The text behind own.c_str()
    // has to outlive the loop, which is why own is a variable.
    for (const auto& [name, partner, words] : {std::tuple{"to-nobody", "", "Ahoy"},
                                               {"no-number", "Bob", "Ahoy"},
                                               {"to-himself", own.c_str(), "Ahoy"},
                                               {"alone-nothing", "42", ""},
                                               {"nobody-there", "42", "Ahoy"}}) {
        write(number, partner);
        write(line, words);
        album.tap(sendAlone);
        // The name is a plain pointer, so one side is made a string to compare letters and not
        // addresses. The reply comes after the tap, when the question has been asked.
        if (name == std::string("nobody-there")) album.reply(40, 2, {{"result", 1}});
        album.play(1);
        album.save(name);
        // Leaves time for the notice to go, or it would stand in the next picture.
        album.play(5);
    }
    std::vector<JsonText> said;
    // The newer line comes first: id 2 goes from 2001 to him seven minutes ago, id 1 from him to
    // 2001 eight minutes ago. So the page has a line from either side.
    for (const int32_t id : {2, 1}) {
        said.push_back({{"id", id},
                        {"timestamp", std::to_string(minutesAgo(size_t(9 - id)))},
                        {"role_id1", id == 1 ? own : "2001"},
                        {"role_id2", id == 1 ? "2001" : own},
                        {"name1", friendlyNames[1].name},
                        {"name2", friendlyNames[1].name},
                        {"adj", friendlyNames[1].officer},
                        {"content", talk[id]}});
    }
    album.reply(40, 4, {{"result", 0}, {"msg", said}});
    album.tapAndSave({113, 330}, "alone-lines");
    album.press("Help");
    album.play(5);
    album.save("help");
}
const Room chat{"Chat", showChat};

// Only the id differs from captain to captain; the name and the figures are the same for all of
// them.
JsonText officerOf(const Captain& who) {
    return {{"ID", who.officer}, {"Name", "Barnacle Bess"}, {"Lv", 31},         {"Military", 84},
            {"Trade", 40},       {"Explore", 112},          {"SkillID0", 1001}, {"SkillID1", 1002}};
}

template <class Captains>
void showTheirShips(Album& album, const Captains& captains) {
    std::vector<JsonText> shown;
    for (size_t i = 0; i < captains.size(); ++i) {
        // These ids have to be the ones that beFriendsWith gives, or the ships would belong to
        // nobody in the list.
        shown.push_back({{"friend_id", "friend-" + std::to_string(i)},
                         {"ships", std::vector<JsonText>{}},
                         {"adjutant", officerOf(captains[i])}});
    }
    album.reply(2, 2, {{"result", 0}, {"friends", shown}});
    notices().NoticeDealWithFriends();
}

// His friends on the platform, the first ones of whom play. Every third of those has left letters.
template <class Captains>
void beFriendsWith(Album& album, const Captains& captains, size_t playing) {
    FacebookController::Friends all;
    std::vector<JsonText> players, letters;
    for (size_t i = 0; i < captains.size(); ++i) {
        const std::string id = "friend-" + std::to_string(i);
        all.emplace_back(id, captains[i].name);
        // Friends from here on are known to the platform but not as players, and they are the ones
        // left to invite.
        if (i >= playing) continue;
        players.push_back({{"id", id}, {"role_id", std::to_string(2000 + i)}});
        // With nine who play, letters come from friends 1, 4 and 7, two from each.
        if (i % 3 == 1) letters.push_back({{"role_id1", std::to_string(2000 + i)}, {"num", 2}});
    }
    // Friends and the player's own name are set before the login is announced, because the pages
    // that hear of it need both. The server's replies follow, first who plays and then what they
    // sail.
    FacebookController::singleton()->SetAllFriendsID(all);
    SocialInfo::singleton()->setPlatformUser("me", "Brine Baron");
    notices().NoticeLoginFacebook();
    notices().NoticeShowMyNickName();
    album.reply(2, 11,
                {{"result", 0},
                 {"friends_list", players},
                 {"leave_mc_list", letters},
                 {"invitee_id_list", std::vector<JsonText>{}}});
    showTheirShips(album, captains);
    album.reply(2, 3,
                {{"result", 0}, {"num_leave_msg", 2}, {"num_present", 1}, {"num_require", 1}, {"num_sys_msg", 0}});
    album.play();
}

void showFriends(Album& album) {
    openChat(album);
    album.press("Friends");
    album.play();
    album.save("not-joined");
    // The whole list is sent anew in each call, so the same page can be photographed with none,
    // one and nine friends.
    beFriendsWith(album, std::array<Captain, 0>{}, 0);
    album.save("none");
    beFriendsWith(album, std::array<Captain, 1>{friendlyNames[0]}, 1);
    album.save("one");
    beFriendsWith(album, friendlyNames, 9);
    album.save("nine");
    album.tapAndSave({880, 310}, "nine-more");
    // Three of the nine play now, which leaves six to invite.
    beFriendsWith(album, friendlyNames, 3);
    album.press("Invite");
    album.play();
    album.save("to-invite");
}
const Room friends{"Friends", showFriends};

JsonText award(const char* type, int32_t id, int32_t number) {
    return {{"type", type}, {"id", id}, {"number", number}};
}

// The number i, and not the captain, decides the sender's ids, the record i + 1 and the age of 50
// * i minutes. A strange name with i = 3 therefore writes as friend-3.
JsonText mailFrom(const Captain& who, size_t i, const std::string& content) {
    return {{"record", int32_t(i + 1)},
            {"ts", std::to_string(minutesAgo(50 * i))},
            {"name", who.name},
            {"content", content},
            {"role_id", std::to_string(2000 + i)},
            {"plat_id", "friend-" + std::to_string(i)}};
}

// A page of a mailbox.
JsonText mails(std::vector<JsonText> list, const JsonText& presents = JsonText::written("{}")) {
    return {{"platform_type", 1}, {"platform_id", "me"}, {"list", std::move(list)}, {"presents", presents}};
}

// The mail is taken by value, so the one passed in stays without a present. The id is a key into
// the presents sent along with the page.
JsonText bringing(JsonText mail, const char* present) {
    mail.add("present_id", present);
    return mail;
}

void showLetters(Album& album) {
    openChat(album);
    album.press("Friends");
    beFriendsWith(album, friendlyNames, 9);
    album.press("Letters");
    // An empty mailbox is answered first, so that its own picture can be taken before the letters
    // come.
    album.reply(2, 7, mails({}));
    album.play();
    album.save("none");
    // Grows by sentences of 33 characters until it has at least 200, which happens at 231, and is
    // cut to 200 where it is used.
    std::string longest;
    while (longest.size() < 200) longest += "We met a whale, and it was rude. ";
    // The four letters try an ordinary text, one of 200 characters, one with a key, a printf mark
    // and an image tag, and a very wide sender.
    album.reply(2, 7,
                mails({mailFrom(friendlyNames[0], 0, "Your parrot is with me. It says you owe it a biscuit."),
                       mailFrom(friendlyNames[1], 1, longest.substr(0, 200)),
                       mailFrom(friendlyNames[2], 2, "STRING_0002 %s <image=port.png>"),
                       mailFrom(strangeNames[0], 3, "Ahoy!")}));
    album.play();
    album.save("letters");
    album.tap({730, 450});
    // The reply for a friend's board names whose it is, here friend-0, and brings the letters
    // others have left there.
    album.reply(2, 7,
                {{"result", 0},
                 {"platform_id", "friend-0"},
                 {"list", std::vector<JsonText>{mailFrom(friendlyNames[4], 4, "Is anybody at home?"),
                                                mailFrom(friendlyNames[5], 5, longest.substr(0, 200)),
                                                mailFrom(strangeNames[0], 6, "海上没有路")}}});
    album.play(1);
    album.save("board");
    album.tap({746, 596});
    album.play(1);
    album.press("Presents");
    // The keys are the texts that bringing puts into a mail. The same presents serve the page of
    // gifts and the page of wishes.
    const JsonText presents{
        {"1", award("prop", 1001, 3)}, {"2", award("coin", 0, 500)}, {"3", award("exp", 0, 90)}};
    album.reply(
        2, 9,
        mails({bringing(mailFrom(friendlyNames[0], 0, ""), "1"), bringing(mailFrom(strangeNames[0], 1, ""), "2"),
               bringing(mailFrom(friendlyNames[2], 2, ""), "3")},
              presents));
    album.play();
    album.save("presents");
    album.press("Wishes");
    JsonText granted = bringing(mailFrom(friendlyNames[4], 1, ""), "2");
    // The second wish is marked with back, so the page shows it beside one without that mark.
    granted.add("back", 1);
    album.reply(2, 10, mails({bringing(mailFrom(friendlyNames[3], 0, ""), "1"), granted}, presents));
    album.play();
    album.save("wishes");
    // Record 1 is the first wish, as mailFrom numbers from i + 1 and that wish was made with i =
    // 0.
    album.reply(2, 16, {{"platform_type", 1}, {"accept", 1}, {"records", std::vector<JsonText>{1}}});
    album.play();
    album.save("granted");
}
const Room letters{"Letters", showLetters};

void showNews(Album& album) {
    openChat(album);
    album.press("News");
    // The record number also sets the age: record 1 is 40 minutes old and record 9 is 360. The
    // present is an empty value unless one is passed.
    const auto news = [](int32_t record, const std::string& content, const JsonText& present = {}) {
        return JsonText{{"record", record},
                        {"ts", std::to_string(minutesAgo(40 * size_t(record)))},
                        {"content", content},
                        {"flag", 2},
                        {"present", present}};
    };
    const JsonText report = mailFrom(
        friendlyNames[1], 3, "Your miners send <image=treasure-icon-1.png\nscale=0.5>x3 and <image=start-sky.jpg>");
    album.reply(
        2, 12,
        mails({news(1, "STRING_4081"),
               news(2, "Three cheers for the winner of the herring race!", award("prop", 1001, 2)), report,
               news(9, "The harbour master has a new hat. He would like everybody to notice it, and to say "
                       "something nice about it, and to do so before noon, because he takes it off then.")}));
    album.play();
    album.save("news");
    // Adds one thing at a time until the bag refuses, with nothing to do in the body. Only then
    // does taking the present meet a full bag.
    while (player().addProperty(1001, false, 1)) {
    }
    album.pressAndSave("Take", "full-bag");
}
const Room news{"News", showNews};

std::vector<JsonText> greatFleet() {
    std::vector<JsonText> ships;
    for (const int32_t type : {121002, 111001, 131003}) {
        // The place is read before the ship is added, so it counts 0, 1, 2 and the forge levels
        // become 0, 2, 4.
        const auto place = int32_t(ships.size());
        ships.push_back({{"ID", type}, {"IndexInFleet", place}, {"ForgeLevel", 2 * place}});
    }
    return ships;
}

// The tap goes to the same card whatever id is passed; the id only decides whom the answer speaks
// of.
void visitFirstFriend(Album& album, const char* id, const JsonText& shown) {
    album.tap({220, 357});
    album.reply(2, 1, {{"result", 0}, {"friend_id", id}, {"visit_friend", shown}});
    album.play(1);
}

void showVisit(Album& album) {
    openChat(album);
    album.press("Friends");
    beFriendsWith(album, friendlyNames, 9);
    // The names of the honours are sent before the visits, which carry nothing but an honour's id.
    album.reply(19, 1,
                {{"honor", std::vector<JsonText>{{{"id", 1001}, {"name", "First of all captains"}},
                                                 {{"id", 1002}, {"name", "Second to one"}},
                                                 {{"id", 1003}, {"name", "Terror of herrings"}}}}});
    // Each honour gets its own visit, and 1001 to 1003 also choose the officers of the first three
    // friends. The tap at the end closes the visit, so that the next one can start from the list.
    for (const int32_t honour : {1001, 1002, 1003}) {
        visitFirstFriend(album, "friend-1",
                         {{"honor_id", honour},
                          {"ships", greatFleet()},
                          {"adjutant", officerOf(friendlyNames[size_t(honour - 1001)])}});
        album.save("honour-" + std::to_string(honour));
        album.tap({908, 586});
    }
    // A friend with no ships and an empty officer, to show the page without anybody on it.
    visitFirstFriend(album, "friend-2",
                     {{"honor_id", 1}, {"ships", std::vector<JsonText>{}}, {"adjutant", JsonText::written("{}")}});
    album.save("nobody");
}
const Room visits{"Visit", showVisit};

// Each answer to a present, and to a wish.
void showPresents(Album& album) {
    openChat(album);
    album.press("Friends");
    beFriendsWith(album, friendlyNames, 9);
    visitFirstFriend(album, "friend-1",
                     {{"honor_id", 1}, {"ships", greatFleet()}, {"adjutant", officerOf(friendlyNames[1])}});
    const std::vector<JsonText> goods{{{"record", 1}, {"type", "prop"}, {"id", 1001}},
                                      {{"record", 2}, {"type", "prop"}, {"id", 1002}},
                                      {{"record", 3}, {"type", "goods"}, {"id", 2001}}};
    // Runs through six cases, the results 0, 1 and 2 for giving and then for asking. The choice of
    // goods looks the same for all the results, so it is photographed once for each way.
    for (const bool asks : {false, true}) {
        for (int32_t result = 0; result < 3; ++result) {
            album.press(asks ? "Ask for" : "Give");
            album.reply(2, 4, {{"result", 0}, {"presents", goods}});
            album.play(1);
            if (result == 0) album.save(asks ? "ask" : "give");
            album.press("OK");
            // The answer's number depends on the way: 6 for a wish and 5 for a present. It follows
            // the OK that sends the choice.
            album.reply(2, asks ? 6 : 5, {{"result", result}});
            album.play(1);
            album.save((asks ? "asked-" : "given-") + std::to_string(result));
            album.press("OK");
            album.play(1);
        }
    }
}
const Room presents{"Presents", showPresents};

void showMeetingAtSea(Album& album) {
    constexpr engine::Point chatButton{40, 438}, close{908, 586};
    // The captain here sails, so beyond opening everything he needs a ship, a crew and supply.
    album.beginGame([] {
        makeCaptain();
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
        player().getFleet().changeSailor(INT32_MAX);
        player().getFleet().changeSupply(INT32_MAX);
    });
    album.setSail();
    album.play(1);
    album.tap(chatButton);
    album.play(1);
    album.press("Friends");
    beFriendsWith(album, friendlyNames, 9);
    album.tap({220, 357});
    // This answer brings an award of 100 coins along with the visit, and the welcome tells of it.
    // The OK below puts it away before the visit can be closed.
    album.reply(
        2, 1,
        {{"result", 0},
         {"friend_id", "friend-1"},
         {"visit_friend", {{"honor_id", 1}, {"ships", greatFleet()}, {"adjutant", officerOf(friendlyNames[1])}}},
         {"visit_award", award("coin", 0, 100)}});
    album.play(1);
    album.save("welcome");
    album.press("OK");
    album.play(1);
    album.tap(close);
    album.play(1);
    // The same point is tapped twice: first to close the visit, then to leave the social page for
    // the sea.
    album.tapAndSave(close, "back");
}
const Room atSea{"MeetingAtSea", showMeetingAtSea};

void showCodes(Album& album) {
    openChat(album);
    album.press("Friends");
    beFriendsWith(album, friendlyNames, 9);
    // The code is set before its page is opened, so that the page has one to show.
    Settings::invitationCode = "HERON";
    album.pressAndSave("My code", "mine");
    album.tap({706, 484});
    album.play(1);
    // One award of each sort is added before the page for entering a code opens. The number comes
    // second and the id last, so the third is a single thing with id 1001.
    for (const INVATEITEMINFO& one : {INVATEITEMINFO{"coin", 2000, 0}, {"rep", 25, 0}, {"prop", 1, 1001}})
        CInviteCode::singleton()->AddAwardColl(one);
    album.pressAndSave("Enter a code", "enter");
    // Nothing has been typed, so the OK shows what an empty code brings.
    album.pressAndSave("OK", "no-code");
}
const Room codes{"Codes", showCodes};

void showNames(Album& album) {
    openChat(album);
    album.reply(40, 3, chatOf(strangeNames, 13));
    album.play();
    for (const char* page : {"chat-1", "chat-2", "chat-3", "chat-4", "chat-5"}) {
        // The picture comes before the drag, so the first one shows the list as it opened. The two
        // seconds let the list come to rest.
        album.save(page);
        album.drag({480, 80}, {480, 400}, 1);
        album.play(2);
    }
    album.press("Friends");
    beFriendsWith(album, strangeNames, strangeNames.size());
    album.save("cards-1");
    album.tapAndSave({880, 310}, "cards-2");
    album.press("Letters");
    std::vector<JsonText> written;
    // The index serves as i, so letter and friend card of the same captain carry the same ids.
    for (size_t i = 0; i < strangeNames.size(); ++i) written.push_back(mailFrom(strangeNames[i], i, "Ahoy!"));
    album.reply(2, 7, mails(written));
    album.play();
    for (const char* page : {"mail-1", "mail-2", "mail-3", "mail-4"}) {
        album.save(page);
        album.drag({400, 130}, {400, 500}, 1);
        album.play(2);
    }
    GameView::singleton()->city()->hideViewWithCity();
    album.play(2);
    // The first entry has a rank and an achievement but neither name nor role. The twelve that
    // follow have ranks 1 to 12 and achievements falling from 1200 to 1189.
    std::vector<JsonText> ranked{{{"rank", 13}, {"achievement", 1}}};
    for (size_t i = 0; i < strangeNames.size(); ++i)
        ranked.push_back({{"rank", i + 1},
                          {"role_id", std::to_string(2000 + i)},
                          {"name", strangeNames[i].name},
                          {"achievement", 1200 - i}});
    // The ranks are handed over before the board is made and shown.
    album.reply(12, 1, {{"type", 8}, {"list", ranked}});
    const auto board = engine::make<LeaderBoardView>(nullptr);
    currentLayer()->addChild(board, 60);
    board->show();
    album.play(1);
    album.save("board-1");
    album.drag({600, 120}, {600, 400}, 1);
    album.play(2);
    album.save("board-2");
}
const Room names{"Names", showNames};

} // namespace
