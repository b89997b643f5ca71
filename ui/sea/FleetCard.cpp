/*
 * Gathers what a card shows about a fleet at sea, whatever desk the facts come from. cardOf picks
 * a builder by category, and pirates and other look further at the ship itself to tell island
 * patrols, friends, top players and merchants apart. Each builder fills only the fields that apply
 * and leaves the rest at their defaults. The slot is an index into the list of its category, so it
 * means nothing without it.
 */
#include "ui/sea/FleetCard.h"

#include <algorithm>
#include <span>

#include "controller/ActivityCommands.h"
#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/MarketCommands.h"
#include "controller/MineCommands.h"
#include "controller/PartCommands.h"
#include "controller/SeaCommands.h"
#include "controller/ShipCommands.h"
#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "foundation/TextTools.h"
#include "model/GameRandom.h"
#include "world/Entity.h"
#include "world/MineRecords.h"
#include "world/OtherPlayers.h"

namespace {

// These are text keys, not finished texts: caption and nothing take keys, while name and title
// take words ready to show.
constexpr const char *booty = "STRING_20661", *cargo = "STRING_2066", *noTreasure = "STRING_20693";

// NPC fleets are one type repeated. A count of 5 gives three ships and -1 none; the clamp must
// come before the cast, which would turn a negative number into a huge one.
std::vector<FleetCard::Ship> sisters(uint32_t typeID, int32_t count) {
    return std::vector<FleetCard::Ship>(size_t(std::clamp(count, 0, 3)),
                                        {shipDesk().gameBoatWithID(typeID).imageID});
}

// Empty places have id 0 and do not use up the limit of three: ids 0, 7, 0, 8, 9, 4 give 7, 8 and
// 9.
std::vector<FleetCard::Ship> shipsOf(std::span<const _aPlayerShip> fleet) {
    std::vector<FleetCard::Ship> ships;
    for (const _aPlayerShip& ship : fleet) {
        if (ship.id != 0 && ships.size() < 3)
            ships.push_back({shipDesk().gameBoatWithID(ship.id).imageID, ship.forgeLevel});
    }
    return ships;
}

std::string goodsIcon(uint32_t id) { return StringWithFormat("goods-icon-%u.png", id); }

// --- What they carry ---

// Nothing for what the game doesn't know.
FleetCard::Thing thingOf(const NPCDrop& drop, bool isCounted) {
    switch (drop.kind) {
    case NPCDrop::goods: {
        const std::string name = awardDesk().nameWithAward(_AwardTypeGoods, drop.id);
        // Counted goods read like name*3. The number is part of the name here, whereas hold puts
        // it in a field of its own.
        return {goodsIcon(drop.id), isCounted ? StringWithFormat("%s*%d", name, drop.count) : name};
    }
    case NPCDrop::prop: {
        const _GameProp prop = bagDesk().gamePropertyWithID(drop.id);
        return {prop.icon, prop.name};
    }
    case NPCDrop::part: {
        const _GamePart part = partDesk().gamePartWithID(drop.id);
        // An id of 0 in the answer means that there is no such part, and the Thing stays empty.
        return part.id ? FleetCard::Thing{StringWithFormat("component-icon-%u.png", drop.id), part.name}
                       : FleetCard::Thing{};
    }
    default: return {};
    }
}

// Pirates have maps, and don't say which: only how old they are.
FleetCard::Thing mapOfAge(uint32_t age) {
    // The icon's number runs one ahead of the age: age 2 takes property-icon-4003.png but the text
    // STRING_20661-2.
    return {StringWithFormat("property-icon-400%u.png", age + 1),
            BWLocalizedString(StringWithFormat("STRING_20661-%u", age)), "", true};
}

std::vector<FleetCard::Thing> hold() {
    std::vector<FleetCard::Thing> things;
    for (int32_t i = 0; i < marketDesk().numOfHoldGoods(); ++i) {
        const _GameHoldGoods goods = marketDesk().gameHoldGoodsAtIndex(i);
        things.push_back({goodsIcon(goods.id), goods.name, StringWithFormat("%d", goods.quantity)});
    }
    return things;
}

// --- Who sails there ---

FleetCard ownFleet() {
    // Everybody is where he belongs.
    shipDesk().allotFleetSailor();
    // Built only after allotFleetSailor, so that the sailors read in the loop below are those of
    // the new allotment.
    FleetCard card{.name = BWLocalizedString("STRING_2069"),
                   .title = activityDesk().getHonorTitleByID(activityDesk().getCurrentHonorID()),
                   .caption = cargo,
                   .nothing = "STRING_20692",
                   .things = hold()};
    for (int32_t i = 0; i < std::min(3, shipDesk().numOfShipInFleet()); ++i) {
        const _GameShip ship = shipDesk().gameShipInFleetAtIndex(i);
        // Only the player's own ships show name, sailors and durability, each of the last two as
        // present and full value. Other fleets give no more than picture and forge level.
        card.ships.push_back({ship.imageID, ship.forgeLevel, ship.name, ship.curSailor, ship.attributes.sailor,
                              ship.curDurable, ship.attributes.durable});
    }
    return card;
}

// Reached through pirates, with the same slot now read in the mine desk's list. It has no caption
// and no things, as nothing is said of a patrol's cargo.
FleetCard patrol(int32_t slot) {
    const _mineOccupyPlayer owner = mineDesk().getOccupuPlayerByIndex(slot);
    return {.name = owner.nickname,
            .title = activityDesk().getHonorTitleByID(int32_t(owner.honorID)),
            .isPlayer = true,
            .canBeAttacked = true,
            .mood = FleetCard::Mood::Peaceful,
            .strength = seaDesk().CaculateRelationPatrolPlayer(slot),
            .ships = shipsOf(owner.ships)};
}

FleetCard pirates(int32_t slot) {
    const _NpcShip ship = seaDesk().pirateShipAtIndex(slot);
    // A patrol sits in the pirates' list but belongs to a player, so it must leave before the card
    // is made hostile and the pirates' drops are read.
    if (ship.ofIslandHolder) return patrol(slot);
    FleetCard card{.name = ship.name,
                   .canBeAttacked = true,
                   .mood = FleetCard::Mood::Hostile,
                   .strength = seaDesk().CaculateRelationPirate(ship.id, ship.fleetSize),
                   .ships = sisters(ship.id, ship.fleetSize),
                   .caption = booty,
                   .nothing = noTreasure};
    for (const NPCDrop& drop : seaDesk().getPirateShipDropThingsByIndex(slot)) {
        // For pirates a prop's id is the age of the map, not the number of a property, so it must
        // not go through thingOf, which would look it up as one.
        card.things.push_back(drop.kind == NPCDrop::prop ? mapOfAge(drop.id) : thingOf(drop, false));
    }
    return card;
}

FleetCard boss(int32_t slot) {
    const _NpcShip ship = seaDesk().bossShipAtIndex(slot);
    // A boss sails alone, hence the fixed 1 for strength and ships.
    FleetCard card{.name = ship.name,
                   .canBeAttacked = true,
                   .mood = FleetCard::Mood::Hostile,
                   .strength = seaDesk().CaculateRelationBoss(ship.id, 1),
                   .ships = sisters(ship.id, 1),
                   .caption = booty,
                   .nothing = noTreasure,
                   .thingsPerPage = 2};
    for (const NPCDrop& drop : seaDesk().getBossShipDropThingsByIndex(slot)) {
        // Drops with id 0 are empty places and are left out. Here a prop's id is a real one, and
        // goods show their count.
        if (drop.id != 0) card.things.push_back(thingOf(drop, true));
    }
    return card;
}

// Merchants carry what the market of their home city sells, without amounts. They can't be
// attacked as far as this card sets it, and no strength is worked out.
FleetCard merchants(const _NpcShip& ship) {
    FleetCard card{.name = ship.name,
                   .mood = FleetCard::Mood::Peaceful,
                   .ships = sisters(ship.id, ship.fleetSize),
                   .caption = cargo};
    for (int32_t i = 0; i < marketDesk().numOfMarketGoodsInCity(ship.homeCity); ++i) {
        const _GameMarketGoods goods = marketDesk().gameMarketGoodsAtIndexInCity(i, ship.homeCity);
        card.things.push_back({goodsIcon(goods.id), goods.name});
    }
    return card;
}

// Whoever wears a title wants to keep it.
FleetCard::Mood moodOf(const std::string& title) {
    return title.empty() ? FleetCard::Mood::Friendly : FleetCard::Mood::Hostile;
}

// Two records under one slot: the ship gives name and title, the friend's data gives ships and
// treasures.
FleetCard friendly(int32_t slot, const _NpcShip& ship) {
    const _visitFriend owner = seaDesk().friendShipDataOnseaAtIndex(slot);
    FleetCard card{.name = ship.name,
                   .title = ship.title,
                   .isPlayer = true,
                   .canBeAttacked = true,
                   .mood = moodOf(ship.title),
                   .strength = seaDesk().CaculateRelationFriend(slot),
                   .ships = shipsOf(owner.ships),
                   .caption = booty,
                   .nothing = noTreasure};
    for (const uint32_t id : owner.treasures) {
        const _GameTreasure treasure = treasureDesk().gameTreasureWithID(id);
        // Treasures that the desk doesn't know come back with id 0 and are skipped.
        if (treasure.id != 0) card.things.push_back({treasure.icon, treasure.name});
    }
    return card;
}

FleetCard topPlayer(const _NpcShip& ship) {
    constexpr int32_t columns = 12;
    constexpr uint32_t firstBook = 3001, lastBook = 3999;
    // Only the shown name is cut to 12 columns. The search for his ships below needs the full one.
    FleetCard card{.name = getStringWithLength(ship.name, columns),
                   .title = ship.title,
                   .isPlayer = true,
                   .canBeAttacked = true,
                   .mood = moodOf(ship.title),
                   .ships = shipsOf(activityDesk().GetAchieveTopPlayer(ship.name).ships),
                   .caption = booty,
                   .nothing = noTreasure};
    for (int32_t i = 0; i < activityDesk().GetChallengeAwardsAmount(); ++i) {
        const _GameAward award = activityDesk().GetChallengeAwards(i);
        // Props from 3001 to 3999, both included, all go by the name Books; 3000 and 4000 keep
        // their own. Each still gets its own entry and picture.
        const bool isBook = award.type == _AwardTypeProp && award.subID >= firstBook && award.subID <= lastBook;
        const std::string frame = awardDesk().iconFrameNameWithAward(award.type, award.subID);
        // A frame name is preferred; the file name serves awards that have none.
        card.things.push_back({frame.empty() ? awardDesk().iconFileNameWithAward(award.type, award.subID) : frame,
                               isBook ? "Books" : awardDesk().nameWithAward(award.type, award.subID)});
    }
    return card;
}

// The NPC list is mixed, so the ship's kind decides; whatever is neither friend nor top player
// counts as a merchant.
FleetCard other(int32_t slot) {
    const _NpcShip ship = seaDesk().npcAtIndex(slot);
    if (ship.kind == ShipKind::Friend) return friendly(slot, ship);
    if (ship.kind == ShipKind::TopAchieve) return topPlayer(ship);
    return merchants(ship);
}

} // namespace

// The slot is not used for the player's own fleet. A category outside these four gives an empty
// card.
FleetCard cardOf(_shipCategory category, int32_t slot) {
    switch (category) {
    case _shipOwnFleet: return ownFleet();
    case _shipPirate: return pirates(slot);
    case _shipBoss: return boss(slot);
    case _shipNpc: return other(slot);
    }
    return {};
}
