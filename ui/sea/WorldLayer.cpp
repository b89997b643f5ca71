/*
 * Builds the sea screen and leads it from sailing into a battle or a dig and back. The root view's
 * time enters through sail() and goes on to the game, a running battle, the water and the sprites.
 * Screens that cover the sea share one slot, filled by open() and emptied by close(); open() also
 * holds the ship, but close() doesn't release her, so whoever closes a screen must see to that. A
 * battle passes from enterBattlefield() through eventEndBattle() and the result screen to
 * exitBattlefield(). Sprites and hud are null during a battle, so they are tested before use.
 */
#include "ui/sea/WorldLayer.h"

#include "battle/BattleScene.h"
#include "controller/BattleCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/GameController.h"
#include "controller/MineCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "model/CCityManager.h"
#include "model/City.h"
#include "model/FunctionMgr.h"
#include "platform/engine/PictureReader.h"
#include "script/ScriptMgr.h"
#include "ui/battle/BattleEndLayer.h"
#include "ui/battle/BattlefieldLayer.h"
#include "ui/honours/HeroLeaderboardLayer.h"
#include "ui/items/ExcavateLayer.h"
#include "ui/sea/ArriveLayer.h"
#include "ui/sea/EffectLayer.h"
#include "ui/sea/Encounters.h"
#include "ui/sea/MineContest.h"
#include "ui/sea/MineLotLayer.h"
#include "ui/sea/Sailing.h"
#include "ui/sea/SceneMapLayer.h"
#include "ui/sea/SeaNotices.h"
#include "ui/sea/ShipInfoLayer.h"
#include "ui/sea/ShipSprite.h"
#include "ui/sea/SpriteLayer.h"
#include "ui/sea/WorldMainGUI.h"
#include "ui/toolkit/LoadingLayer.h"
#include "ui/toolkit/TRMessageBox.h"
#include "world/Entity.h"

using engine::make;

namespace {

// popupZ lies above hudZ, so an opened screen covers the gauges around the sea.
constexpr int spriteZ = 20, effectZ = 50, battleZ = 50, hudZ = 80, popupZ = 81;

} // namespace

WorldLayer::WorldLayer(_BattleCreateType type)
    : type(type), water(make<SceneMapLayer>()), encounters(make<Encounters>()), mines(make<MineContest>()) {
    hear({ObserverKind::Battle, ObserverKind::MineIslandArrivedPort});
    addChild(water);
    // The sprites are looked up at each touch, not captured, because every battle takes them away
    // and a new set follows.
    water->onTouchMap = [this](engine::Point place) {
        if (sprites) sprites->onTouchMap(place);
    };
    addChild(encounters);
    addChild(mines);
    addChild(make<SeaNotices>());
    if (type != _BattleWorldBoss) addChild(make<EffectLayer>(), effectZ);
}

WorldLayer::~WorldLayer() = default;

// Static, so the pictures can be asked for before a WorldLayer exists.
void WorldLayer::readPicturesAhead(uint32_t mapID, engine::Point place) {
    SceneMapLayer::readPicturesAhead(mapID, place);
    std::vector<std::string> pictures{"sea-ports.png", "sea-things.png", "sailevent.png", "port-name.png",
                                      "anchor.png",    "obj-042.png",    "obj-043.png",   "gui-buff-skill.png"};
    // Mine ports have pictures of their own.
    for (const auto& [id, city] : CCityManager::singleton()->getCities())
        if (city->isMinePort() && city->getMapID() == mapID)
            pictures.push_back(cityDesk().gameCityByID(id).spriteName);
    // Place 0 can only be read when the fleet has a ship in it.
    if (shipDesk().numOfShipInFleet() > 0)
        pictures.push_back(ShipSprite::pictureFile(shipDesk().gameShipInFleetAtIndex(0).imageID));
    engine::PictureReader::begin(pictures);
}

// The map is loaded first, because the sprites' first update needs the water's view and size. For
// the world's boss it stops there, and sprites and hud stay null.
void WorldLayer::enterMap(uint32_t mapID) {
    water->loadByMapID(mapID);
    if (type == _BattleWorldBoss) return;
    stageSprites(spriteZ);
    // Whoever is near is there when the sea comes into view.
    sprites->update(0, water->viewRect(), water->mapSize());
    // For the door to the mine islands.
    engine::PictureReader::begin({"gui-mainelot.png"});
}

