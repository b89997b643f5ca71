/*
 * Lets the player offer a treasure, take an offer or withdraw his own, all by messages to the
 * server. The requests change no list and no treasure; that happens when the answer reaches
 * DealWithTreasureSwapData, which passes it to the handler for its number. A downloaded list
 * replaces the one before, and a notice follows. Offering and taking share swapTime, which holds
 * back a second swap until the answer comes or the wait runs out. The left list has to be loaded
 * before the offers of one treasure can be asked for.
 */
#include "model/TreasureSwapMgr.h"

#include <algorithm>
#include <cstdlib>

#include "controller/GameNotices.h"
#include "controller/GameRecord.h"
#include "controller/PlayerCommands.h"
#include "foundation/CSlkReader.h"
#include "foundation/Encode.h"
#include "foundation/Global.h"
#include "foundation/JsonObject.h"
#include "foundation/Lookup.h"
#include "foundation/TrackMgr.h"
#include "model/Storage.h"
#include "model/TreasureMgr.h"
#include "online/PackSend.h"
#include "online/Send.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Log.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/FloatMessage.h"

using engine::Value;

namespace {

using Offer = Treasure_Swap_WaitSwap_tag;

constexpr int32_t messageClass = 3;
// A letter's number is also the number of its answer.
enum Command : int32_t { offerOne = 1, listOffers, takeOffer, withdrawOffer, listTreasures, listMyOffers };

// In seconds. Later the answer is lost.
constexpr int64_t patience = 30;

int64_t myRole() { return playerDesk().getPlayerRoleID(); }

Offer readOffer(const Value& row) {
    return {row["id"].toInt64(), row["roleid"].toInt64(), row["treasureid"].toUnsigned(),
            row["swapedid"].toUnsigned()};
}

// The server has it now. False when the player had none.
bool handOver(uint32_t treasureID) {
    // Checked before anything is noted, so that GameRecord does not record the loss of a treasure
    // that the player did not have.
    if (!TreasureMgr::singleton()->getTreasureFromListWithID(treasureID)) return false;
    GameRecord::singleton()->rememberTreasure(treasureID, -1);
    return TreasureMgr::singleton()->delTreasureWithID(treasureID, 1);
}

} // namespace

TreasureSwapMgr* TreasureSwapMgr::singleton() {
    static TreasureSwapMgr manager;
    return &manager;
}

// Starts from nothing: the downloaded lists and a running wait go along with the conditions. When
// the table cannot be read, the conditions stay empty and CanSwap refuses every treasure.
void TreasureSwapMgr::InitTreasureSwapConditionData() {
    *this = {};
    CSlkReader table;
    if (!table.ReadFromFile(Encode::singleton()->checkedPath("slk/Treasure_Swap.slk"))) {
        engine::log("Treasure_Swap.slk isn't exist ");
        return;
    }
    // Reading starts at row 2 and ends when GotoNextLine returns 2. A row without TreasureID1 is
    // passed over, and of two rows with the same id the first one stays.
    for (uint32_t row = 2; table.GotoNextLine(row) != 2; ++row) {
        int32_t id = 0;
        if (!table.GetIntFieldByName("TreasureID1", id)) continue;
        conditions.try_emplace(uint32_t(id), std::array{uint32_t(table.GetIntFieldOr("SwapID1", 0)),
                                                        uint32_t(table.GetIntFieldOr("SwapID2", 0))});
    }
}

// --- What may be swapped ---

const std::array<uint32_t, 2>* TreasureSwapMgr::CheckTreasureSwapConditon(uint32_t treasureID) const {
    return lookUp(conditions, treasureID);
}

bool TreasureSwapMgr::CanSwap(uint32_t treasureID) const {
    return CheckTreasureSwapConditon(treasureID) && TreasureMgr::singleton()->getTreasureFromListWithID(treasureID);
}

// --- What is on offer ---

uint32_t TreasureSwapMgr::GetTreasureSwapLeftListAtIndex(int32_t index) const {
    return index >= 0 && index < GetTreasureSwapLeftListSize() ? leftList[size_t(index)] : 0;
}

// The pointers lead into myOffers or waitPool, so they hold only until the next answer refills
// that list. Use them at once and do not store them.
std::vector<const Offer*> TreasureSwapMgr::rightList(int32_t index) const {
    std::vector<const Offer*> offers;
    if (index == -1) {
        for (const Offer& offer : myOffers) offers.push_back(&offer);
        return offers;
    }
    // An index outside the left list gives 0, which can match only offers of a treasure 0.
    const uint32_t treasureID = GetTreasureSwapLeftListAtIndex(index);
    for (const auto& [id, offer] : waitPool) {
        // The player's own offers are left out here, since he sees them under index -1.
        if (offer.treasureID == treasureID && offer.roleID != myRole()) offers.push_back(&offer);
    }
    return offers;
}

