#include "controller/TreasureCommands.h"

#include "foundation/Global.h"
#include "model/TreasureMgr.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

_GameTreasure viewOf(const Treasure* treasure) {
    if (!treasure) return {};
    _GameTreasure view{
        .id = treasure->getID(),
        .name = treasure->getName(),
        .description = treasure->getDescription(),
        .icon = treasure->getIcon(),
        .owned = treasure->getNumOfObtained() > 0,
        .restored = treasure->isRestored(),
        .coinPrice = treasure->getCoinPrice(),
        .repPrice = treasure->getRepPrice(),
    };
    if (const int32_t type = treasure->getFightType()) {
        const TreasureMgr* treasures = TreasureMgr::singleton();
        const int32_t percent = treasures->getEffectWithTypeAndGrade(type, treasure->getFightGrade());
        view.fightEffect =
            StringWithFormat(BWLocalizedString(StringWithFormat("TREASURE_FIGHT_EFFECT_%d", type)), percent);
    }
    return view;
}

} // namespace

_GameTreasure TreasureCommands::gameTreasureWithID(uint32_t id) const {
    return viewOf(TreasureMgr::singleton()->getTreasureWithID(id));
}

void TreasureCommands::playerUseTreasureSkillFloatInfo(uint32_t treasureID) {
    const _GameTreasure treasure = gameTreasureWithID(treasureID);
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("TREASURE_FIGHT_EFFECT_0"), treasure.name) +
                              treasure.fightEffect);
}
