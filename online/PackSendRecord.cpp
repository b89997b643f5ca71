/*
 * Builds and sends the messages of group 10, which carry the player's record to the server or ask
 * for it back. The two saving methods first ask the record desk whether saving is allowed, then
 * start a JSON object, let writeSections add the bulk in full or short form, and send it. The full
 * upload also gets the showcase figures. The play time travels apart from the record, read from
 * the stored user defaults.
 */
#include "battle/ChallengeController.h"
#include "controller/GameRecord.h"
#include "controller/RecordCommands.h"
#include "controller/RecordSections.h"
#include "foundation/Global.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/TreasureMgr.h"
#include "online/CAchieve.h"
#include "online/MohoMgr.h"
#include "online/PackSend.h"
#include "online/Send.h"
#include "online/SocialInfo.h"
#include "platform/engine/Log.h"
#include "platform/engine/UserDefaults.h"

// The player's record on the server.

namespace {

// What others see of him, and the leaderboards rank.
void addShowcase(JsonText& record) {
    Player& captain = player();
    int64_t score = 0;
    // The walk ends at the first index without a challenge, so the indices must run without a gap.
    // The sum is kept in 64 bits and passes through heldInt32 only when it is written.
    for (int32_t i = 0; const Challenge* level = ChallengeController::singleton()->getChallengeAtIndex(i); ++i)
        score += level->score;
    // There may be no officer. The three adjutant fields are then sent as 0, an empty name and 0,
    // so the record keeps the same keys.
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();

    record.add("riches", heldInt32(captain.totalCapital()));
    record.add("fleet_power", heldInt32(captain.getFleet().getAttack()));
    record.add("fleet_ship_count", captain.getFleet().numOfShips());
    record.add("challenge_score", heldInt32(score));
    record.add("adjutant_id", officer ? officer->getID() : 0);
    record.add("adjutant_name", officer ? officer->getName() : "");
    record.add("adjutant_score", officer ? officer->evaluate() : 0);
    record.add("treasure_count", TreasureMgr::singleton()->GetMyTreasureCount());
    record.add("prestige", captain.getPrestige());
    record.add("achievement", CAchieve::singleton()->getAchieveAllPoint());
    record.add("honor_id", CAchieve::singleton()->GetCurrentHonor());
    record.add("medal_count", captain.getPackage().countOfPropertyWithID(MohoMgr::key));
}

} // namespace

void PackSend::sendCheckHaveRecordMessage(int32_t kind) {
    // Kind 1 becomes message 3 and kind 2 message 4; any other kind sends nothing.
    if (kind == 1 || kind == 2) send(10, kind + 2, {{"role_id", ownRole()}});
}

void PackSend::downLoadAllRecord() {
    send(10, 7, {{"udid", UDID}, {"AppVersion", BWAppVersion()}, {"deviceid", deviceID}});
}

void PackSend::downLoadAllRecordWithPlat() {
    send(10, 7,
         {
             {"udid", UDID},
             {"AppVersion", BWAppVersion()},
             {"deviceid", deviceID},
             {"platform_type", _PlatformFacebook},
             {"platform_id", SocialInfo::singleton()->getPlatformID()},
         });
}

void PackSend::uploadAllRecord(bool reset) {
    if (!recordDesk().canSaveRecord()) return;
    JsonText record{
        {"Reset", reset ? JsonText(true) : JsonText()},
        {"SaveCount", GameRecord::singleton()->getSaveCount()},
        {"Gold", GameModel::singleton()->getGold()},
        {"RoleID", ownRole()},
        {"udid", UDID},
    };
    writeSections(record, RecordForm::Upload);
    addShowcase(record);
    send(10, 6, record);
}

void PackSend::sendGoldSave() {
    if (!recordDesk().canSaveRecord()) return;
    // The role goes out as ownRoleNumber() here, while the full upload writes ownRole() under
    // another key.
    JsonText message{{"role_id", ownRoleNumber()}, {"gold", GameModel::singleton()->getGold()}};
    writeSections(message, RecordForm::Short);
    send(10, 8, message);
}

void PackSend::sendGamePlayTimeMessage(int64_t seconds) {
    send(10, 5, {{"role_id", ownRole()}, {"play_time", std::to_string(seconds)}});
}

void PackSend::sendGamePlayTimeMessage() {
    const std::string stored = engine::UserDefaults::getString("GameplayTime", "0");
    // "0" is also the default for a missing entry, so a time never stored and a time of zero both
    // send nothing.
    if (stored == "0") return;
    const int32_t seconds = engine::Value(stored).toInt();
    engine::log("sendGamePlayTimeMessage(%d)", seconds);
    sendGamePlayTimeMessage(seconds);
}
