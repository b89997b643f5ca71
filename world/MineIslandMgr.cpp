/*
 * Turns the server's replies into the state of the mine islands and the yields of their grades.
 * The constructor creates the islands once, and replies then update them in place, either a whole
 * area or a single island. Both ways read the holder's id before anything else, because the later
 * choices ask the island whether it is held and whether the player holds it. They also pass the
 * server's time on to ResourceFight and tell it about the player's own island.
 */
#include "world/MineIslandMgr.h"

#include <algorithm>

#include "foundation/JsonObject.h"
#include "foundation/Lookup.h"
#include "world/ResourceFight.h"

using engine::Value;

namespace {

// The server's numbers for an island's state. From the second on somebody has it, or is after it.
constexpr int32_t statusFree = 0, statusFighting = 3, statusHeld = 5;

_mineIslandGrade gradeOf(const Value& reply) { return _mineIslandGrade(reply["minetype"].toInt()); }

// Some texts of a reply hold JSON themselves.
Value valueIn(const std::string& text) {
    JsonObject json;
    json.parseJson(text);
    // An empty array counts as no array, so the dictionary is answered then.
    return json.parsedArray.size() > 0 ? json.parsedArray : json.parsedDict;
}

_MineAdjutant officerFrom(const Value& entry) {
    return {
        .id = entry["id"].toUnsigned(),
        .level = entry["lv"].toInt(),
        .military = entry["military"].toInt(),
        .trade = entry["trade"].toInt(),
        .explore = entry["explore"].toInt(),
        .skills = {entry["skillid0"].toInt(), entry["skillid1"].toInt(), entry["skillid2"].toInt()},
    };
}

std::vector<_aPlayerShip> shipsFrom(const Value& list) {
    std::vector<_aPlayerShip> ships;
    for (const Value& entry : list.list()) {
        ships.push_back({
            .id = entry["id"].toUnsigned(),
            .forgeLevel = entry["forgeLevel"].toInt(),
            .attributes = attributesFromRow(entry["appendattrib"], wireAttributes),
        });
    }
    return ships;
}

void readRole(_mineOccupyPlayer& holder, const Value& entry) {
    // Compared before the new id is stored. The same holder keeps his officer and ships, since a
    // reply may leave their texts empty.
    const int64_t roleID = entry["roleid"].toInt64();
    // Who has no officer doesn't inherit the last holder's.
    if (roleID != holder.roleID) {
        holder.adjutant = {};
        holder.ships.clear();
    }
    holder.roleID = roleID;
    holder.honorID = entry["honor_id"].toInt();
}

void readHolder(MineIsland& island, const Value& entry) {
    island.setOccupyTimeSys(entry["occupytime"].toInt());
    island.setOldOccupyTimeSys(entry["oldoccupytime"].toInt());
    island.setGrabTimes(entry["begrabbedcount"].toInt());
    island.setBeGrabTotalTime(entry["begrabbedtotaltime"].toInt());

    _mineOccupyPlayer& holder = island.occupier;
    holder.nickname = entry["nickname"].text();
    holder.platformID = entry["platformid"].text();
    const std::string &officer = entry["adjutant"].text(), &ships = entry["playership"].text();
    // An empty text means no news: the officer or the ships already known stay.
    if (!officer.empty()) holder.adjutant = officerFrom(valueIn(officer));
    if (!ships.empty()) holder.ships = shipsFrom(valueIn(ships));
}

// As the list of an area tells it.
void readListed(MineIsland& island, const Value& entry) {
    // Must run before isHeld and isPlayers are asked below, as both go by this id.
    readRole(island.occupier, entry);
    const int32_t status = entry["status"].toInt();
    if (status == statusFree) return island.reset();
    // The numbers 1, 2 and those above 5 leave the island's state as it was.
    if (status < statusFighting || status > statusHeld) return;
    if (!island.isHeld()) {
        island.reset();
        // The server's 3 and 4 equal the values of _islandFighting and _islandProtected, so the
        // number is cast directly. Inserting an enumerator before them would break this.
        return island.setIslandState(_islandState(status));
    }
    readHolder(island, entry);
    island.setPirateCount(0);
    // The player's own island is shown as his whatever the status. For another captain 5 becomes
    // _islandOthers, while 3 and 4 are cast.
    island.setIslandState(island.isPlayers()     ? _islandMine
                          : status == statusHeld ? _islandOthers
                                                 : _islandState(status));
}

} // namespace

MineIslandMgr* MineIslandMgr::singleton() {
    static MineIslandMgr manager;
    return &manager;
}

