/*
 * Sends the queries, battles and holdings of the mine islands, all under number 15. An occupation
 * is asked for with command 3 and ends with 4 or 5; a grab is asked for with 13 and ends with 15
 * or 14. The area, the social id and the social name are read anew for each message that carries
 * them, so they show the state at the time of sending. Only whoever takes an island also sends his
 * officer and ships, which officerText and fleetText write. No method here tests for a role first.
 */
#include "controller/ActivityCommands.h"
#include "controller/PlayerCommands.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/AttributesText.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/PackSend.h"
#include "online/Send.h"
#include "online/SocialInfo.h"
#include "world/OtherPlayers.h"
#include "world/ResourceFight.h"

// The fight for the mine islands.

namespace {

// Goes out as platformtype and has the same value as _PlatformFacebook.
constexpr int32_t platform = 1;

// Goes along wherever a message names an island, beside its grade and number.
int32_t area() { return ResourceFight::singleton()->getAreaID(); }
std::string socialID() { return SocialInfo::singleton()->getPlatformID(); }
std::string socialName() { return playerDesk().socialPlayer(); }

// --- What the next captain will meet at this island ---

// None for a fleet without an officer.
JsonText officerText() {
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    // Without this test the calls below would go through a null pointer. The empty result still
    // has a text, so the adjutant member of sendResourceFightSuc is written in either case.
    if (!officer) return {};
    return {
        {"id", officer->getID()},
        {"lv", officer->getLv()},
        {"explore", officer->getExplore()},
        {"trade", officer->getTrade()},
        {"military", officer->getMilitary()},
        {"skillid0", officer->getSkillIDByIndex(0)},
        {"skillid1", officer->getSkillIDByIndex(1)},
        {"skillid2", officer->getSkillIDByIndex(2)},
    };
}

// One entry for each ship, in the order of the fleet's indexes; a fleet without ships gives an
// empty list.
JsonText fleetText() {
    std::vector<JsonText> ships;
    const Fleet& fleet = player().getFleet();
    for (int32_t i = 0; i < fleet.numOfShips(); ++i) {
        const Ship* ship = fleet.getShipAtIndex(i);
        // The attributes come from getMaxAttrib and are written by attributesText in the form that
        // wireAttributes selects.
        ships.push_back({
            {"id", ship->getID()},
            {"forgeLevel", ship->getForgeLevel()},
            {"appendattrib", attributesText(ship->getMaxAttrib(), wireAttributes)},
        });
    }
    return ships;
}

} // namespace

// --- Asking ---

void PackSend::sendResourceFightAllMine(_mineIslandGrade grade) {
    // Asks for a whole grade, so no island number is named; sendResourceFightQueryMine asks for a
    // single one.
    send(15, 2, {{"areaid", area()}, {"minetype", grade}, {"platformtype", platform}});
}

void PackSend::sendResourceFightQueryMine(_mineIslandGrade grade, int32_t id, _queryPurposeType purpose) {
    send(15, 7,
         {
             {"areaid", area()},
             {"minetype", grade},
             {"mineid", id},
             {"queryType", purpose},
             {"platformtype", platform},
         });
}

void PackSend::sendResourceFightQueryMyResFightInfo(_resFightInfoQueryType purpose) {
    send(15, 9, {{"roleid", ownRole()}, {"fightInfoQueryType", purpose}});
}

// --- Battles ---

void PackSend::sendResourceChallengeFightMine(_mineIslandGrade grade, int32_t id) {
    // The player stands as challengeroleid and the query type is fixed to the occupation.
    // sendResourceGrabFightMine has the same shape, but names him grabberroleid and fixes the type
    // to the grab.
    send(15, 3,
         {
             {"minetype", grade},
             {"mineid", id},
             {"platformtype", platform},
             {"areaid", area()},
             {"challengeroleid", ownRole()},
             {"queryType", _queryOccupyBattle},
         });
}

void PackSend::sendResourceGrabFightMine(_mineIslandGrade grade, int32_t id) {
    send(15, 13,
         {
             {"minetype", grade},
             {"mineid", id},
             {"platformtype", platform},
             {"areaid", area()},
             {"grabberroleid", ownRole()},
             {"queryType", _queryGrabBattle},
         });
}

void PackSend::sendResourceFightSuc(_mineIslandGrade grade, int32_t id, int64_t holder) {
    // The holder is written even when there was none: 0 goes out as the text "0", not as a default
    // JsonText as an unnamed sender does in sendSystemMessage. officerText and fleetText are
    // turned into texts of their own, so whoever reads them has to parse the member's value once
    // more.
    send(15, 4,
         {
             {"areaid", area()},
             {"minetype", grade},
             {"mineid", id},
             {"challengeroleid", ownRole()},
             {"occupyroleid", std::to_string(holder)},
             {"platformtype", platform},
             {"bind_id", socialID()},
             {"bind_nickname", socialName()},
             {"honor_id", activityDesk().GetcurrentHonor()},
             // As texts that hold JSON.
             {"adjutant", officerText().text()},
             {"playership", fleetText().text()},
         });
}

void PackSend::sendResourceFightFailed(_mineIslandGrade grade, int32_t id, int64_t holder) {
    // A defeat tells only the place and the two roles, without names, officer or ships.
    send(15, 5,
         {
             {"minetype", grade},
             {"mineid", id},
             {"occupyroleid", std::to_string(holder)},
             {"areaid", area()},
             {"challengeroleid", ownRole()},
         });
}

void PackSend::sendGrabFightSuc(_mineIslandGrade grade, int32_t id, int64_t holder, int64_t grabbedSeconds) {
    // Success is command 15 here and failure 14, the other way round from an occupation, where
    // success has the lower number. The seconds are passed on as given: the caller must already
    // have added what this grab brought.
    send(15, 15,
         {
             {"areaid", area()},
             {"minetype", grade},
             {"mineid", id},
             {"grabberroleid", ownRole()},
             {"occupyroleid", std::to_string(holder)},
             {"platformtype", platform},
             {"bind_id", socialID()},
             {"bind_nickname", socialName()},
             {"begrabbedtotaltime", grabbedSeconds},
         });
}

void PackSend::sendGrabFightFailed(_mineIslandGrade grade, int32_t id, int64_t holder) {
    // The same members as in sendResourceFightFailed, except that the player is the grabberroleid.
    send(15, 14,
         {
             {"minetype", grade},
             {"mineid", id},
             {"occupyroleid", std::to_string(holder)},
             {"areaid", area()},
             {"grabberroleid", ownRole()},
         });
}

// --- Holding an island, and leaving it ---

void PackSend::sendResourceFightEvacuate(_mineIslandGrade grade, int32_t id) {
    send(15, 6, {{"minetype", grade}, {"mineid", id}, {"areaid", area()}, {"roleid", ownRole()}});
}

void PackSend::sendAfterDealState() { send(15, 8, {{"roleid", ownRole()}}); }

void PackSend::sendOccupyTotalTime() {
    // The sum is kept by ResourceFight and must be up to date there before this call, while
    // sendPlayerBeginOccupyTime gets its time from the caller.
    const int64_t total = ResourceFight::singleton()->getTotalOccupyTime();
    send(15, 11, {{"roleid", ownRole()}, {"RFOccupyTotalTime", total}});
}

void PackSend::sendPlayerBeginOccupyTime(int64_t time) {
    send(15, 12, {{"roleid", ownRole()}, {"RFBeginOccupyTime", time}});
}
