#include "controller/MineCommands.h"

#include "model/GameModel.h"
#include "ui/toolkit/FloatMessage.h"
#include "world/CMineLotCollect.h"
#include "world/MineIslandMgr.h"
#include "world/MyPlayer.h"

void MineCommands::onResourceFightFM(const std::string& text) { FloatMessage::showContent(text); }

const _mineGradeData& MineCommands::mineDataByGrade(_mineIslandGrade grade) const {
    return MineIslandMgr::singleton()->mineDataByGrade(grade);
}

int32_t MineCommands::getPlayerNearestIslandID() const {
    // Where island 0 lies, and how far they lie apart.
    constexpr engine::Point first{265, 285};
    constexpr float apart = 400;
    const engine::Point way = (GameModel::singleton()->getMyPlayer()->position - first) / apart;
    return int32_t(way.y) * 10 + int32_t(way.x);
}

engine::Point MineCommands::getReachablePointByIslandID(int32_t id) const {
    const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(id);
    return {float(lot.x), float(lot.y)};
}
