/*
 * Walks the game through its logbook screens with invented contents and saves each stage under a
 * name. Four Room constants each tie a name to one function, which begins a game of its own. The
 * two task functions share writeTasks(), which hands a Lua table of tasks to the TasklogMgr
 * singleton; the guided story is added to the localized texts before start-up, and the book of
 * things met is filled through the Collect singleton. Contents are put in before the touches that
 * show them, and play() lets time pass between a touch and the next save.
 */
#include <stdexcept>

#include <lua.hpp>

#include "foundation/Global.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/Collect.h"
#include "platform/engine/Files.h"
#include "script/StoryMgr.h"
#include "script/TasklogMgr.h"
#include "tests/album/Album.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "ui/logbook/TaskTriggerLayer.h"

// The captain's books: his tasks, the guide's stories, and all that he has met.

namespace {

void openBook(Album& album) {
    GameView::singleton()->city()->hideCityWithNext("task");
    album.play(2);
}
void closeBook(Album& album) {
    album.tap({908, 586});
    album.play(2);
}

// As scripts write them.
void writeTasks() {
    // Progress is a Lua function and not a text, so the tasks need a living Lua state. Their keys
    // are strings, and Lua tells task["3"] from task[3], so the labels below must be strings too.
    lua_State* lua = luaL_newstate();
    luaL_openlibs(lua);
    // Nonzero when the chunk can't be compiled or run. Lua then leaves its message on top of the
    // stack, where index -1 finds it for the exception.
    const int failed = luaL_dostring(lua, R"(task = {
        ["3"] = {primary = true, name = "One chandelier, one hornpipe",
            goal = "Pay aunt Hattie's bill in the pub of Ironstrand, and find an officer.",
            desc = "214 coins. What a chandelier and a hornpipe have to do with each other, the bill doesn't say.",
            progress = function() return "We're sailing to Ironstrand, south-east of Harrowmouth." end},
        ["1001"] = {name = "Dry throats", goal = "Bring 20 Heather ale to Maudlin's pub in Ironstrand.",
            desc = "The last barrel is empty, and the guests have begun to tell each other the truth.",
            progress = function() return "In your hold: 12 of 20." end,
            awards = {{coin = 1500}, {prop = 2001}}},
        ["1002"] = {name = "People in the picture",
            goal = "Pick up three castaways at sea, and come back to the mapmaker in the pub of Gullmark.",
            desc = "He wants to draw the sea, and people keep floating into it.",
            progress = function() return "Fished out: 3 of 3." end,
            awards = {{coin = 1204000}, {gold = 40}, {reputation = 10}, {prop = 4005}, {part = 1001},
                {goods = 2104, quantity = 12}}},
        ["1003"] = {name = "Who steals a cod?", goal = "Beat the Cod robbers five times.",
            desc = "They don't touch the silver. They don't touch the powder. It's getting personal.",
            progress = function() return "Beaten: 2 of 5." end, awards = {{coin = 6000}, {reputation = 10}}}})");
    if (failed) throw std::runtime_error(lua_tostring(lua, -1));
    TaskTable& table = TasklogMgr::singleton()->table;
    table.read(lua);
    // The progress functions belong to this state and can be called only until lua_close()
    // destroys it, so they are asked here, straight after the table has been read. A task added to
    // the script needs its label in this list too.
    for (const char* label : {"3", "1001", "1002", "1003"}) table.askProgress(lua, label);
    lua_close(lua);
}

// Opens the book twice, first before a task has been added, for "none", and then with four. The
// tasks are written while the book is closed, so the second opening starts from the new labels.
void showTasks(Album& album) {
    album.beginGame();
    TasklogMgr* book = TasklogMgr::singleton();
    openBook(album);
    album.save("none");
    closeBook(album);
    writeTasks();
    for (const char* label : {"3", "1001", "1002", "1003"}) book->addTaskLabel(label);
    // The label "1002" as a number: People in the picture, whose progress reads 3 of 3. It is
    // finished after its label has been added and before the book is opened.
    book->setTaskFinishByID(1002);
    openBook(album);
    album.save("main");
    album.pressAndSave("Dry throats", "open");
    album.press("People in the picture");
    album.play(1.4f);
    album.save("finished");
    closeBook(album);

    // Makes the offer and gives one answer. It saves 0.2 seconds after the offer, a second later,
    // and 0.2 seconds after the answer, so "taken" yields taken-coming, taken-there and taken. The
    // second at the end keeps this round out of the next one's first save.
    const auto offer = [&](const char* end, const char* answer) {
        TaskTriggerLayer::showConfirmCancel(
            "Seven sour lemons",
            "The cook of the Marigold wants seven lemons, and no questions. He pays in "
            "soup, and in coins to those who have had the soup.",
            nullptr, nullptr);
        album.play(0.2f);
        album.save(std::string(end) + "-coming");
        album.play(1);
        album.save(std::string(end) + "-there");
        album.press(answer);
        album.play(0.2f);
        album.save(std::string(end));
        album.play(1);
    };
    offer("taken", "I'll do it");
    offer("refused", "Not today");
}

