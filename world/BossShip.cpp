/*
 * Steers a boss through his navigation action, if he has one, and lists what he may leave.
 */
#include "world/BossShip.h"

#include "world/BossDrops.h"
#include "world/PirateNavigation.h"

void BossShip::BegienNavigation() {
    if (BossNavigation* navigation = getNavigation()) navigation->restart();
}

BossNavigation* BossShip::getNavigation() const { return findAction<BossNavigation>(); }

void BossShip::waitAt(engine::Point place) {
    active = true;
    // All four corners become this place, so his round has no length.
    path.fill(place);
    position = place;
    direction = _DirectionRight;
    if (BossNavigation* navigation = getNavigation()) {
        navigation->headFor(1);
        navigation->setState(_PiratePatrol);
    }
}

std::vector<NPCDrop> BossShip::getAllDropThings() const {
    std::vector<NPCDrop> all;
    // List by list, as the screen shows them.
    for (size_t list = 0; list < 4; ++list) {
        for (const BossDrop& drop : bossDrops(templateID)) {
            // Zeros from shorter rows are left out: 434033 gives five things per list, 20 in all.
            if (drop.things[list].id != 0) all.push_back(drop.things[list]);
        }
    }
    return all;
}
