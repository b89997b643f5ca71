/*
 * Moves the game between its top-level screens and carries out what each move means for the game.
 * The switches meet in show, which records the screen, clears the ship's stops on a change and
 * puts the player in port when the city comes; callers then add music, messages or the end of a
 * battle. The mine waters are the exception: entering and leaving them only posts a message.
 * sailingStops is a set of bits, one for each reason that holds the ship.
 */
#include <cstdlib>

#include "battle/ChallengeController.h"
#include "battle/TownChallenge.h"
#include "controller/GameController.h"
#include "controller/SeaMusic.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Time.h"
#include "online/PackSend.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/sea/AreaMap.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/frame/GameView.h"
#include "world/SceneMap.h"

// From one screen to the next, and what that means for the game.

namespace {

// Shared by a new and a continued game, before either decides which screen comes.
void welcome() {
    playSeaMusic(GameController::singleton()->getCurMapID());
    PackSend::singleton()->sendRequestFriendsMSG(true);
}

} // namespace

// The comparison needs the old value of shown, so it stands before the assignment. Asking for the
// screen that already stands keeps the stops.
void GameView::show(Screen next) {
    // A new sea map holds no ship back.
    if (next != shown) sailingStops = 0;
    shown = next;
    if (next == Screen::City) GameController::singleton()->setPlayerPositionAtLocalCity();
}

// --- Into the game, and out of it ---

void GameView::showStory() { show(Screen::Story); }

void GameView::startNewGame() {
    welcome();
    show(Screen::City);
}

void GameView::continueGame() {
    welcome();
    // He sets sail from the record at once.
    if (player().getOutsail()) GameModel::singleton()->getTime()->addDay();
    else show(Screen::City);
}

void GameView::exitGame() {
    // Without this the launch music would start again from its beginning.
    if (shown == Screen::Launch) return;
    SoundManager::singleton()->MusicPlayImmediately("bgm-00.mp3", true);
    show(Screen::Launch);
}

// --- Between the ports and the sea ---

void GameView::backToCity(uint32_t, const std::string& note) {
    show(Screen::City);
    if (note == "battle end") GameController::singleton()->setBattleRunning(false);
    else if (note == "excavation") ScriptMgr::singleton()->onExcavationEnd(-1);
}

void GameView::setSailFromCity(uint32_t, bool) { show(Screen::World); }

// Coming from row 2 to row 4, the name is read from STRING_CONVEY_0009 and the distance is 2. Rows
// must stay below 10, since row 10 would give STRING_CONVEY_00015, the key of the sentence itself.
void GameView::changeMap(uint32_t mapID) {
    show(Screen::World);
    if (from_list_map_id == throughMineWaters) return;
    const int32_t row = AreaMap::convertMapToListMap(mapID);
    const std::string name = BWLocalizedString(StringWithFormat("STRING_CONVEY_000%d", row + 5));
    FloatMessage::showContent(
        StringWithFormat(BWLocalizedString("STRING_CONVEY_00015"), name, std::abs(from_list_map_id - row)));
}

// Sends map, x and y as one text; the cast cuts off fractions, so 120.7 goes out as 120.
void GameView::setEnterMineFromMap(engine::Point place) {
    BWPostMessage(messageChangeMap,
                  StringObjectWithFormat("%u,%d,%d", SceneMap::mineMap, int32_t(place.x), int32_t(place.y)));
}

void GameView::setLeaveMineFromMap(const std::string& text) {
    // The text goes in as an argument, not as the format, so a percent sign in it does no harm.
    BWPostMessage(messageChangeMap, StringObjectWithFormat("%s", text));
}

// --- Battles and challenges ---

void GameView::enterBattlefield() {
    show(Screen::Battlefield);
    // Must follow show, which clears the stops when the screen changes and would wipe this one.
    setSailingActive(false, 1);
}

void GameView::exitBattlefield(_BattleCreateType, _BattleOverType) {
    show(Screen::World);
    GameController::singleton()->setBattleRunning(false);
}

void GameView::enterWorldBossBattleScene() { enterBattlefield(); }

// An unknown level changes nothing. The town check comes first, so a town level opens in port
// whatever its type; battles get no sea music from here.
void GameView::enterChallenge(uint32_t id) {
    const Challenge* level = ChallengeController::singleton()->getChallengeWithID(id);
    if (!level) return;
    const bool isBattle = level->type == _ChallengeBattle || level->type == _ChallengeEscort;
    if (dynamic_cast<const TownChallenge*>(level)) show(Screen::City);
    else if (isBattle) enterBattlefield();
    else show(Screen::World);
    if (!isBattle) playSeaMusic(GameController::singleton()->getCurMapID());
}

void GameView::exitChallenge(uint32_t, bool) {
    // The captain has read the result.
    ChallengeController::singleton()->inChallengeSession = false;
    show(Screen::City);
}

void GameView::exitCompetition(uint32_t id, int32_t) { exitChallenge(id, false); }

// --- Sailing ---

void GameView::setSailingActive(bool active, uint64_t reasons) {
    if (!isAtSea()) return;
    if (active) sailingStops &= ~reasons;
    else sailingStops |= reasons;
}