// The ship finds the way to the task's port by herself.
void showTaskAtSea(Album& album) {
    album.beginGame([] {
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
        // The ship joins before her sailors and supplies. The largest int32 is asked for, so her
        // own limits needn't be known here.
        player().getFleet().changeSailor(INT32_MAX);
        player().getFleet().changeSupply(INT32_MAX);
    });
    writeTasks();
    TasklogMgr::singleton()->addTaskLabel("3");
    album.setSail();
    album.play(1);
    album.pressAndSave("Tasks", "book");
    album.press("Sail there");
    album.play(3);
    album.save("under-way");
}
const Room taskAtSea{"TaskAtSea", showTaskAtSea};

const Room tasks{"Tasks", showTasks};

// The game ships no guided story, so this one brings its own texts.
void showStory(Album& album) {
    const std::string path = BWPathWithBundlePath("other/Localizable.strings");
    const std::string texts = engine::Files::readPath(path).value_or("");
    // The old texts stay in front, since replacing the path with the story alone would lose them.
    // The values are lists parted by "~": STORY_1_PRO has two effect steps, and EFFECTNAME,
    // EFFECTPOS and RECT have one entry for each of the two, so a further effect needs an entry in
    // all of them.
    engine::Files::replacePath(path, texts + R"(
"STORY_1_ID" = "1";
"STORY_1_MAXCOUNT" = "1";
"STORY_1_TYPE" = "1";
"STORY_1_POS" = "CITY";
"STORY_1_PRO" = "dialog~showEffectAndShieldScreen~showEffectAndShieldScreen~dialog~END";
"STORY_1_SCRIPT" = "See that board over the water, captain? Behind it they sell ships.~BWDialog--over~Well touched.";
"STORY_1_EFFECTNAME" = "beginner.png~ps-beginner.plist";
"STORY_1_EFFECTPOS" = "135,25~30,23~";
"STORY_1_RECT" = "110,5,50,44~5,0,44,44~";
)");
    // Runs after the replacement, so that whatever start-up reads from that path already holds the
    // story.
    BWGlobalInitialize();
    album.beginGame();
    album.play(3);
    StoryMgr::singleton()->init();
    // The place must be spelled as in STORY_1_POS.
    StoryMgr::singleton()->onStartStory("CITY");
    album.play(1);
    album.save("sentence");
    album.tap({480, 320});
    album.play(1.3f);
    album.save("hand");
    album.tap({480, 320});
    album.tap({270, 50});
    album.play(2);
    album.save("sparks");
}
const Room story{"Guided", showStory};

void showBook(Album& album) {
    album.beginGame();
    Collect* met = Collect::singleton();
    for (const int32_t id : {11101, 21460, 13316}) {
        met->SetAdjutantMaps(id);
        // The name is written after the id has been entered. 21460 becomes Red Corisande, and the
        // other two share one name.
        met->getCollectionMaps().adjutants[id].name = id == 21460 ? "Red Corisande" : "Digory Pell";
    }
    for (const int32_t id : {1, 17, 20, 7}) met->SetTreasureMaps(id);
    for (const int32_t id : {111001, 334024, 134012}) met->SetBoatMaps(id);
    for (const int32_t id : {2013, 2017, 1005}) met->SetCityMaps(id);
    for (const int32_t id : {1101, 2104, 2509, 1707}) met->SetGoodsMaps(id);
    album.play(8);
    album.tap({40, 46});
    album.play(1);
    album.tapAndSave({40, 220}, "officers");
    album.press("Barnaby");
    album.play(0.5f);
    album.save("barnaby");
    album.tapAndSave({332, 576}, "parts");
    // A round begins with the list of parts open, and its last touch, at the same point as the one
    // before the loop, opens it again for the next caption. Officers comes last, so the steps to
    // "locked" set out from that part.
    for (const char* part : {"Treasures", "Ships", "Ports", "Goods", "Officers"}) {
        album.press(part);
        album.play(0.5f);
        album.save(std::string(part) + "-closed");
        album.tap({180, 496});
        album.play(0.5f);
        album.save(std::string(part) + "-open");
        album.tap({332, 576});
        album.play(1);
    }
    album.tap({800, 100});
    album.play(0.5f);
    album.tap({180, 200});
    album.play(0.5f);
    album.save("locked");
    album.tapAndSave({908, 586}, "closed");
    album.tapAndSave({42, 143}, "menu");
}
const Room book{"Book", showBook};

} // namespace
