/*
 * Keeps the sprites of one kind of foreign fleet in step with the game's list. The Kind given to
 * the constructor says how to count the fleets, fetch one and label its ship. At each call of
 * follow a slot in the list is matched with the same slot in slots; show makes or removes the
 * sprite, and follow then moves it. Sprites exist only near the view, but pictures are requested
 * for far fleets too.
 */
#include "ui/sea/OtherShips.h"

#include "controller/ActivityCommands.h"
#include "controller/MineCommands.h"
#include "controller/SeaCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "platform/engine/PictureReader.h"
#include "ui/sea/ShipSprite.h"
#include "world/Entity.h"
#include "world/MineRecords.h"
#include "world/OtherPlayers.h"

namespace {

constexpr float reach = 128;
// In map units; a little more than a ship's half.
constexpr float beyondTheView = 64;
constexpr engine::Color foe{255, 150, 130}, trader{255, 255, 255};

// The forge level of the first ship stands for the whole fleet; without ships it is 0.
int64_t gradeOf(const std::vector<_aPlayerShip>& ships) {
    return ships.empty() ? 0 : int64_t(ships.front().forgeLevel);
}

std::string nameAndNumber(const _NpcShip& fleet) { return StringWithFormat("%s*%d", fleet.name, fleet.fleetSize); }

void describePirate(SeaShip& ship, const _NpcShip& fleet, int32_t slot) {
    ship.addName(nameAndNumber(fleet), foe);
    if (!fleet.ofIslandHolder) return;
    // The pirate's slot is also the index into the mine desk's list of holders, so it must be
    // passed on unchanged.
    ship.addStars(gradeOf(mineDesk().getOccupuPlayerByIndex(slot).ships));
    ship.addHonour(fleet.title);
}

void describeBoss(SeaShip& ship, const _NpcShip& fleet, int32_t) { ship.addName(fleet.name, foe); }

void describeFleet(SeaShip& ship, const _NpcShip& fleet, int32_t slot) {
    // The game's own merchants have names of the game's.
    if (fleet.kind == ShipKind::Robot) ship.addName(nameAndNumber(fleet), trader);
    else ship.addCaptain(nameAndNumber(fleet), fleet.vip > 0);
    if (fleet.kind == ShipKind::TopAchieve)
        ship.addStars(gradeOf(activityDesk().GetAchieveTopPlayer(fleet.name).ships));
    if (fleet.kind == ShipKind::Friend)
        ship.addStars(seaDesk().friendShipDataOnseaAtIndex(slot).ships[0].forgeLevel);
    ship.addHonour(fleet.title);
}

bool isSameFleet(const _NpcShip& one, const _NpcShip& other) {
    // Position and direction are left out on purpose: a fleet that merely moves keeps its sprite,
    // while another size or name needs a new label.
    return one.id == other.id && one.fleetSize == other.fleetSize && one.name == other.name;
}

} // namespace

const OtherShips::Kind OtherShips::pirates{&SeaCommands::numberOfPirates, &SeaCommands::pirateShipAtIndex,
                                           describePirate};
const OtherShips::Kind OtherShips::bosses{&SeaCommands::numberOfBoss, &SeaCommands::bossShipAtIndex, describeBoss};
const OtherShips::Kind OtherShips::merchants{&SeaCommands::numofNpc, &SeaCommands::npcAtIndex, describeFleet};

void OtherShips::follow(const engine::Rect& view, float mapHeight) {
    // The view grows by 64 on each side: one at x 100 and 960 wide becomes x 36 and 1088 wide.
    // Ships thus appear before their middle crosses the edge.
    const engine::Rect near{view.x - beyondTheView, view.y - beyondTheView, view.width + 2 * beyondTheView,
                            view.height + 2 * beyondTheView};
    const auto count = size_t((seaDesk().*kind.count)());
    // Whoever was there has another slot now.
    if (count < slots.size()) {
        removeAllChildren();
        slots.clear();
    }
    // New slots start without a ship, and show fills them below.
    slots.resize(count);
    for (size_t slot = 0; slot < count; ++slot) {
        const _NpcShip fleet = (seaDesk().*kind.at)(int32_t(slot));
        expect(fleet.id);
        // A fleet out of view is passed as an empty record, which makes show drop its sprite.
        show(slots[slot], near.contains(fleet.position) ? fleet : _NpcShip(), int32_t(slot));
        if (fleet.id != 0 && slots[slot].ship) slots[slot].ship->sailTo(fleet.position, fleet.direction, mapHeight);
    }
}

void OtherShips::expect(uint32_t shipTypeID) {
    // The insert fails for a type met before, so its picture is requested once and not at every
    // call of follow.
    if (shipTypeID == 0 || !expected.insert(shipTypeID).second) return;
    const int32_t imageID = shipDesk().gameBoatWithID(shipTypeID).imageID;
    engine::PictureReader::begin({ShipSprite::pictureFile(imageID)});
}

void OtherShips::show(Seen& seen, const _NpcShip& fleet, int32_t slot) {
    if (isSameFleet(seen.fleet, fleet)) return;
    if (seen.ship) seen.ship->removeFromParent();
    // The record is stored even when it is empty. The next call then finds the same fleet and
    // returns at once.
    seen = {fleet, nullptr};
    if (fleet.id == 0) return;
    const int32_t imageID = shipDesk().gameBoatWithID(fleet.id).imageID;
    seen.ship = engine::make<SeaShip>(imageID, reach, onTap);
    seen.ship->setTag(slot);
    kind.describe(*seen.ship, fleet, slot);
    addChild(seen.ship);
}