const Offer* TreasureSwapMgr::GetTreasureSwapRightTreasrueID(int32_t index, int32_t number) const {
    const std::vector<const Offer*> offers = rightList(index);
    return elementAt(offers, number);
}

// Being on the left list is not enough: the pool is refilled by each answer to a request for one
// treasure, so a listed treasure gives false until its own offers have arrived.
bool TreasureSwapMgr::HasThisKindOfTreasureSwapSource(uint32_t treasureID) const {
    return std::ranges::count(leftList, treasureID) &&
           std::ranges::any_of(waitPool, [&](const auto& entry) { return entry.second.treasureID == treasureID; });
}

// The keys have 32 bits, so the id is cut in the same way as in onOffers: 4294967301 is looked up
// as 5.
const Offer* TreasureSwapMgr::waitingOffer(int64_t offerID) const { return lookUp(waitPool, uint32_t(offerID)); }

const Offer* TreasureSwapMgr::myOffer(int64_t offerID) const {
    const auto found = std::ranges::find(myOffers, offerID, &Offer::id);
    return found == myOffers.end() ? nullptr : &*found;
}

const Offer* TreasureSwapMgr::GetWaitSwapTreasure(int64_t offerID) const {
    // The pool comes first; the player's own offers are searched only when it has no match.
    const Offer* offer = waitingOffer(offerID);
    return offer ? offer : myOffer(offerID);
}

// --- Letters to the server ---

// He might promise his last one twice.
bool TreasureSwapMgr::isSwapping() const { return std::abs(engine::Clock::seconds() - swapTime) < patience; }

void TreasureSwapMgr::RequestAddNewTreasureSwap(uint32_t treasureID, uint32_t wantedID) {
    if (!CanSwap(treasureID) || isSwapping()) return;
    // Starts the wait: sent at second 1000, the next swap may go out at 1030 if no answer came.
    // isSwapping compares without the sign, so a clock set far back does not prolong the wait.
    swapTime = engine::Clock::seconds();
    send(messageClass, offerOne, {{"roleid", ownRole()}, {"treasureid", treasureID}, {"swapedid", wantedID}});
}

void TreasureSwapMgr::Request2DownLoadWaitSwapTreasures(uint32_t treasureID) {
    // A treasure that is not on the left list has no known offers, so nothing is sent and the pool
    // keeps what it had.
    if (!std::ranges::count(leftList, treasureID)) return;
    send(messageClass, listOffers, {{"treasureid", treasureID}, {"roleid", ownRole()}});
}

int32_t TreasureSwapMgr::Request2SwapTreasure(bool fromWaitPool, int64_t offerID) {
    const Offer* offer = fromWaitPool ? waitingOffer(offerID) : myOffer(offerID);
    if (!offer || isSwapping()) return 0;
    // The same mark as for an offer, so offering and taking hold each other back too.
    swapTime = engine::Clock::seconds();
    // The offer goes back as it was downloaded: roleid is the one who made it, and myroleid is the
    // player who takes it.
    send(messageClass, takeOffer,
         {
             {"id", std::to_string(offer->id)},
             {"roleid", std::to_string(offer->roleID)},
             {"treasureid", offer->treasureID},
             {"swapedid", offer->swapedID},
             {"myroleid", ownRole()},
         });
    return 1;
}

void TreasureSwapMgr::Request2CancelTheSwapTreasure(int64_t offerID) {
    const Offer* offer = myOffer(offerID);
    if (!offer || offer->roleID != myRole()) return;
    // The offer stays in myOffers for now; onWithdrawn asks for the list anew.
    send(messageClass, withdrawOffer, {{"id", std::to_string(offer->id)}, {"roleid", ownRole()}});
}

void TreasureSwapMgr::Request2DownLoadLeftWaitSwapTreasures() {
    send(messageClass, listTreasures, {{"roleid", ownRole()}});
}

void TreasureSwapMgr::Request2DownLoadMyTresureSwapList() {
    send(messageClass, listMyOffers, {{"roleid", ownRole()}});
}

// --- And its answers ---

