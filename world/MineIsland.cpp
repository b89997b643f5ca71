/*
 * Keeps the record of one mine island as it is freed, won or asked about. The lighter reset drops
 * the holder's id and name but leaves the rest of his record; the full one wipes that too.
 */
#include "world/MineIsland.h"

#include "controller/ActivityCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/Chance.h"

MineIsland::MineIsland(_mineIslandGrade grade, int32_t id) : grade(grade), id(id) { clearOccupyData(); }

void MineIsland::clearOccupyData() {
    reset();
    occupier = {};
}

void MineIsland::reset() {
    state = _islandFree;
    pirateCount = randomIntBetween(2, 3);
    occupier.roleID = 0;
    occupier.nickname.clear();
    occupyTime = oldOccupyTime = 0;
    grabTimes = 0;
    grabbedSeconds = 0;
}

void MineIsland::fallTo(int64_t roleID, int64_t time) {
    // Has to come first: it frees the island and rolls new pirates, which the lines below
    // overwrite.
    clearOccupyData();
    state = _islandProtected;
    pirateCount = 0;
    occupier.roleID = roleID;
    occupyTime = oldOccupyTime = time;
}

bool MineIsland::isPlayers() const { return isHeld() && occupier.roleID == playerDesk().getPlayerRoleID(); }

std::string MineIsland::getHonorTitle() const {
    return activityDesk().getHonorTitleByID(int32_t(occupier.honorID));
}
