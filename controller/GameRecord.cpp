#include "controller/GameRecord.h"

#include <chrono>
#include <string>
#include <thread>
#include <utility>

#include "controller/AwardCommands.h"
#include "controller/RecordCommands.h"
#include "controller/RecordSections.h"
#include "foundation/Encode.h"
#include "foundation/JsonObject.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/TreasureMgr.h"
#include "online/CVipManager.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Files.h"

using engine::Files, engine::Value;

namespace {

// What others have settled with him while the game could not be saved.
constexpr std::string_view settled = "Settled";

constexpr int32_t attempts = 3;
constexpr std::chrono::milliseconds pauseBetween{5};

struct RecordFile {
    std::string record, digest;

    explicit RecordFile(const std::string& name) {
        record = Files::writablePath() + name + ".sav";
        digest = Files::writablePath() + name + ".key";
    }
};

RecordFile fileOf(int64_t roleID) { return RecordFile("gamesave_" + std::to_string(roleID)); }
// From the time when a device had one player.
RecordFile oldFile() { return RecordFile("gamesave"); }

bool holds(const std::string& path, const std::string& digest) {
    const auto stored = Files::readPath(path);
    return stored && stored->substr(0, digest.size()) == digest;
}

bool isUnchanged(const std::string& text, const RecordFile& file) {
    const std::string digest = Encode::singleton()->encodeData(text);
    if (holds(file.digest, digest)) return true;
    // The game was killed when the new record had taken its place, and its digest had not.
    if (!holds(Files::waiting(file.digest), digest)) return false;
    Files::finishPair(file.digest);
    return true;
}

int32_t readText(int64_t roleID, std::string& text) {
    RecordFile file = fileOf(roleID);
    auto found = Files::readPath(file.record);
    if (!found) found = Files::readPath((file = oldFile()).record);
    if (!found) return recordAnswers::noRecord;
    text = std::move(*found);
    return isUnchanged(text, file) ? recordAnswers::done : recordAnswers::changed;
}

} // namespace

GameRecord* GameRecord::singleton() {
    static GameRecord record;
    return &record;
}

// --- The file ---

int32_t GameRecord::read(int64_t roleID, JsonObject& record) {
    std::string text;
    if (const int32_t result = readText(roleID, text); result != recordAnswers::done) return result;
    return record.parseJson(text) == 0 ? recordAnswers::done : recordAnswers::noJson;
}

bool GameRecord::checkGameRecord(int64_t roleID) const {
    std::string text;
    return readText(roleID, text) == recordAnswers::done;
}

int32_t GameRecord::write(int64_t roleID, std::string_view record) {
    const RecordFile file = fileOf(roleID);
    const std::string digest = Encode::singleton()->encodeData(record);
    for (int32_t attempt = 1; attempt <= attempts; ++attempt) {
        if (attempt > 1) std::this_thread::sleep_for(pauseBetween);
        written = Files::replacePair(file.record, record, file.digest, digest);
        if (written) return recordAnswers::done;
    }
    return recordAnswers::notWritten;
}

void GameRecord::increaseSaveCount() {
    if (!recordDesk().isOutdated()) saveCount += 1;
}

// --- The whole game ---

int32_t GameRecord::saveAllGameRecord(int64_t roleID) {
    increaseSaveCount();
    // Every load begins in his city.
    if (player().getInCityID() == 0) return recordAnswers::refused;
    JsonText record{
        {"RoleID", std::to_string(roleID)},
        {"Gold", GameModel::singleton()->getGold()},
        {"SaveCount", getSaveCount()},
    };
    writeSections(record, RecordForm::File);
    const int32_t result = write(roleID, record.text());
    if (result == recordAnswers::done) forgetRemembered();
    return result;
}

int32_t GameRecord::loadAllGameRecord(int64_t roleID) {
    JsonObject file;
    if (const int32_t result = read(roleID, file); result != recordAnswers::done) return result;
    recordDesk().resetProgressForDownloadSave();
    const Value& record = file.parsedDict;
    if (record["RoleID"].toInt64() != roleID) return recordAnswers::noRecord;

    GameModel* model = GameModel::singleton();
    player().setRoleID(roleID);
    model->setGold(record["Gold"].toInt());
    countOnFrom(record["SaveCount"].toInt());
    if (!readSections(record)) return recordAnswers::refused;
    bringRemembered();
    model->beginOwnGame();
    model->updateStore();
    return recordAnswers::done;
}

