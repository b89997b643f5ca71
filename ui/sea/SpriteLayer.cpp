/*
 * Builds what is seen on the sea map and moves it along. The constructor makes two layers,
 * loadSprites fills them for the present map, and update shifts both against the view in every
 * frame before it hands the view, the map's height or the ship's position on to the nodes that
 * need them. Until loadSprites has run, update returns at once; taps and the auto-sail events need
 * it to have run. Pictures of scripts lie in the same sea layer and are found again by their key.
 */
#include "ui/sea/SpriteLayer.h"

#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "model/Fleet.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "platform/engine/Action.h"
#include "platform/engine/PropertyList.h"
#include "ui/sea/Discovery.h"
#include "ui/sea/MineIslands.h"
#include "ui/sea/OtherShips.h"
#include "ui/sea/OwnShip.h"
#include "ui/sea/Ports.h"
#include "ui/sea/SeaAnimals.h"
#include "ui/sea/SeaMarks.h"
#include "ui/sea/SeaPlace.h"
#include "ui/sea/Sparks.h"
#include "ui/sea/TapMark.h"
#include "ui/sea/Weather.h"
#include "ui/sea/WorldLayer.h"
#include "ui/toolkit/FloatMessage.h"
#include "world/MyPlayer.h"
#include "world/RefreshFreeMode.h"
#include "world/SeaEventMgr.h"

using engine::make;
using engine::Point;
using engine::Value;

namespace {

// The order among the children of the sea layer: the tap mark and the scripts' pictures lowest,
// then ports, marks and dolphins, then ships, with gull and weather on top. The depth given by
// setDepth is set apart from this.
constexpr int markZ = 10, thingZ = 50, shipZ = 51, skyZ = 60;
// Flat on the water, beneath all ships.
constexpr float onTheWater = -70;

} // namespace

SpriteLayer::SpriteLayer(WorldLayer* world)
    : world(world), shore(make<engine::Layer>()), sea(make<engine::Layer>()) {
    hear({ObserverKind::Sail, ObserverKind::Battle});
    // Clear pixels would hide what lies behind them.
    setSubtreeAlphaTest(true);
    addChild(shore);
    addChild(sea);
}

void SpriteLayer::loadSprites() {
    loadTrees();
    // The lot map has islands with mines where other maps have ports, so the gull and the
    // discoveries are left out there too.
    if (seaDesk().isLotMap()) {
        sea->addChild(make<MineIslands>(engine::Callback{world, &WorldLayer::onMineIconClicked}), thingZ);
    } else {
        const auto ports = make<Ports>(engine::Callback{world, &WorldLayer::onCityIconClicked});
        sea->addChild(ports, thingZ);
        sea->addChild(make<Gull>(), skyZ);
        // This one hangs on the layer itself and not on sea, so the shift in update does not move
        // it. It gets the ports as a plain pointer, while the sea layer holds a reference to them.
        addChild(make<Discovery>(ports.get()), 1);
    }
    sea->addChild(marks = make<SeaMarks>(), thingZ);
    sea->addChild(pirates = make<OtherShips>(OtherShips::pirates,
                                             engine::Callback{world, &WorldLayer::onCheckPirateShipClick}),
                  shipZ);
    sea->addChild(
        bosses = make<OtherShips>(OtherShips::bosses, engine::Callback{world, &WorldLayer::onCheckBossShipClick}),
        shipZ);
    sea->addChild(merchants = make<OtherShips>(OtherShips::merchants,
                                               engine::Callback{world, &WorldLayer::onCheckRobotShipClick}),
                  shipZ);
    sea->addChild(ownShip = make<OwnShip>(engine::Callback{world, &WorldLayer::onCheckPlayerShipClick}), shipZ);
    sea->addChild(weather = make<Weather>(), skyZ);
    sea->addChild(dolphins = make<Dolphins>(), thingZ);
    sea->addChild(tapMark = make<TapMark>(), markZ);
    if (!battleDesk().isInBattle()) tellOfficersHelp();
}

// What stands so near a northern shore that a ship behind it must vanish behind it.
void SpriteLayer::loadTrees() {
    // Whoever digs in a level may never have been at sea.
    const uint32_t map = seaDesk().getCurMapID();
    if (map == 0) return;
    const auto plan = engine::PropertyList::read(StringWithFormat("map-%u.plist", map));
    if (!plan) return;
    const Value& trees = (*plan)["Trees"];
    const std::string frames = trees["Frame"].text(), picture = trees["Texture"].text();
    if (frames.empty() || picture.empty()) return;
    engine::SpriteFrames::load(frames, picture);
    for (const Value& row : trees["Sprites"].list()) {
        const auto tree = engine::Sprite::createFromFrame(row["Name"].text());
        if (!tree) continue;
        // With the anchor in the lower left corner, placeOnSea takes the depth from the tree's
        // foot. At y 300 on a map 1000 high that is -50 - 0.3 * 10 = -53.
        tree->setAnchor({0, 0});
        tree->setScale(g_scale);
        placeOnSea(*tree, {row["X"].toFloat(), row["Y"].toFloat()}, seaDesk().getCurMapSize().height);
        shore->addChild(tree);
    }
}