MineIslandMgr::MineIslandMgr() {
    // The vectors grow only here, so pointers handed out later stay valid, and the index of an
    // island in its area equals its id.
    for (int32_t grade = 0; grade < numberOfMineGrades; ++grade) {
        for (int32_t id = 0; id < islandsPerGrade; ++id) {
            islands[size_t(grade)].emplace_back(_mineIslandGrade(grade), id);
        }
    }
}

MineIsland* MineIslandMgr::getMineIslandByGradeAndID(_mineIslandGrade grade, int32_t id) {
    auto* area = elementAt(islands, grade);
    return area ? elementAt(*area, id) : nullptr;
}

const _mineGradeData& MineIslandMgr::mineDataByGrade(_mineIslandGrade grade) const {
    // One shared empty record lets the method return a reference even for a grade that doesn't
    // exist.
    static const _mineGradeData none;
    const _mineGradeData* data = elementAt(gradeData, grade);
    return data ? *data : none;
}

// --- Replies ---

void MineIslandMgr::initMineAreaData(const Value& reply) {
    for (size_t grade = 0; grade < gradeData.size(); ++grade) {
        const Value& entry = reply["commonres"][grade];
        // A grade that the reply leaves out keeps the data it had.
        if (!entry.isDict()) continue;
        const auto number = [&](const char* key) { return entry[key].toInt(); };
        // The two ratios arrive as percentages and are stored as shares: 30 becomes 0.3. Material
        // always comes one unit per cycle, so only its cycle and its id are read.
        gradeData[grade] = {
            .lines = {{
                {_outputCoin, number("productcoin"), number("productcoincycle")},
                {_outputExperience, number("productadjutantexp"), number("productadjutantexpcycle")},
                {_outputMaterial, 1, number("productmaterialcycle"), entry["productmaterialid"].toUnsigned()},
            }},
            .pirateID = entry["pirateid"].toUnsigned(),
            .failPayCoin = number("occupyfailedcoin"),
            .protectTime = number("protecttime"),
            .ratioCoin = entry["ratiocoin"].toFloat() / 100,
            .ratioMaterial = entry["ratiomaterial"].toFloat() / 100,
        };
    }
}

void MineIslandMgr::initAllMineIslands(const Value& reply) {
    const _mineIslandGrade grade = gradeOf(reply);
    auto* area = elementAt(islands, grade);
    // A reply for an unknown area is dropped before it can set the clock.
    if (!area) return;
    ResourceFight* fight = ResourceFight::singleton();
    fight->setServerCurTime(reply["systime"].toInt64());

    for (const Value& entry : reply["minelist"].list()) {
        MineIsland* island = getMineIslandByGradeAndID(grade, entry["mineid"].toInt());
        if (island) readListed(*island, entry);
    }
    // Islands of another area are updated too, but only the area where the player is now counts as
    // entered.
    if (grade != fight->getAtGrade()) return;
    const auto mine = std::ranges::find_if(*area, &MineIsland::isPlayers);
    // Null says that the player holds no island in this area.
    fight->onEnterMyResourceArea(mine == area->end() ? nullptr : &*mine);
}

MineIsland* MineIslandMgr::initFightMineIsland(const Value& reply) {
    ResourceFight* fight = ResourceFight::singleton();
    fight->setOpen(reply["mineislandactivity"].toBool(), reply["mineisland_close_reason"].text());
    fight->setServerCurTime(reply["systime"].toInt64());
    MineIsland* island = getMineIslandByGradeAndID(gradeOf(reply), reply["mineid"].toInt());
    const Value& entry = reply["mine"];
    // By now the opening state and the server's time have been taken over, even if the reply names
    // no island.
    if (!island || !entry.isDict()) return nullptr;

    readRole(island->occupier, entry);
    const int32_t status = entry["status"].toInt(), purpose = reply["queryType"].toInt();
    // Before a battle the holder's ships and officer are needed, so a status of 0 doesn't free the
    // island then; only a missing holder does.
    const bool isForBattle = purpose == _queryOccupyBattle || purpose == _queryGrabBattle;
    if (!island->isHeld() || (status == statusFree && !isForBattle)) {
        // New guards too: a holder who has just left had none.
        island->reset();
        // Comes after the reset, which has set the state to free.
        island->setIslandState(_islandState(status));
        return island;
    }

    readHolder(*island, entry);
    if (isForBattle) {
        // The target of a battle counts as another captain's, whatever status the reply gives.
        island->setIslandState(_islandOthers);
    } else if (status != statusHeld) {
        island->setIslandState(_islandState(status));
    } else {
        island->setPirateCount(0);
        island->setIslandState(island->isPlayers() ? _islandMine : _islandOthers);
        // Only a settled holding, status 5, is passed on to ResourceFight as the player's; an
        // island still under protection or in a fight isn't.
        if (island->isPlayers()) fight->hold(*island);
    }
    return island;
}
