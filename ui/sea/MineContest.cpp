/*
 * Leads the player from touching a mine island to a fight over it. onMineIconClicked asks the
 * server about the island; the answer brings a question for a free one or a card for a held one,
 * and either can lead to a second request, whose answer may post the message for the battle.
 * chosen links these steps, and answers about other islands are dropped. Each request begins a
 * wait, which ends with the answer or in onSilence.
 */
#include "ui/sea/MineContest.h"

#include "controller/GameNotices.h"
#include "controller/MineCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "platform/engine/Value.h"
#include "ui/sea/MineBattles.h"
#include "ui/sea/MineLotInforLayer.h"
#include "ui/sea/Sailing.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "world/CMineLotCollect.h"
#include "world/MineIsland.h"

namespace {

constexpr float patience = 10;
// Over the sea's screen.
constexpr int shadeZ = 60;

_MineislandData dataOf(int32_t island) {
    return mineDesk().getIslandDataByIndexWithGrade(mineDesk().getIslandCurrentGrade(), island);
}

// The battle for it, or for its income.
void fight(GameMessage message, int32_t island) {
    const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(island);
    // Number and place in one text: island 12 at 300, 450 is sent as "12@300@450".
    BWPostMessage(message, StringObjectWithFormat("%d@%d@%d", island, lot.x, lot.y));
}

void tell(const char* key) { MessageBox::showOK(BWLocalizedString(key)); }

} // namespace

MineContest::MineContest() : answer(Waiting::Wheel | Waiting::Shade | Waiting::Veil, nullptr, shadeZ) {
    hear({ObserverKind::MineOccupyQuaryResult, ObserverKind::MineOccupyChallengeResult});
}

// The header only declares the card's type; here it is complete, so the reference to it can be
// released.
MineContest::~MineContest() = default;

void MineContest::ask() { answer.begin(patience, {this, &MineContest::onSilence}); }

void MineContest::onSilence() {
    FloatMessage::showContent(BWLocalizedString("STRING_20965-2"));
    sailOn();
}

// --- Whose it is ---

void MineContest::onMineIconClicked(engine::MenuItem* island) {
    // Set before the request goes out, since the answer is compared with it.
    chosen = int32_t(island->tag());
    holdShip();
    ask();
    mineDesk().sendResourceFightQueryMine(mineDesk().getIslandCurrentGrade(), chosen, _queryToShow);
    mineDesk().OnChooseNewMineIcons(chosen);
}

void MineContest::eventMineOccupyQuaryResult(int32_t island) {
    if (island != chosen) return;
    answer.end();
    // The ship was held at the touch. It is let go for each outcome, and showIsland holds it again
    // for the card.
    sailOn();
    if (!mineDesk().checkResourceFightFun()) return;
    const _MineislandData data = dataOf(island);
    // A fight over an island without a holder: the card would have nobody to show, so a message
    // has to do.
    if (data.state == _islandFighting && data.roleID == 0) return tell("STRING_4072");
    if (data.state != _islandFree) return showIsland();
    MessageBox::showFree(BWLocalizedString("STRING_4058"), BWLocalizedString("STRING_4047"),
                         BWLocalizedString("STRING_0003"), {this, &MineContest::onOccupyIslandClicked},
                         {this, &MineContest::onOccupyIslandNo});
}

void MineContest::showIsland() {
    constexpr int cardZ = 81;
    // Made at first need and kept for later islands. It hangs on the parent, so this node must
    // have been added to one by then.
    if (!card) {
        card = engine::make<MineLotInforLayer>(engine::Callback{this, &MineContest::onOccupyIslandClicked},
                                               engine::Callback{this, &MineContest::onGrabIslandClicked});
        parent()->addChild(card, cardZ);
    }
    holdShip();
    card->updateMineLotInforByID(chosen);
    card->show();
}

void MineContest::onOccupyIslandNo() {
    // No island has this number, so an answer that still comes is dropped.
    chosen = -1;
    sailOn();
}

// --- Whether he may fight for it ---

void MineContest::onOccupyIslandClicked() {
    // A code other than 0 is a reason against the fight, and then nothing is sent.
    if (const int32_t code = mineDesk().onOccupyPreDeal(chosen)) return MineBattles::refuse(code);
    ask();
    mineDesk().sendResourceChallengeFightMine(mineDesk().getIslandCurrentGrade(), chosen);
}

void MineContest::onGrabIslandClicked() {
    if (const int32_t code = mineDesk().onGrabPreDeal(chosen)) return MineBattles::refuse(code);
    ask();
    mineDesk().sendResourceGrabFightMine(mineDesk().getIslandCurrentGrade(), chosen);
}

// --- The server says whether the battle begins ---

void MineContest::onChanged(int32_t island, const char* key) {
    FloatMessage::showContent(BWLocalizedString(key));
    notices().updateIslandState(island);
}

void MineContest::eventMineOccupyChallengeResult(int32_t island) {
    if (island != chosen) return;
    answer.end();
    // The state is read anew, as it may have changed since he was asked. Free and held islands can
    // both be fought for.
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
    // A grabTimes above 0 turns him away; at 0 the fight begins.
    case _islandOthers: return data.grabTimes <= 0 ? fight(messageGrabIsland, island) : tell("STRING_8094");
    // A free island has no holder to grab from, so unlike the answer to occupying, this one starts
    // no fight.
    case _islandFree: return onChanged(island, "STRING_8100");
    case _islandFighting: return onChanged(island, "STRING_4052");
    case _islandProtected: return onChanged(island, "STRING_4052_1");
    default: return;
    }
}
