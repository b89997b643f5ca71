/*
 * Brings the server's record into the running game and takes in the replies about uploads. A full
 * download is unpacked, checked and reduced to one result code, and only code 0 lets it replace
 * what the shared player, model and record desk hold. The older form of download sets at most the
 * gold in the running game and merges its sections into a file on disk. Replies that ask whether a
 * record exists go straight on to the listeners.
 */
#include <filesystem>

#include "controller/GameRecord.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/RecordSections.h"
#include "controller/SaveProgress.h"
#include "controller/SavedFields.h"
#include "foundation/Global.h"
#include "foundation/JsonObject.h"
#include "foundation/JsonText.h"
#include "foundation/ShareMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "platform/engine/Files.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/toolkit/FloatMessage.h"

// The player's record on the server.

using engine::Value;

namespace {

// The first two are compared with what the server sends; unreadable is also set here, when the
// server reports success but the record is not whole.
constexpr int32_t notHis = -5, noneThere = -3, unreadable = -1;

// An answer that was damaged on its way says nothing.
void onUploadRecordAll(const Value& answer) {
    if (!answer.has("result")) return;
    recordDesk().onRecordUploaded(answer["result"].toInt());
    // Zero or a negative number leaves the interval as it was.
    if (const int32_t interval = answer["interval"].toInt(); interval > 0)
        recordDesk().setAutoSaveInterval(interval);
    // Uploads stay in the background when the field is absent; only a field that reads as false
    // turns this off.
    recordDesk().setUploadsInBackground(!answer.has("backgraound_upload") || answer["backgraound_upload"].toBool());
}

// Needs a record that onDownLoadRecordAll has found whole, since the old progress is reset before
// anything is read. Role, gold and save count are taken over in either case; only then do a reset
// record and a played one part ways.
void readRecord(const Value& record) {
    GameModel* model = GameModel::singleton();
    recordDesk().resetProgressForDownloadSave();
    player().setRoleID(record["RoleID"].toInt64());
    SaveProgress::singleton()->saveRoleIDtoPilst();
    model->setGold(record["Gold"].toInt());
    GameRecord::singleton()->countOnFrom(record["SaveCount"].toInt());
    PackSend::singleton()->sendRequestGoldRectify();

    recordDesk().setNewGame(record["Reset"].toBool());
    // A record marked Reset brings no sections: progress starts afresh, an empty value takes the
    // place of the settled data, and the end of loading is announced here because the steps below
    // are skipped.
    if (recordDesk().isNewGame()) {
        recordDesk().resetGameProgress();
        GameRecord::singleton()->readSettled({});
        GameRecord::singleton()->bringRemembered();
        return notify(ObserverKind::FinishLoadRecord, &GameListener::eventFinishLoadRecord, true);
    }
    readSections(record);
    // The flag was false up to here. A record without the Reset mark can still count as a new
    // game, which the script manager is asked only after the sections have been read.
    recordDesk().setNewGame(ScriptMgr::singleton()->isStoryUntold());
    GameRecord::singleton()->bringRemembered();
    model->beginOwnGame();
    if (record.has("rectifygold"))
        notify(ObserverKind::RectifyGold, &GameListener::eventRectifyGold, record["rectifygold"]);
    recordDesk().finishLoadRecord();
    model->updateStore();
}

// The game that is there goes only when another can take its place.
void onDownLoadRecordAll(const Value& answer) {
    const Value record = unpackedRecord(answer);
    // A reset record needs no PlayerInfo, a played one does. With result 0, RoleID 7 and neither
    // Reset nor a PlayerInfo dictionary, the result becomes -1, and the current game stays.
    const bool isWhole =
        record["RoleID"].toInt64() > 0 && (record["Reset"].toBool() || record["PlayerInfo"].isDict());
    int32_t result = answer["result"].toInt();
    // Only a reported success is overruled, so the server's own codes, such as -3, survive
    // although no record comes with them.
    if (result == 0 && !isWhole) result = unreadable;
    // Only the launch screen asks for one: this comes late, and he plays already.
    if (playerDesk().getGameState() == 1 && result != notHis) return;
    notify(ObserverKind::UpDownRecord, &GameListener::eventDownloadSaveCompleted, result);
    if (result == 0) return readRecord(record);
    // Having no record is no failure: loading ends with true and the player goes on with the game
    // he has, whereas other codes, such as -1, end it with false.
    if (result == noneThere) {
        FloatMessage::showContent(BWLocalizedString("LOG_NONE"));
        return notify(ObserverKind::FinishLoadRecord, &GameListener::eventFinishLoadRecord, true);
    }
    if (result != notHis)
        return notify(ObserverKind::FinishLoadRecord, &GameListener::eventFinishLoadRecord, false);
    // Only -5 gets this far. It also passes the game state check above, so it stops a game that is
    // already being played.
    ExitMsgBox("Error", BWLocalizedString("STRING_LOGIN_ERROR1"));
    notify(ObserverKind::StopProcess, &GameListener::eventStopProcess);
}

// --- The record as games once kept it. Nobody asks for it any more, but who gets it keeps it as he did then ---

JsonText textOf(const Value& value) {
    // Works down through nested lists and dictionaries by calling itself; whatever is neither is
    // kept as its text.
    if (value.isList()) {
        std::vector<JsonText> entries;
        for (const Value& entry : value.list()) entries.push_back(textOf(entry));
        return entries;
    }
    if (!value.isDict()) return value.text();
    JsonText object = JsonText::written("{}");
    for (const auto& [key, entry] : value.dict()) object.add(key, textOf(entry));
    return object;
}

// An answer for another role, or without a positive role id, changes nothing, neither the gold nor
// the file.
void onDownLoadRecord(const Value& answer) {
    const int64_t roleID = answer["RoleID"].toInt64();
    if (roleID <= 0 || roleID != player().getRoleID()) return;
    if (answer.has("Gold")) GameModel::singleton()->setGold(answer["Gold"].toInt());

    const std::string path = GetFullPath("save1.dat");
    JsonObject old;
    if (engine::Files::readPath(path)) old.loadFromFile(path);
    // A file that is missing or does not hold a dictionary counts as an empty record, so the merge
    // below has something to write into.
    Value record = old.parsedDict.isDict() ? old.parsedDict : Value(Value::Dict());
    for (const char* member :
         {"GameTime", "PlayerInfo", "Adjutant", "BarAdjutant", "PlayerShip", "Fleet", "PlayerPart", "PlayerCargo",
          "PlayerPackage", "City", "TaskLog", "TaskFinished", "Scripts", "FunctionLock", "Boss"}) {
        // Sections the answer lacks keep what the file had: an answer with only City replaces City
        // and leaves Fleet alone.
        if (answer.has(member)) record.set(member, answer[member]);
    }
    // With an error code the call reports failure there instead of throwing, and a directory that
    // exists already is no error.
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    engine::Files::replacePath(path, textOf(record).text());
}

void onUpCheckHaveRecord(const Value& answer) {
    notify(ObserverKind::UpDownRecord, &GameListener::eventRespondUpCheckHaveRecord, answer);
}
void onDownCheckHaveRecord(const Value& answer) {
    notify(ObserverKind::UpDownRecord, &GameListener::eventRespondDownCheckHaveRecord, answer);
}

constexpr MessageHandler replies[] = {
    {10, 2, onDownLoadRecord},  {10, 3, onUpCheckHaveRecord}, {10, 4, onDownCheckHaveRecord},
    {10, 6, onUploadRecordAll}, {10, 7, onDownLoadRecordAll},
};

} // namespace

constinit const MessageTable recordReplies = replies;
