/*
 * Sets an icon on the sea for each city of the current map and keeps its visibility up to date.
 * The constructor loads the sheets and calls addPort for each city, which finishes mine ports and
 * defence islands in methods of their own and gives the rest a name plate and gulls. Icons carry
 * the city's id as their tag; iconOf relies on it, and so do the events that show or hide a port
 * later.
 */
#include "ui/sea/Ports.h"

#include "controller/ActivityCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/Global.h"
#include "foundation/Settings.h"
#include "model/City.h"
#include "model/GameModel.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"
#include "ui/sea/SeaName.h"
#include "ui/sea/SeaPlace.h"
#include "ui/toolkit/Place.h"
#include "world/CMineLotCollect.h"
#include "world/SceneMap.h"

using namespace engine::actions;
using engine::Point;

namespace {

// On the picture, which is 114 wide and high.
constexpr Point ribbon{57, -4}, gulls{57, 100};
// The name can be read, whatever lies in the port.
constexpr float overShips = 11;
constexpr engine::Color ink{75, 44, 18};

} // namespace

Ports::Ports(const engine::Callback& onTap) {
    hear({ObserverKind::Sail});
    const uint32_t sea = seaDesk().getCurMapID();
    // The sheets have to be loaded before the loop, because addPort looks up the gulls' frames by
    // name and leaves out those it can't find.
    engine::SpriteFrames::load("sea-ports.plist");
    engine::SpriteFrames::load("obj-043.plist");
    for (int32_t i = 0; i < cityDesk().numOfCitiesInMap(sea); ++i) {
        const _GameCity city = cityDesk().gameCityInMapAtIndex(sea, i);
        if (city.id != 0) addPort(city, onTap);
    }
}

void Ports::addPort(const _GameCity& city, const engine::Callback& onTap) {
    const std::string picture = city.type == defenceIsland ? "defend-island-icon.png" : city.spriteName;
    const auto icon = engine::MenuItem::create(picture, "", "", onTap);
    // With this anchor the city's position is the lower left corner of its picture.
    icon->setAnchor({0, 0});
    icon->setScale(seaScale * g_scale);
    icon->setPositionInPixels(city.position);
    // Depth is taken from a point 64 above the lower edge, not from the edge itself.
    icon->setDepth(depthOnSea(city.position.y + 64, seaDesk().getCurMapSize().height));
    icon->setVisible(city.shown);
    addChild(icon, 0, city.id);
    if (city.type == minePort) return addMinePort(*icon, city);
    if (city.type == defenceIsland) return addDefence(*icon);
    const auto plate = placePicture(icon.get(), "port-name.png", ribbon);
    // Undoes the icon's seaScale, so that the plate keeps its size; g_scale still applies.
    plate->setScale(1 / seaScale);
    plate->setDepth(overShips);
    placeText(plate.get(), city.name, {70, 18}, fonts::normal, inks::leather, Align::Center, 100)->setColor(ink);
    if (!Settings::IsOpenEffect) return;
    std::vector<engine::Ref<engine::SpriteFrame>> frames;
    for (int32_t i = 0; i < 16; ++i)
        if (auto frame = engine::SpriteFrames::frame(StringWithFormat("obj-043-%d.png", i)))
            frames.push_back(frame);
    if (frames.empty()) return;
    // With all 16 frames one round lasts 16 * 0.15 = 2.4 seconds.
    placePicture(icon.get(), "", gulls)->run(forever(playFrames(engine::make<engine::Animation>(frames, 0.15f))));
}

// What is dug there bobs above it.
void Ports::addMinePort(engine::MenuItem& icon, const _GameCity& city) {
    constexpr uint32_t poorMines = 1991;
    const uint32_t material = CMineLotCollect::getMineMaterailID(city.id);
    if (material != 0) {
        // The glow's file is named after the city, not the material. If none can be made, the
        // sample is shown without it.
        if (const auto glow = engine::Particles::create(StringWithFormat("ps-mine-entrance-%u.plist", city.id)))
            placeNode(&icon, glow, {100, 100}, 90);
        const float x = city.id == poorMines ? 115 : 110;
        const auto sample = placePicture(&icon, StringWithFormat("property-icon-%u.png", material), {x, 110}, 100);
        sample->setScale(0.7f);
        // Up by 20 pixels and down again, one second each way. Places are in pixels here, but
        // moveTo wants units, hence the division.
        sample->run(forever(sequence(
            {moveTo(1, Point{x, 130} / engine::pixelsPerUnit), moveTo(1, Point{x, 110} / engine::pixelsPerUnit)})));
    }
    // This comes after addPort has applied city.shown and overrules it: until mine ports may be
    // shown, the icon is hidden and takes no touch.
    if (challengeDesk().IsShowMinePort()) return;
    icon.setEnabled(false);
    icon.setVisible(false);
}

void Ports::addDefence(engine::MenuItem& icon) {
    placeSeaName(&icon, BWLocalizedString("CITY_NAME_4991"), ribbon);
    const std::string holder = activityDesk().getOccupyName();
    if (!holder.empty()) placeCaptainName(&icon, holder, ribbon + Point{0, 20});
}

engine::MenuItem* Ports::iconOf(uint32_t cityID) const {
    // The cast holds as long as children with a city's id as tag are menu items, as addPort makes
    // them.
    return static_cast<engine::MenuItem*>(childByTag(cityID));
}

void Ports::eventSetCittShow(const _CityShow& city) {
    if (engine::MenuItem* icon = iconOf(city.cityID)) icon->setVisible(city.shown);
}

void Ports::eventShowMinePort(uint32_t cityID) {
    if (engine::MenuItem* icon = iconOf(cityID)) icon->setVisible(true);
    // The map's tiles are changed even when this sea has no icon for the city.
    GameModel::singleton()->getSceneMap()->setTilesForMinePort(cityID);
}
