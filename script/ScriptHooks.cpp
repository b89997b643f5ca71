/*
 * Holds the two reports that do more than pass on their arguments: a purchase gets a word for its
 * type of award, and a boss is marked before scripts are asked.
 */
#include "script/ScriptHooks.h"

#include "controller/SeaCommands.h"
#include "model/Award.h"
#include "world/PirateNavigation.h"

void ScriptHooks::onPurchase(int32_t awardType, int64_t amount) {
    constexpr struct {
        _AwardType type;
        const char* name;
    } kinds[] = {{_AwardTypeProp, "property"},
                 {_AwardTypeCoin, "coin"},
                 {_AwardTypeReputation, "rep"},
                 {_AwardTypeGoods, "goods"}};
    // A type without a word here reports nothing.
    for (const auto& kind : kinds)
        if (kind.type == awardType) addMoment(_ScriptMoment::Purchase, amount, kind.name);
}

bool ScriptHooks::onMeetBoss(int32_t slot) {
    // He has been seen.
    seaDesk().setBossStateAtIndex(slot, _PiratePatrol);
    return takesOver(_ScriptMoment::MeetBoss, slot);
}
