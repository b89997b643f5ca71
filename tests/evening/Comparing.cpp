/*
 * Leaves both captains' records with the server and fetches a friend's fleet for each. The steps
 * that change or save a record also store the text of possessions() on the device, where findGame
 * looks for it when Ann comes back.
 */
#include "controller/RecordCommands.h"
#include "foundation/JavaCalls.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/ShipBase.h"
#include "model/TreasureMgr.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "tests/evening/Deed.h"

using engine::Value;

namespace {

std::string upload() {
    const Value result = hearAfter([] { recordDesk().uploadAllRecord(false); });
    // 0 means that the record was taken; any other number fails the step.
    expect(result.toInt() == 0, "it is refused");
    storeStringToXMLJNI("possessions", possessions());
    return possessions();
}

// The server only hears how much gold is left.
std::string spend() {
    GameModel::singleton()->ConsumeGold(11, "candles");
    recordDesk().sendGoldOnly();
    // Stored anew because 11 gold are gone since upload. With the old text, the later comparison
    // would fail.
    storeStringToXMLJNI("possessions", possessions());
    return "";
}

std::string askForRecord() {
    for (const int32_t beforeUploadOrDownload : {1, 2}) {
        // Each question waits for its own reply before the next goes out, and both must report 0.
        const Value reply =
            hearAfter([&] { PackSend::singleton()->sendCheckHaveRecordMessage(beforeUploadOrDownload); });
        expect(reply["result"].toInt() == 0, "there is none");
    }
    return "";
}

std::string meetFleet() {
    SocialInfo* social = SocialInfo::singleton();
    PackSend::singleton()->sendRandFrends();
    const std::string& id = social->getFriends().front().platformID;
    // The lookup gives null until the fleet has come, and the answer below reads its first ship.
    waitUntil([&] { return social->GetVisitFriendFromArray(id); });
    return social->getFriends().front().name + "'s flagship is a " +
           ShipBase::GetShipBase(social->GetVisitFriendFromArray(id)->ships[0].id)->getName();
}

constexpr Deed deeds[] = {
    {Ann, "leaves her record with the server", upload},
    {Bob, "leaves his record with the server", upload},
    {Bob, "makes sure that it is there", askForRecord},
    {Ann, "gets her friend's fleet for the sea", meetFleet},
    {Bob, "gets his friend's fleet for the sea", meetFleet},
    {Ann, "spends 11 gold on candles", spend},
};

} // namespace

constinit const std::span<const Deed> comparing = deeds;