// Both references are simply overwritten, so an earlier set has to be taken off with
// removeSprites() first, as exitBattlefield() does.
void WorldLayer::stageSprites(int z) {
    sprites = make<SpriteLayer>(this);
    sprites->loadSprites();
    addChild(sprites, z);
    addChild(hud = make<WorldMainGUI>(), hudZ);
}

// The references are cleared too, since the rest of the class takes null to mean that the sea is
// not staged.
void WorldLayer::removeSprites() {
    if (sprites) sprites->removeFromParent();
    if (hud) hud->removeFromParent();
    sprites = nullptr;
    hud = nullptr;
}

void WorldLayer::autoSailStart() {
    if (hud) hud->onAutoStartClicked();
}

bool WorldLayer::setHighlight(std::string_view key) { return hud && hud->setHighlight(key); }

// --- Sailing ---

void WorldLayer::sail(float seconds) {
    // A hold stops only the scene. The battlefield is updated whether or not there is a hold,
    // because open() holds the ship for the whole battle and it would otherwise stand still. Water
    // and sprites move on under a hold as well.
    if (stopped) return;
    if (getActive()) GameController::singleton()->updateScene(seconds);
    if (battleDesk().isInBattle()) GameController::singleton()->updateBattlefield(seconds);
    water->update(seconds);
    if (sprites) sprites->update(seconds, water->viewRect(), water->mapSize());
}

// Each reason has its own bits, so several holds can overlap. If pauses is 3 and reason 1 is
// lifted, 2 remains and getActive() is still false. Setting the same reason twice counts once, and
// one release lifts it.
void WorldLayer::setActive(bool active, uint64_t reasons) {
    if (active) pauses &= ~reasons;
    else pauses |= reasons;
}

void WorldLayer::setIsViewFixed(bool fixed) {
    water->setIsViewFixed(fixed);
    if (sprites) sprites->setIsViewFixed(fixed);
}

// The screen before is removed first, so there is one at a time. The shared hold set here outlives
// close(): exitBattlefield() or sailOn() has to end it.
void WorldLayer::open(const engine::Ref<ViewLayer>& screen) {
    close();
    opened = screen;
    setActive(false, holds::shared);
    addChild(screen, popupZ);
    screen->show();
}

void WorldLayer::close() {
    if (opened) opened->removeFromParent();
    opened = nullptr;
}

// --- Battles ---

void WorldLayer::enterBattlefield() {
    // In a level and against the world's boss the battlefield is built at once; otherwise the
    // loading screen gets the step as its callback.
    const engine::Callback load{this, &WorldLayer::enterBattlefieldLoading};
    if (challengeDesk().isInChallenge() || type == _BattleWorldBoss) load();
    else LoadingLayer::singleton()->showWithDelegate(load);
}

// The sprites go before the unused textures are dropped, so that theirs are no longer in use by
// then. Touch and view of the water are locked here and freed again in exitBattlefield().
void WorldLayer::enterBattlefieldLoading() {
    removeSprites();
    BWRemoveUnusedSpriteTexture();
    water->setTouchEnabled(false);
    water->setIsViewFixed(true);
    const auto screen = make<BattlefieldLayer>(*water);
    open(screen);
    // Only a weak reference, so it doesn't keep the battlefield alive once open() or close() has
    // removed it; showFightGuide() then does nothing.
    battlefield = screen;
    if (!challengeDesk().isInChallenge()) LoadingLayer::singleton()->hide();
    SoundManager::singleton()->MusicPlayImmediately("bgm-05.mp3", true);
    ScriptMgr::singleton()->onBattleBegin();
}

