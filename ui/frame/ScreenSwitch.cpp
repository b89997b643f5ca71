/*
 * Exchanges the screens of the game and does what goes with each exchange. The public calls fill
 * in a ScreenOrder and hand it to order(), which quiets the old screen, reads pictures ahead and
 * starts the passage. The passage calls build() in the dark, where stage() swaps the screens, and
 * arrive() in the light, where rewards, messages and scripts have their turn. changeMap() alone
 * stages a new sea directly, without an order.
 */
#include <cstdlib>

#include "battle/BattleScene.h"
#include "controller/CityCommands.h"
#include "controller/MessageTable.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "controller/SeaMusic.h"
#include "foundation/Chance.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Time.h"
#include "online/LoginActivity.h"
#include "online/PackSend.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/Texture.h"
#include "script/ScriptMgr.h"
#include "ui/city/CityContainer.h"
#include "ui/city/CityLayer.h"
#include "ui/frame/ScreenOrder.h"
#include "ui/launch/GameStoryView.h"
#include "ui/launch/LaunchContainer.h"
#include "ui/launch/LaunchLayer.h"
#include "ui/sea/AreaMap.h"
#include "ui/sea/WorldLayer.h"
#include "ui/shop/ActivityLayer.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/LoadingLayer.h"
#include "ui/toolkit/TRMessageBox.h"
#include "world/SceneMap.h"

// From one screen to the next, and what that means for the game.

namespace {

constexpr int screenZ = 50, noticeZ = 70;

void welcome() {
    playSeaMusic(seaDesk().getCurMapID());
    PackSend::singleton()->sendRequestFriendsMSG(true);
}

// After his fight with the uninvited guest.
void thankForDefence() {
    // Only the fight with the world boss brings a notice, with the damage noted on the enemy's
    // side; after other battles nothing is shown.
    const BattleScene& fought = *BattleScene::singleton();
    if (fought.kind == _BattleWorldBoss)
        FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_DEFEND_10034"),
                                                   FormatNumber(fought.side(_CampEnemy).damage)));
}

// Who begins anew sees on his first day what coming back brings.
void showLoginAwards(engine::Layer* layer) {
    if (!recordDesk().isNewGame() || LoginActivity::singleton()->isTakenToday()) return;
    const auto awards = engine::make<ActivityLayer>();
    layer->addChild(awards, noticeZ);
    awards->show();
}

} // namespace

// Null when another screen stands or none at all, so callers test the result before they use it.
CityContainer* GameView::city() const { return dynamic_cast<CityContainer*>(screen.get()); }
WorldLayer* GameView::world() const { return dynamic_cast<WorldLayer*>(screen.get()); }

// --- The steps of a switch ---

void GameView::order(const ScreenOrder& next) {
    // The player may have lost the line, or his patience, while a level was still being announced.
    endLevelPicture();
    // Where the game is going is known at once, but shown follows only in stage(). Until then the
    // two may differ.
    heading = next.next;
    // The old sea stays visible while it gets dark, but must not go on sailing.
    if (WorldLayer* sea = world()) sea->stop();
    // Who is on his way through a house's door arrives nowhere.
    if (CityContainer* port = city()) port->unscheduleUpdate();
    // The reading starts now, so that the time of the fade is used for it.
    if (next.next == Screen::City) CityLayer::readPicturesAhead();
    if (next.next == Screen::World) WorldLayer::readPicturesAhead(next.mapID, playerDesk().gamePlayer().position);
    if (next.next == Screen::Launch) engine::PictureReader::begin(LaunchLayer::pictures());
    // Both steps hold their own copy of the order, as they run long after this call has returned.
    // With no screen standing there is nothing to darken, and the passage starts with the loading
    // picture.
    passage.begin({[this, next] { build(next); }, [this, next] { arrive(next); }}, screen != nullptr);
}

void GameView::stage(Screen name, const engine::Ref<engine::Layer>& next) {
    // The old screen is let go before the unused textures are removed; as long as it was held, its
    // pictures would count as used.
    if (screen) screen->removeFromParent();
    screen = nullptr;
    BWRemoveUnusedSpriteTexture();
    shown = name;
    if (next) curLayer->addChild(screen = next, screenZ);
}

CityContainer* GameView::stageCity() {
    stage(Screen::City, engine::make<CityContainer>());
    return city();
}

WorldLayer* GameView::stageWorld(uint32_t mapID) {
    const auto sea = engine::make<WorldLayer>(_BattlePirate);
    // The map is entered before the stage is cleared, so the new sea is complete when it takes the
    // old screen's place.
    sea->enterMap(mapID);
    stage(Screen::World, sea);
    return sea.get();
}

void GameView::build(const ScreenOrder& next) {
    switch (next.next) {
    case Screen::Launch: stage(Screen::Launch, engine::make<LaunchContainer>()); break;
    case Screen::Story:
        stage(Screen::Story, engine::make<GameStoryView>());
        SoundManager::singleton()->MusicPlay("bgm-04.mp3", true);
        break;
    case Screen::City: {
        CityContainer* hub = stageCity();
        hub->showCity();
        // Level 0 means a plain visit; otherwise the level's set-up opens over the city.
        if (next.levelID) {
            hub->showChallenge(true);
            hub->showChallengeInitLayer(next.levelID);
        }
        SoundManager::singleton()->SoundPlay(StringWithFormat("sd-port-%02d.wav", randomIntBetween(0, 2)));
        break;
    }
    default:
        // A text for changeMap goes the way of the message, whose handler is then in charge of the
        // new sea.
        if (next.changeMap.empty()) stageWorld(next.mapID);
        else handleMessage(messageChangeMap, engine::Value(next.changeMap));
    }
    // The new screen must not sail before it can be seen; arrive() switches this back on.
    setSailingActive(false, holds::shared);
}

