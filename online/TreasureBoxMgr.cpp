/*
 * Turns the server's lists into awards with a parallel table of chances, and draws from them. The
 * first usable reply fills both; until then there is no level, and an opening returns before it
 * changes anything. An opening takes its level from the openings counted so far, draws for each
 * slot, hands the awards out and takes the gold, and then raises the count and reports to the
 * server.
 */
#include "online/TreasureBoxMgr.h"

#include <algorithm>

#include "controller/AwardCommands.h"
#include "controller/GameClock.h"
#include "controller/Notify.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Held.h"
#include "foundation/Lookup.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/BoxAward.h"
#include "online/PackSend.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Value.h"

using engine::Value;

TreasureBoxMgr* TreasureBoxMgr::singleton() {
    static TreasureBoxMgr manager;
    return &manager;
}

void TreasureBoxMgr::initFromServer(const Value& reply) {
    const Value &limits = reply["list"]["openlimit"], &results = reply["list"]["openresult"];
    if (loaded || !limits.isList() || !results.isList()) return;
    openLimits.clear();
    for (const Value& limit : limits.list()) {
        // Limits beyond the fourth are dropped, so that a level from getLevel() fits the columns
        // of the chances.
        if (openLimits.size() < numOfLevels) openLimits.push_back(limit["upperlimit"].toInt());
    }
    for (const Value& row : results.list()) {
        const int32_t slot = row["rewardtype"].toInt() - 1;
        std::vector<_Award>* awards = elementAt(slots, slot);
        if (!awards) continue;
        awards->push_back(boxAward(row));
        // Grows in step with the slot's awards: draw() returns an index into the chances that is
        // used for the award.
        auto& byLevel = chances[size_t(slot)].emplace_back();
        for (size_t level = 0; level < numOfLevels; ++level) {
            byLevel[level] = int32_t(Count(row["probabilitylist"][level]["probability"].toInt()));
        }
    }
    loaded = true;
}

// The first limit that the count has not passed decides. With limits 5, 10 and 20, a count of 5
// gives level 0, 6 gives 1, and 21 stays at the last, 2. Without limits it is 0 - 1 = -1.
int32_t TreasureBoxMgr::getLevel() const {
    const auto level = std::ranges::find_if(openLimits, [&](int32_t limit) { return limit >= count; });
    return std::min(int32_t(level - openLimits.begin()), int32_t(openLimits.size()) - 1);
}

std::vector<_Award> TreasureBoxMgr::onOPenTreasureBox(bool free) {
    const int32_t level = getLevel();
    if (level < 0) return {};
    std::vector<_Award> drawn;
    for (size_t slot = 0; slot < numOfSlots; ++slot) {
        const _Award* award = elementAt(slots[slot], draw(slot, size_t(level)));
        if (award && award->type != _AwardTypeNone) drawn.push_back(*award);
    }
    for (const _Award& award : drawn) {
        // Of a prop there is one, whatever the number says.
        if (award.propID != 0) player().addProperty(award.propID, false, 1);
        else awardDesk().gainAward(asOneAward(award));
    }
    if (!free) GameModel::singleton()->ConsumeGold(goldCost, "Treasure box");
    notify({ListenerKind::Player, ListenerKind::Package});
    ++count;
    openTime = engine::Clock::seconds();
    PackSend::singleton()->sendOpenBoxResult(drawn, goldCost, count, 0);
    return drawn;
}

// Takes each chance off the roll until nothing is left of it. With chances 200, 300 and 500 a roll
// of 450 goes to 250, then to -50: place 1. Chances that add up to less than 1000 leave the rest
// for drawing nothing.
int32_t TreasureBoxMgr::draw(size_t slot, size_t level) const {
    int32_t roll = randomIntBetween(1, 1000);
    for (size_t i = 0; i < chances[slot].size(); ++i) {
        roll -= chances[slot][i][level];
        if (roll <= 0) return int32_t(i);
    }
    return -1;
}

bool TreasureBoxMgr::CantOpenFree() const { return !BWIsSameDay(freeOpenTime, gameClock().getServerTime()); }