void WorldLayer::eventEndBattle() {
    // Indexed by the outcome, so the order has to follow _BattleOverType, and an outcome added
    // there needs a text here.
    constexpr const char* texts[] = {
        "", "STRING_21007", "STRING_21008", "STRING_21009", "STRING_21017", "STRING_21009", "STRING_21019"};
    const _BattleOverType over = battleDesk().GetBattleOverType();
    const bool isBossGone = battleDesk().GetBattleCreateType() == _BattleBoss && over == _OverDrawn;
    SoundManager::singleton()->MusicPlayImmediately(over == _OverWon ? "bgm-06.mp3" : "bgm-07.mp3", false);
    // Without an outcome, or against the world's boss, there is no message and no result screen:
    // he leaves at once. The music has been changed by then in either case.
    if (over == _OverNotYet || battleDesk().GetBattleCreateType() == _BattleWorldBoss) return onQuitBattleEnd();
    TRMessageBox::showOK(BWLocalizedString(isBossGone ? "STRING_21015" : texts[over]),
                         {this, &WorldLayer::onEndClick});
}

void WorldLayer::showFightGuide() {
    if (const auto screen = battlefield.lock()) screen->showGuide();
}

// open() removes the battlefield as it puts the result in its place.
void WorldLayer::onEndClick() { open(make<BattleEndLayer>(engine::Callback{this, &WorldLayer::onQuitBattleEnd})); }

// With nothing opened the cast is given null and yields null, which makes the answer false.
bool WorldLayer::isInBattleEndView() const { return dynamic_cast<const BattleEndLayer*>(opened.get()); }

void WorldLayer::onQuitBattleEnd() {
    const engine::Callback leave{this, &WorldLayer::onQuitBattleEndLoading};
    if (challengeDesk().isInChallenge()) leave();
    else LoadingLayer::singleton()->showWithDelegate(leave);
}

// The outcome travels in the message as a decimal number. The sea isn't staged again here; that is
// left to exitBattlefield().
void WorldLayer::onQuitBattleEndLoading() {
    BWPostMessage(messageBattleEnd, StringObjectWithFormat("%d", int32_t(battleDesk().GetBattleOverType())));
    close();
}

// Undoes what enterBattlefieldLoading() did: sprites and hud return, the water takes touches and
// moves its view, and the shared hold ends. Calling close() and removeSprites() with nothing there
// does no harm.
void WorldLayer::exitBattlefield(_BattleCreateType kind, _BattleOverType outcome) {
    close();
    removeSprites();
    if (type != _BattleWorldBoss) stageSprites(battleZ);
    water->setTouchEnabled(true);
    water->setIsViewFixed(false);
    setActive(true, holds::shared);
    recordDesk().setBattleRunning(false);
    ScriptMgr* scripts = ScriptMgr::singleton();
    // Scripts hear 1 for a victory, -1 for a defeat and 0 for whatever else, a draw included.
    scripts->onBattleEnd(outcome == _OverWon ? 1 : outcome == _OverLost ? -1 : 0);
    // The script is told after a defeat as well; only a battle without an outcome is left out.
    if (outcome != _OverNotYet && kind == _BattleOccupy)
        scripts->onOccupyDiggings(mineDesk().getIslandCurrentGrade());
    if (!challengeDesk().isInChallenge()) LoadingLayer::singleton()->hide();
}

// --- Digging ---

void WorldLayer::onEnterExcavateLayer() {
    BWRemoveUnusedSpriteTexture();
    open(make<ExcavateLayer>(engine::Callback{this, &WorldLayer::onExitExcavateLayer}));
}

void WorldLayer::onRefreshExcavateLayer() {
    // A dig that has been closed isn't opened again by a late refresh.
    if (opened) onEnterExcavateLayer();
}

// The beach stays until the level's end has been shown.
void WorldLayer::onExitExcavateLayer() { challengeDesk().onExcavateExit(false); }

// --- Ports and islands ---

