#include "ui/sea/MineContest.h"

#include "controller/GameController.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "platform/engine/Value.h"
#include "ui/sea/Sailing.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "world/CMineLotCollect.h"
#include "world/MineIsland.h"

namespace {

constexpr float patience = 10;

_MineislandData dataOf(int32_t island) {
    const GameController* controller = GameController::singleton();
    return controller->getIslandDataByIndexWithGrade(controller->getIslandCurrentGrade(), island);
}

// The battle for it, or for its income.
void fight(GameMessage message, int32_t island) {
    const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(island);
    BWPostMessage(message, StringObjectWithFormat("%d@%d@%d", island, lot.x, lot.y));
}

void tell(const char* key) { MessageBox::showOK(BWLocalizedString(key)); }

} // namespace

MineContest::MineContest() : answer(Waiting::Wheel | Waiting::Shade | Waiting::Veil) {
    hear({ObserverKind::MineOccupyQuaryResult, ObserverKind::MineOccupyChallengeResult});
}

void MineContest::ask() { answer.begin(patience, {this, &MineContest::onSilence}); }

void MineContest::onSilence() {
    FloatMessage::showContent(BWLocalizedString("STRING_20965-2"));
    sailOn();
}

// --- Whose it is ---

void MineContest::onMineIconClicked(engine::MenuItem* island) {
    GameController* controller = GameController::singleton();
    chosen = int32_t(island->tag());
    holdShip();
    ask();
    controller->sendResourceFightQueryMine(controller->getIslandCurrentGrade(), chosen, _queryToShow);
    controller->OnChooseNewMineIcons(chosen);
}

void MineContest::eventMineOccupyQuaryResult(int32_t island) {
    if (island != chosen) return;
    answer.end();
    sailOn();
    if (!GameController::singleton()->checkResourceFightFun()) return;
    const _MineislandData data = dataOf(island);
    if (data.state == _islandFighting && data.roleID == 0) return tell("STRING_4072");
    if (data.state == _islandFree || data.state == _islandOthers) {
        MessageBox::showFree(BWLocalizedString("STRING_4058"), BWLocalizedString("STRING_4047"),
                             BWLocalizedString("STRING_0003"), {this, &MineContest::onOccupyIslandClicked},
                             {this, &MineContest::onOccupyIslandNo});
    }
}

void MineContest::onOccupyIslandNo() {
    chosen = -1;
    sailOn();
}

// --- Whether he may fight for it ---

void MineContest::onOccupyIslandClicked() {
    GameController* controller = GameController::singleton();
    const int32_t code = controller->onOccupyPreDeal(chosen);
    if (code != 0) return refuse(code);
    ask();
    controller->sendResourceChallengeFightMine(controller->getIslandCurrentGrade(), chosen);
}

void MineContest::refuse(int32_t code) {
    constexpr const char* refusals[] = {"",
                                        "STRING_4056",
                                        "STRING_4056_1",
                                        "STRING_4055",
                                        "STRING_4054",
                                        "STRING_4053",
                                        "STRING_4052",
                                        "STRING_4052_1"};
    constexpr int32_t mustBuy = 1, holdsOne = 5;
    if (code < 1 || code >= int32_t(std::size(refusals))) return;
    const std::string text = BWLocalizedString(refusals[code]);
    if (code == mustBuy) {
        MessageBox::showFree(text, BWLocalizedString("STRING_2001"), BWLocalizedString("STRING_0003"),
                             {this, &MineContest::onBuyBattleTimes});
    } else if (code == holdsOne) {
        MessageBox::showOK(StringWithFormat(text, GameController::singleton()->getMyOccupyIslandAreaName()));
    } else {
        MessageBox::showOK(text);
    }
}

void MineContest::onBuyBattleTimes() {
    GameController* controller = GameController::singleton();
    switch (controller->buyFightTimes()) {
    case 0: return FloatMessage::showContent(BWLocalizedString("STRING_4060"));
    case 1: return tell("STRING_02008");
    default:
        MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_4042"), controller->getBuyFightCountLimit()));
    }
}

// --- The server says whether the battle begins ---

void MineContest::onChanged(int32_t island, const char* key) {
    FloatMessage::showContent(BWLocalizedString(key));
    GameController::singleton()->updateIslandState(island);
}

void MineContest::eventMineOccupyChallengeResult(int32_t island) {
    if (island != chosen) return;
    answer.end();
    switch (dataOf(island).state) {
    case _islandFree:
    case _islandOthers: return fight(messageOccupyIsland, island);
    case _islandFighting: return onChanged(island, "STRING_4052");
    case _islandProtected: return onChanged(island, "STRING_4052_1");
    default: return;
    }
}

void MineContest::eventMineGrabResult(int32_t island) {
    if (island != chosen) return;
    answer.end();
    const _MineislandData data = dataOf(island);
    switch (data.state) {
    case _islandOthers: return data.grabTimes <= 0 ? fight(messageGrabIsland, island) : tell("STRING_8094");
    case _islandFree: return onChanged(island, "STRING_8100");
    case _islandFighting: return onChanged(island, "STRING_4052");
    case _islandProtected: return onChanged(island, "STRING_4052_1");
    default: return;
    }
}
