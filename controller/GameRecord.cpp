/*
 * Saves, loads and patches the player's game as a JSON text with a digest file beside it, and
 * keeps a list of gold, awards and treasures that came from outside the game. All reading passes
 * through readText(), which checks the digest, and all writing through write(). A remembered thing
 * goes into `remembered` and its name into `settled`; the list is stored beside the game until an
 * upload that had the thing is answered and a save has followed. Loading compares the two, so that
 * nothing is given twice.
 */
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
#include "platform/engine/Files.h"
#include "platform/engine/Random.h"

using engine::Files, engine::Value;

namespace {

// What others have settled with him, and the server's copy doesn't have yet.
constexpr std::string_view besideGame = "Settled";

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

// Only the beginning of the stored file counts, so anything after the digest is ignored; a file
// that can't be read holds nothing.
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
    // The old name is tried only if the role has no file, not if that file was changed. Assigning
    // `file` makes the check below use the digest that belongs to the record found.
    if (!found) found = Files::readPath((file = oldFile()).record);
    if (!found) return recordAnswers::noRecord;
    text = std::move(*found);
    return isUnchanged(text, file) ? recordAnswers::done : recordAnswers::changed;
}

void bringTreasure(uint32_t id, int64_t change) {
    TreasureMgr* treasures = TreasureMgr::singleton();
    if (change > 0) treasures->addTreasureWithID(id, change);
    else treasures->delTreasureWithID(id, -change);
}

std::set<uint32_t> namesFrom(const Value& list) {
    std::set<uint32_t> names;
    for (const Value& name : list.list()) names.insert(name.toUnsigned());
    return names;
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
        // The digest is made from the very text that is written. `written` keeps the result of the
        // last try, for isWritten().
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
    // Counts before the record is built, so that the file carries the new number: 8 after 7,
    // unless the record is outdated.
    increaseSaveCount();
    // Every load begins in his city.
    if (player().getInCityID() == 0) return recordAnswers::refused;
    JsonText record{
        {"RoleID", std::to_string(roleID)},
        {"Gold", GameModel::singleton()->getGold()},
        {"SaveCount", getSaveCount()},
    };
    writeSections(record, RecordForm::File);
    record.add(besideGame, rememberedText());
    const int32_t result = write(roleID, record.text());
    // Things are dropped only when the new file is written; after a failure the list stays whole.
    if (result == recordAnswers::done) forgetUploaded();
    return result;
}

int32_t GameRecord::loadAllGameRecord(int64_t roleID) {
    JsonObject file;
    if (const int32_t result = read(roleID, file); result != recordAnswers::done) return result;
    // From here on the current game is gone; a file that can't be read has returned before this.
    recordDesk().resetProgressForDownloadSave();
    const Value& record = file.parsedDict;
    // The old file name says nothing of the role, so it may hold another captain's game.
    if (record["RoleID"].toInt64() != roleID) return recordAnswers::noRecord;

    GameModel* model = GameModel::singleton();
    player().setRoleID(roleID);
    model->setGold(record["Gold"].toInt());
    countOnFrom(record["SaveCount"].toInt());
    if (!readSections(record)) return recordAnswers::refused;
    // For the same role the list in memory may be newer than the one in the file, so the file's is
    // taken only for another role.
    if (remembered.roleID != roleID) takeUp(roleID, record);
    // Comes after the sections: they bring the names that this record already has, and would
    // overwrite gold that was added earlier.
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
    // The names in the file tell which changes its treasures already include; just the others are
    // applied on top, and gold and awards are not touched.
    const std::set<uint32_t> there = namesFrom(file.parsedDict["PlayerInfo"]["Settled"]);
    for (const Settled& thing : rememberedOfPlayer().things)
        if (!there.contains(thing.name)) bringTreasure(thing.treasure, thing.change);
}

int32_t GameRecord::saveQuietly(int64_t roleID) {
    return recordDesk().canSaveRecord() ? saveAllGameRecord(roleID) : recordAnswers::refused;
}

void GameRecord::saveChallengesOnly(int64_t roleID) {
    increaseSaveCount();
    JsonObject record, levels;
    // Starts from the file, not from memory, so that all but the challenges and the count stays as
    // last saved.
    if (read(roleID, record) != recordAnswers::done || levels.parseJson(challengeSection().text()) != 0) return;
    record.addDictObject("Challenge", &levels);
    record.addDictInterger("SaveCount", getSaveCount());
    write(roleID, record.generateJsonString());
}