void GameView::arrive(const ScreenOrder& order) {
    engine::TextureCache::forgetPrepared();
    setSailingActive(true, holds::shared);
    // What stands before the test of the game state has to be done even when the player has been
    // thrown out: the ship's position is set and the battle is marked as over.
    if (order.next == Screen::City) playerDesk().setPlayerPositionAtLocalCity();
    if (order.reason == ScreenOrder::Reason::Battle) recordDesk().setBattleRunning(false);
    // Thrown out while the screen came into view, he hears of the game no more.
    if (playerDesk().getGameState() == 0) return;
    if (!order.message.empty()) TRMessageBox::showOK(order.message);
    if (order.reason == ScreenOrder::Reason::Battle) thankForDefence();
    if (order.entersGame && order.next == Screen::City) showLoginAwards(curLayer.get());
    // The arrival may unlock a level, and this is done before the scripts are told of the city.
    if (order.next == Screen::City) cityDesk().unLockChallengeByArriveCity(cityDesk().gameCity().id);
    tellScripts(order);
}

void GameView::tellScripts(const ScreenOrder& order) {
    ScriptMgr* scripts = ScriptMgr::singleton();
    const uint32_t cityID = cityDesk().gameCity().id;
    // The scripts hear first what has ended, then that the game was entered, and last where the
    // player is.
    if (order.reason == ScreenOrder::Reason::Battle) scripts->onBattleEnd(-1);
    if (order.reason == ScreenOrder::Reason::Excavation) scripts->onExcavationEnd(-1);
    if (order.entersGame) scripts->onEnterGame();
    if (order.next == Screen::City) scripts->onEnterCity(cityID);
    // A sea reached through changeMap was entered from other waters, so no port has been left.
    if (order.next == Screen::World && order.changeMap.empty()) scripts->onLeaveCity(cityID);
}

// --- Into the game, and out of it ---

void GameView::showStory() { order({.next = Screen::Story}); }

void GameView::startNewGame() {
    welcome();
    order({.next = Screen::City, .entersGame = true});
}

void GameView::continueGame() {
    // The game goes on in port even for a player who had put to sea, and a day is added for that.
    if (player().getOutsail()) GameModel::singleton()->getTime()->addDay();
    welcome();
    order({.next = Screen::City, .entersGame = true});
}

void GameView::exitGame() {
    // Both must be the launch screen. When it still stands but a game is already on its way, the
    // exit has to go through and replace that order.
    if (shown == Screen::Launch && heading == Screen::Launch) return;
    closeQuestions();
    SoundManager::singleton()->MusicPlayImmediately("bgm-00.mp3", true);
    order({.next = Screen::Launch});
}

// --- Between the ports and the sea ---

void GameView::backToCity(uint32_t, const std::string& note) {
    using enum ScreenOrder::Reason;
    // Two fixed notes name the reason of the return; any other text is what the officer says, and
    // an empty one shows nothing.
    if (note == "battle end") order({.next = Screen::City, .reason = Battle});
    else if (note == "excavation") order({.next = Screen::City, .reason = Excavation});
    else order({.next = Screen::City, .message = note});
}

void GameView::setSailFromCity(uint32_t mapID, bool entering) {
    order({.next = Screen::World, .mapID = mapID, .entersGame = entering});
}

void GameView::enterChallengeInitLayer(uint32_t id) {
    playSeaMusic(seaDesk().getCurMapID());
    // From the launch screen this is also the entry into the game, so scripts and awards get their
    // turn on arrival.
    order({.next = Screen::City, .levelID = id, .entersGame = shown == Screen::Launch});
}

void GameView::setEnterMineFromMap(engine::Point place) {
    // The fractions are cut off: a place of 12.7, 30.2 becomes 12,30 behind the number of the map.
    order({.next = Screen::World,
           .changeMap = StringWithFormat("%u,%d,%d", SceneMap::mineMap, int32_t(place.x), int32_t(place.y))});
}

void GameView::setLeaveMineFromMap(const std::string& text) { order({.next = Screen::World, .changeMap = text}); }

void GameView::changeMap(uint32_t mapID) {
    FloatMessage::clearAllMessageBox();
    stageWorld(mapID);
    LoadingLayer::singleton()->hide();
    ScriptMgr::singleton()->onChangeMapEnd(mapID);
    // This value marks a way that has no row in the list, so there is no distance to tell.
    if (from_list_map_id == throughMineWaters) return;
    const int32_t row = AreaMap::convertMapToListMap(mapID);
    const std::string name = BWLocalizedString(StringWithFormat("STRING_CONVEY_000%d", row + 5));
    // Both are rows of the list: from row 1 to row 3 the notice names the text STRING_CONVEY_0008
    // and the number 2.
    FloatMessage::showContent(
        StringWithFormat(BWLocalizedString("STRING_CONVEY_00015"), name, std::abs(from_list_map_id - row)));
}