void SpriteLayer::tellOfficersHelp() {
    // A reference into SeaEventMgr, not a copy: setting it to 0 at the end clears the count there,
    // so the same help is not told again when the next map is loaded.
    int32_t& foreseen = SeaEventMgr::singleton()->extraCount;
    const int32_t speed =
        RefreshFreeMode::singleton()->worldBossFight ? 0 : GameModel::singleton()->getMyPlayer()->getSkillSpeed();
    const struct {
        const char* text;
        int64_t number;
    } helps[] = {{"ADJUTANTSKILL_PREDICT", foreseen},
                 {"ADJUTANTSKILL_SPEED", speed},
                 {"ADJUTANTSKILL_DISTRIBUTE", player().getFleet().distSkillDay()}};
    // A help whose number is 0 is passed over. During the fight with a world boss the speed counts
    // as 0, so that message stays away.
    for (const auto& help : helps)
        if (help.number != 0)
            FloatMessage::showContent(StringWithFormat(BWLocalizedString(help.text), help.number));
    foreseen = 0;
}

// --- Every frame ---

void SpriteLayer::update(float seconds, const engine::Rect& view, engine::Size mapSize) {
    if (!ownShip) return;
    // The children keep their places on the map, and only the layers move. With the view at (300,
    // 200) the layers stand at (-300, -200), and a ship at (500, 400) is seen at (200, 200).
    for (const auto& layer : {shore, sea}) layer->setPositionInPixels(Point{-view.x, -view.y});
    const Point ship = playerDesk().gamePlayer().position;
    // The first look comes before the sea is on the stage, where nobody hears yet whom or what he meets.
    const bool isSailing = world->getActive() && isOnStage();
    if (isSailing) marks->meet(ship);
    for (const auto& ships : {pirates, bosses, merchants}) ships->follow(view, mapSize.height);
    if (isSailing) seaDesk().gameCityFind(ship);
    if (!isFixed) ownShip->follow(mapSize.height);
    // The weather is a child of the moving sea layer, so it needs the view to stay in the middle
    // of the screen.
    weather->advance(seconds, view);
    dolphins->advance();
}

// --- The player's ship ---

void SpriteLayer::onTouchMap(Point place) { tapMark->showAt(place); }
ShipSprite* SpriteLayer::getMyShip() const { return ownShip ? ownShip->getSprite() : nullptr; }
void SpriteLayer::eventOnAutoSail() { ownShip->setAutoNaviVis(true); }
void SpriteLayer::eventOnAutoSailOver() { ownShip->setAutoNaviVis(false); }

void SpriteLayer::AutoAttackWin(const _GameAdjutantAddExp&) {
    SoundManager::singleton()->SoundPlay("sd-tone-00.wav");
    // The place is in map points, so the burst must go into the sea layer, where it moves with the
    // water.
    sparkle(sea.get(), playerDesk().gamePlayer().position);
}

// --- Pictures of scripts ---

void SpriteLayer::addCustomImage(const std::string& key, const std::string& picture, Point place,
                                 const std::string& action, float frequency, float height) {
    using namespace engine::actions;
    // A key names one picture at most. A second call with the same key replaces the first, and the
    // old picture is gone even if the new one can't be created.
    removeCustomImage(key);
    const auto sprite = engine::Sprite::create(picture);
    if (!sprite) return;
    sprite->setPositionInPixels(place);
    sprite->setDepth(onTheWater);
    // The frequency is in jumps per second, so 2 gives jumps of half a second. The test for more
    // than 0 guards the division. The jump has no distance of its own, so the picture comes back
    // to its place each time.
    if (action == "up down" && frequency > 0)
        sprite->run(forever(jumpBy(1 / frequency, {0, 0}, height / engine::pixelsPerUnit, 1)));
    sea->addChild(customPictures[key] = sprite, markZ);
}

void SpriteLayer::removeCustomImage(const std::string& key) {
    const auto picture = customPictures.find(key);
    if (picture == customPictures.end()) return;
    // The map's reference keeps the node alive until it has left its parent, so the entry is
    // erased last. An unknown key does nothing.
    picture->second->removeFromParent();
    customPictures.erase(picture);
}
