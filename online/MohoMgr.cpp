/*
 * Runs the award boxes from payment to award. The server's lists fill them once; openMohoById then
 * draws an award, takes the cost and reports the result, after which takeAward hands the award
 * over or restoreOpenCost gives the cost back. A box opened without gold is noted in waiting,
 * which the record keeps, so that a player who left before his award is compensated when the lists
 * come at a later start.
 */
#include "online/MohoMgr.h"

#include <utility>

#include "controller/AwardCommands.h"
#include "controller/GameRecord.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Global.h"
#include "foundation/JsonText.h"
#include "foundation/Lookup.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/BoxAward.h"
#include "online/PackSend.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/FloatMessage.h"

using engine::Clock;
using engine::Value;

namespace {

constexpr int32_t firstBox = 6001, lastBox = 6004;

} // namespace

MohoMgr* MohoMgr::singleton() {
    static MohoMgr manager;
    return &manager;
}

MohoMgr::MohoMgr() {
    // Creates the boxes, still without awards, so that lookUp finds exactly these ids.
    for (int32_t id = firstBox; id <= lastBox; ++id) boxes[id];
}

// --- What is in them ---

void MohoMgr::requestMohoData() {
    // Asks again on each call until the first answer has come.
    if (!loaded) PackSend::singleton()->sendRequestMohoData();
}

void MohoMgr::requestMohoDataCallback(const Value& reply) {
    int32_t id = firstBox;
    for (const Value& rows : reply["list"].list()) {
        // The lists carry no id here, their place decides: the first is for 6001, the second for
        // 6002. Lists beyond the last box find none and are skipped.
        if (Moho* box = lookUp(boxes, id++)) box->initData(rows);
    }
    // A second answer finds the player at the wheel.
    if (!std::exchange(loaded, true)) compensateForWaiting();
}

bool MohoMgr::isMoho(int32_t id) { return id >= firstBox && id <= lastBox; }
const Moho* MohoMgr::LookUpById(int32_t id) const { return lookUp(boxes, id); }

// --- Opening ---

MohoMgr::Opening MohoMgr::openMohoById(int32_t id, bool useGold) {
    Moho* box = lookUp(boxes, id);
    if (!box || !box->isLoaded()) return {_MohoUnknown};
    // Drawn before anything is paid, so that a box without weights costs nothing.
    const int32_t award = box->obtainAward();
    if (award < 0) return {_MohoEmpty};
    if (player().isPackageFull()) return {_MohoBagFull};

    const bool useKey = useGold && id == keyBox;
    // Without gold the box itself is the price, as its id is also that of the prop: 6002 costs one
    // prop 6002. With gold, keyBox takes a key and the others goldCost.
    const Cost cost = useGold && !useKey ? Cost{.gold = goldCost} : Cost{.itemID = useKey ? key : uint32_t(id)};
    if (GameModel::singleton()->getGold() < cost.gold) return {_MohoGoldShort};
    if (cost.itemID != 0 && !player().getPackage().hasSamePropertyWithID(cost.itemID))
        return {useKey ? _MohoNoKey : _MohoNoBox};

    // From here on nothing is refused; the checks above have changed nothing.
    ++box->openCount;
    box->openTime = Clock::seconds();
    // Before pay, which saves the record: the used box and the award still due are then saved
    // together.
    if (!useGold) waiting = id;
    pay(cost);
    PackSend::singleton()->sendOpenBoxResult({box->getAwards()[size_t(award)]}, useGold ? goldCost : 0,
                                             box->openCount, id);
    permit = _MohoWaits;
    return {_MohoOpened, award};
}

void MohoMgr::pay(const Cost& cost) {
    // Remembered for restoreOpenCost.
    lastCost = cost;
    if (cost.itemID == 0) {
        GameModel::singleton()->ConsumeGold(cost.gold, "open moho");
        notify(ListenerKind::Player);
        GameRecord::singleton()->saveGoldOnly(playerDesk().getPlayerRoleID());
        return;
    }
    player().getPackage().removeWithAlignMaterialProp(cost.itemID, 1);
    notify(ListenerKind::Package);
    if (cost.itemID == key) recordDesk().saveRecord();
    else recordDesk().saveAndUploadRecord();
}

void MohoMgr::restoreOpenCost() {
    // Emptied at once, so a second call gives nothing back. A refund of gold or a key leaves
    // waiting alone; a refund of prop 6002 clears a waiting 6002.
    const Cost cost = std::exchange(lastCost, {});
    GameModel::singleton()->ChangeGold(_Add, uint32_t(cost.gold));
    if (cost.itemID != 0) player().addMaterialProperty(cost.itemID, 1);
    notify({ListenerKind::Player, ListenerKind::Package});
    // After a further turn his box still has an award for him.
    if (cost.itemID == uint32_t(waiting)) waiting = 0;
    recordDesk().saveRecord();
}

void MohoMgr::takeAward(const _GameAward& award) {
    awardDesk().gainAward(award);
    // Cleared before saving, or the next start would compensate for an award that he already has.
    waiting = 0;
    recordDesk().saveAndUploadRecord();
}

void MohoMgr::compensateForWaiting() {
    // With no box waiting the id is 0, which finds none.
    const Moho* box = lookUp(boxes, waiting);
    // A letter that can't be sent would be lost.
    if (!box || !box->isLoaded() || !recordDesk().isConnectedToServer()) return;
    // The record keeps the box but not the award drawn, so he gets its likeliest one.
    const _GameAward award = asOneAward(box->getCompensate());
    FloatMessage::showContent(BWLocalizedString("STRING_02004-15"));
    PackSend::singleton()->sendSystemMessage(_PlatformGame, 0,
                                             BWLocalizedString("STRING_02004-14") + awardText(award), &award);
    waiting = 0;
    recordDesk().saveAndUploadRecord();
}

// --- The player's record ---

void MohoMgr::saveOpenInfo(JsonText& playerInfo) const {
    for (const auto& [id, box] : boxes) {
        playerInfo.add(StringWithFormat("TodayOpenMohoCount_%d", id), box.openCount);
        playerInfo.add(StringWithFormat("OpenMohoTimeStamp_%d", id), box.openTime);
    }
    playerInfo.add("MohoUsing", waiting);
}

void MohoMgr::readOpenInfo(const Value& playerInfo) {
    const int32_t today = BWLocalTime(Clock::seconds()).tm_yday;
    for (auto& [id, box] : boxes) {
        box.openTime = playerInfo[StringWithFormat("OpenMohoTimeStamp_%d", id)].toInt64();
        // Five openings yesterday leave the count at 0 today, while openTime stays as saved.
        const bool isToday = BWLocalTime(box.openTime).tm_yday == today;
        box.openCount = isToday ? playerInfo[StringWithFormat("TodayOpenMohoCount_%d", id)].toInt() : 0;
    }
    // Has to be read before the first lists arrive, since compensateForWaiting runs only then.
    waiting = playerInfo["MohoUsing"].toInt();
}