void TreasureSwapMgr::DealWithTreasureSwapData(const Value& reply) {
    // Pairs each message number with its log line and its handler. A new command needs an entry
    // here, because an answer whose number is not in the table is dropped without a word.
    static constexpr struct {
        Command command;
        const char* report;
        void (TreasureSwapMgr::*handle)(const Value& reply);
    } answers[] = {
        {offerOne, "receive the result of add a new treasure swap source", &TreasureSwapMgr::onOffered},
        {listOffers, "receive the treasure swap source", &TreasureSwapMgr::onOffers},
        {takeOffer, "receive the result of treasure swap ", &TreasureSwapMgr::onSwapped},
        {withdrawOffer, "receive the result of cance requestion", &TreasureSwapMgr::onWithdrawn},
        {listTreasures, "receive the left list ", &TreasureSwapMgr::onTreasures},
        {listMyOffers, "receive my treasure swap source", &TreasureSwapMgr::onMyOffers},
    };
    const int32_t command = reply["minorMsg"].toInt();
    for (const auto& answer : answers) {
        if (answer.command != command) continue;
        engine::log("%s", answer.report);
        (this->*answer.handle)(reply);
    }
}

void TreasureSwapMgr::onOffered(const Value& reply) {
    // Lifted before the result is looked at, so that after a refusal the player can try again at
    // once.
    swapTime = 0;
    if (reply["result"].toInt() != 0) return;
    // Asked for before handOver, so the list is renewed even when the treasure has left the
    // player's hands in the meantime.
    Request2DownLoadMyTresureSwapList();
    if (!handOver(reply["treasureid"].toUnsigned())) return;
    FloatMessage::showContent(BWLocalizedString("STRING_21099"));
    notices().NoticeUpdateTreasureExchange();
    GameRecord::singleton()->saveTreasuresOnly(myRole());
}

void TreasureSwapMgr::onOffers(const Value& reply) {
    waitPool.clear();
    for (const Value& row : listedEntries(reply, "treasureslist")) {
        const Offer offer = readOffer(row);
        // Should two ids share their low half, the first one stays.
        waitPool.try_emplace(uint32_t(offer.id), offer);
    }
    notices().NoticeDownLoadSwapList();
}

void TreasureSwapMgr::onSwapped(const Value& reply) {
    swapTime = 0;
    if (reply["result"].toInt() == -1) {
        engine::log("failed to request to swap the treasure");
        Request2DownLoadLeftWaitSwapTreasures();
        return FloatMessage::showContent(BWLocalizedString("SWAP_GONE"));
    }
    // The offer's swapedid is what its owner wants, and so what this player gives away. What he
    // gets in return is not added here: it arrives through the storage, which is why that list is
    // downloaded below.
    const uint32_t treasureID = reply["swapedid"].toUnsigned();
    if (handOver(treasureID)) {
        Storage::singleton()->Request2DownloadGoodsListFromStorage(Storage::treasures);
        Request2DownLoadLeftWaitSwapTreasures();
        Request2DownLoadWaitSwapTreasures(treasureID);
        FloatMessage::showContent(BWLocalizedString("STRING_21100"));
        GameRecord::singleton()->saveTreasuresOnly(myRole());
    }
    // Looked up among all treasures and not in the player's list, because handOver may just have
    // taken his last copy. The name is needed for the message.
    const Treasure* treasure = TreasureMgr::singleton()->getTreasureWithID(treasureID);
    if (!treasure) return;
    TrackMgr::singleton()->addTrackAction(_TrackSwapSucceed);
    PackSend::singleton()->sendSystemMessage(
        _PlatformFacebook, reply["roleid"].toInt64(),
        StringWithFormat(BWLocalizedString("STRING_21095"), treasure->getName()));
}

void TreasureSwapMgr::onWithdrawn(const Value& reply) {
    // Another captain may have been faster. Either way it hangs there no more, and the storage has something new.
    const bool isSwapped = reply["result"].toInt() == -1;
    if (isSwapped) engine::log("failed to cancel the swap treasure");
    Request2DownLoadMyTresureSwapList();
    // Whether his own treasure comes back or the one he wanted, it arrives this way; the numbers
    // he owns are not touched here.
    Storage::singleton()->Request2DownloadGoodsListFromStorage(Storage::treasures);
    FloatMessage::showContent(BWLocalizedString(isSwapped ? "SWAP_TAKEN" : "STRING_21101"));
}

void TreasureSwapMgr::onTreasures(const Value& reply) {
    leftList.clear();
    for (const Value& row : listedEntries(reply, "leftlist")) {
        const uint32_t treasureID = row["treasureid"].toUnsigned();
        // Several rows for one treasure give one entry, and the order of the server stays: 5, 3, 5
        // becomes 5, 3. Indexes of the left list refer to this order.
        if (!std::ranges::count(leftList, treasureID)) leftList.push_back(treasureID);
    }
    notices().NoticDownLoadSwapTreasureLeftList();
}

void TreasureSwapMgr::onMyOffers(const Value& reply) {
    myOffers.clear();
    // Refilling may move the offers in memory, so pointers from myOffer or rightList must not be
    // kept across an answer.
    for (const Value& row : listedEntries(reply, "treasureslist")) myOffers.push_back(readOffer(row));
    notices().NoticDownLoadMySwapTreasureList();
}