void WorldLayer::onCityIconClicked(engine::MenuItem* port) {
    // Under any hold the touch is ignored, so a second touch can't open another screen over the
    // first.
    if (!getActive()) return;
    const _GameCity city = cityDesk().gameCityByID(uint32_t(port->tag()));
    if (!FunctionMgr::singleton()->isOpen(Function::PopupCity)) {
        // In a level he only wants to get there.
        if (challengeDesk().isInChallenge()) seaDesk().myPlayerAutoSail(city.port);
        return;
    }
    if (city.type == minePort) {
        if (mineDesk().checkResourceFightFun()) openMinePort(city.id);
        return;
    }
    // The arrival screen doesn't go through open(), so the ship has to be held here.
    holdShip();
    if (city.type == defenceIsland)
        return open(make<HeroLeaderboardLayer>(engine::Callback{this, &WorldLayer::onCheckShipInfoClose}));
    // Built at the first port and kept; later visits only fill it with the new city.
    if (!arrival) addChild(arrival = make<ArriveLayer>(), popupZ);
    arrival->updateCityByID(city.id);
    arrival->show();
}

void WorldLayer::onMineIconClicked(engine::MenuItem* island) { mines->onMineIconClicked(island); }

// Here the ship has arrived by herself, so neither the holds nor the check made for a touch are
// asked about.
void WorldLayer::eventMineIslandArrivedProt(int32_t cityID) {
    const _GameCity city = cityDesk().gameCityByID(uint32_t(cityID));
    if (city.type == minePort) openMinePort(city.id);
}

// Like the arrival screen, it is built once, kept outside the shared slot, and filled before it
// shows.
void WorldLayer::openMinePort(uint32_t cityID) {
    if (!mineDoor) addChild(mineDoor = make<MineLotLayer>(), popupZ);
    holdShip();
    mineDoor->updateMineByID(cityID);
    mineDoor->show();
}

// --- Other ships ---

void WorldLayer::openCard(_shipCategory category, int32_t slot, const engine::Callback& onAttack) {
    // The card itself sets a hold, so touching other ships does nothing until it is closed.
    if (getActive())
        open(make<ShipInfoLayer>(category, slot, onAttack,
                                 engine::Callback{this, &WorldLayer::onCheckShipInfoClose}));
}

void WorldLayer::onCheckShipInfoClose() {
    close();
    sailOn();
}

void WorldLayer::onCheckPlayerShipClick(engine::MenuItem*) { openCard(_shipOwnFleet, 0, nullptr); }

void WorldLayer::onCheckPirateShipClick(engine::MenuItem* ship) {
    // In a level with this trait, touching a pirate opens no card, and so offers no attack.
    if (challengeDesk().getCurrentChallenge().traits.isHunted) return;
    openCard(_shipPirate, int32_t(ship->tag()), {this, &WorldLayer::onCheckAttackPirate});
}

void WorldLayer::onCheckBossShipClick(engine::MenuItem* ship) {
    openCard(_shipBoss, int32_t(ship->tag()), {this, &WorldLayer::onCheckAttackBoss});
}

void WorldLayer::onCheckRobotShipClick(engine::MenuItem* ship) {
    openCard(_shipNpc, int32_t(ship->tag()), {this, &WorldLayer::onCheckAttackPlayer});
}

// They meet where she is.
void WorldLayer::onCheckAttackPirate(engine::MenuItem* attack) {
    // The tag is read before the card closes, because closing may destroy the button that attack
    // points to.
    const int32_t slot = int32_t(attack->tag());
    onCheckShipInfoClose();
    if (seaDesk().pirateShipAtIndex(slot).kind == ShipKind::MineNpc) battleDesk().onResourcePatrolShipBattle(slot);
    else seaDesk().attackPirate(slot);
}

void WorldLayer::onCheckAttackBoss(engine::MenuItem* attack) {
    const int32_t slot = int32_t(attack->tag());
    onCheckShipInfoClose();
    seaDesk().attackBoss(slot);
}

void WorldLayer::onCheckAttackPlayer(engine::MenuItem* attack) {
    const int32_t slot = int32_t(attack->tag());
    onCheckShipInfoClose();
    // Closing the card has let the ship go. For a friend she is held again while the question
    // stands, a TopAchieve ship is defied directly, and other kinds bring no fight.
    switch (seaDesk().npcAtIndex(slot).kind) {
    case ShipKind::Friend: holdShip(); return encounters->ask("STRING_5102", slot, ShipKind::Friend);
    case ShipKind::TopAchieve: return encounters->defy(slot);
    default: return;
    }
}