int32_t GameRecord::loadSaveCountOnly(int64_t roleID) {
    JsonObject file;
    const int32_t result = read(roleID, file);
    if (result == recordAnswers::done) setSaveCount(file.parsedDict["SaveCount"].toInt());
    return result;
}

void GameRecord::loadTreasuresOnly(int64_t roleID) {
    JsonObject file;
    if (read(roleID, file) != recordAnswers::done || file.parsedDict["RoleID"].toInt64() != roleID) return;
    if (!file.parsedDict.has("Treasure")) return;
    readTreasures(file.parsedDict["Treasure"]);
    bringTreasures();
}

int32_t GameRecord::saveQuietly(int64_t roleID) {
    return recordDesk().canSaveRecord() ? saveAllGameRecord(roleID) : recordAnswers::refused;
}

void GameRecord::saveChallengesOnly(int64_t roleID) {
    increaseSaveCount();
    JsonObject record, levels;
    if (read(roleID, record) != recordAnswers::done || levels.parseJson(challengeSection().text()) != 0) return;
    record.addDictObject("Challenge", &levels);
    record.addDictInterger("SaveCount", getSaveCount());
    write(roleID, record.generateJsonString());
}

// --- What others have settled ---

GameRecord::Remembered& GameRecord::rememberedOfPlayer() {
    const int64_t roleID = player().getRoleID();
    if (remembered.roleID != roleID) remembered = {.roleID = roleID};
    return remembered;
}

void GameRecord::rememberGold(int32_t bought) {
    rememberedOfPlayer().gold += bought;
    keepRemembered();
}

void GameRecord::rememberAward(const _GameAward& award) {
    rememberedOfPlayer().awards.push_back(award);
    keepRemembered();
}

void GameRecord::rememberTreasure(uint32_t id, int64_t change) {
    rememberedOfPlayer().treasures[id] += change;
    keepRemembered();
}

void GameRecord::keepRemembered() {
    remembered.isDue = true;
    remembered.time = settledTime = engine::Clock::seconds();
    JsonObject record, his;
    if (recordDesk().canSaveRecord() || read(remembered.roleID, record) != recordAnswers::done) return;
    std::vector<JsonText> awards, treasures;
    for (const _GameAward& award : remembered.awards) awards.push_back(AwardCommands::awardToText(award));
    for (const auto& [id, change] : remembered.treasures) treasures.push_back({{"ID", id}, {"Count", change}});
    his.parseJson(
        JsonText{{"Time", remembered.time}, {"Gold", remembered.gold}, {"Award", awards}, {"Treasure", treasures}}
            .text());
    record.addDictObject(settled, &his);
    write(remembered.roleID, record.generateJsonString());
}

// The game was ended before it could save them.
void GameRecord::recallRemembered() {
    JsonObject record;
    if (read(remembered.roleID, record) != recordAnswers::done) return;
    const Value& his = record.parsedDict[settled];
    if (his["Time"].toInt64() == settledTime) return;
    remembered.time = his["Time"].toInt64();
    remembered.gold = his["Gold"].toInt();
    for (const Value& award : his["Award"].list()) remembered.awards.push_back(AwardCommands::awardFromDict(award));
    for (const Value& entry : his["Treasure"].list())
        remembered.treasures[entry["ID"].toUnsigned()] = entry["Count"].toInt();
}

void GameRecord::saveRemembered() {
    if (!remembered.isDue || !recordDesk().canSaveRecord()) return;
    remembered.isDue = false;
    saveAllGameRecord(player().getRoleID());
}

void GameRecord::bringRemembered() {
    Remembered& his = rememberedOfPlayer();
    if (his.isNothing()) recallRemembered();
    GameModel::singleton()->ChangeGold(_Add, uint32_t(heldInt32(his.gold)));
    // At the start of the game VIP isn't open yet.
    CVipManager* vip = CVipManager::singleton();
    vip->setGoldTotal(vip->getTotalGold() + his.gold);
    for (const _GameAward& award : his.awards) awardDesk().gainAward(award);
    bringTreasures();
    his.isDue = !his.isNothing();
    if (his.isDue) settledTime = his.time;
}

void GameRecord::bringTreasures() {
    TreasureMgr* treasures = TreasureMgr::singleton();
    for (const auto& [id, change] : rememberedOfPlayer().treasures) {
        if (change > 0) treasures->addTreasureWithID(id, change);
        else treasures->delTreasureWithID(id, -change);
    }
}