// --- What others have settled ---

void GameRecord::remember(Settled thing) {
    thing.name = engine::random32();
    rememberedOfPlayer().things.push_back(thing);
    // Set after rememberedOfPlayer(), which may put a fresh list in place and clear this flag. The
    // name goes into `settled` because the running game has the thing already.
    remembered.isDue = true;
    settled.insert(thing.name);
    // Otherwise saveRemembered() writes the whole game; while that isn't allowed, just the list in
    // the file is replaced.
    if (!recordDesk().canSaveRecord()) writeRemembered();
}

GameRecord::Remembered& GameRecord::rememberedOfPlayer() {
    const int64_t roleID = player().getRoleID();
    if (remembered.roleID == roleID) return remembered;
    // Nothing stands in what can't be read.
    JsonObject file;
    read(roleID, file);
    takeUp(roleID, file.parsedDict);
    return remembered;
}

void GameRecord::takeUp(int64_t roleID, const Value& record) {
    // Entries from the file start with upload 0, so they count as not uploaded until a new upload
    // has taken them along.
    remembered = {.roleID = roleID};
    for (const Value& entry : record[besideGame].list())
        remembered.things.push_back({.name = entry["Name"].toUnsigned(),
                                     .gold = entry["Gold"].toInt(),
                                     .award = AwardCommands::awardFromDict(entry["Award"]),
                                     .treasure = entry["Treasure"].toUnsigned(),
                                     .change = entry["Change"].toInt()});
}

JsonText GameRecord::rememberedText() {
    std::vector<JsonText> things;
    for (const Settled& thing : rememberedOfPlayer().things) {
        if (isUploaded(thing)) continue;
        things.push_back({{"Name", thing.name},
                          {"Gold", thing.gold},
                          {"Award", AwardCommands::awardToText(thing.award)},
                          {"Treasure", thing.treasure},
                          {"Change", thing.change}});
    }
    return things;
}

void GameRecord::writeRemembered() {
    JsonObject record, his;
    if (read(remembered.roleID, record) != recordAnswers::done) return;
    his.parseJson(rememberedText().text());
    record.addDictObject(besideGame, &his);
    write(remembered.roleID, record.generateJsonString());
}

bool GameRecord::hasToUpload() {
    return std::ranges::any_of(rememberedOfPlayer().things,
                               [this](const Settled& thing) { return !isUploaded(thing); });
}

void GameRecord::onUpload() {
    ++uploads;
    for (Settled& thing : remembered.things) {
        // Keeps the first number: if one thing goes with upload 1 and another joins for upload 2,
        // the first answer settles the one, and the other waits for the second.
        if (thing.upload == 0) thing.upload = uploads;
    }
}

// Where an answer was lost, the later ones say less than they could, and never too much.
void GameRecord::onUploaded() { answers = std::min(answers + 1, uploads); }

void GameRecord::forgetUploaded() {
    remembered.isDue = false;
    std::erase_if(remembered.things, [this](const Settled& thing) {
        if (!isUploaded(thing)) return false;
        settled.erase(thing.name);
        return true;
    });
}

JsonText GameRecord::settledText() const { return std::vector<JsonText>(settled.begin(), settled.end()); }
void GameRecord::readSettled(const Value& names) { settled = namesFrom(names); }

void GameRecord::saveRemembered() {
    // While saving isn't allowed the flag stays, so the next call tries again.
    if (!remembered.isDue || !recordDesk().canSaveRecord()) return;
    remembered.isDue = false;
    saveAllGameRecord(player().getRoleID());
}

void GameRecord::bringRemembered() {
    CVipManager* vip = CVipManager::singleton();
    for (const Settled& thing : rememberedOfPlayer().things) {
        // insert() fails for a name that the game already has, so a thing is given once; a new one
        // makes the game due for saving.
        if (!settled.insert(thing.name).second) continue;
        remembered.isDue = true;
        GameModel::singleton()->ChangeGold(_Add, uint32_t(thing.gold));
        // At the start of the game VIP isn't open yet.
        vip->setGoldTotal(vip->getTotalGold() + thing.gold);
        awardDesk().gainAward(thing.award);
        bringTreasure(thing.treasure, thing.change);
    }
}
