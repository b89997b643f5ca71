#pragma once

#include <algorithm>
#include <cstdint>
#include <set>
#include <string_view>
#include <vector>

#include "foundation/Held.h"
#include "foundation/JsonText.h"
#include "model/Award.h"

class JsonObject;

// How saving and loading end.
namespace recordAnswers {
enum : int32_t {
    done = 0,
    noJson = -1,
    noRecord = 1,    // of this role
    refused = -2,    // to save: not now, or he is in no city's books; to load: it says nothing about the player
    changed = -3,    // by somebody else
    notWritten = -4, // the file can't be
};
}

// Keeps the player's whole game in a file of his role, with a digest beside it that only the game can make. Each save
// counts; by that number the login knows whether the server has a newer game.
class GameRecord {
public:
    static GameRecord* singleton();

    // --- The whole game: each answers with one of `recordAnswers` ---
    int32_t saveAllGameRecord(int64_t roleID);
    // What was there before is gone, unless there was nothing to read.
    int32_t loadAllGameRecord(int64_t roleID);
    int32_t loadSaveCountOnly(int64_t roleID);
    // What the record doesn't say stays.
    void loadTreasuresOnly(int64_t roleID);
    // Whether there is one, and only the game has written it.
    bool checkGameRecord(int64_t roleID) const;

    // --- One thing has changed that must not be lost. Each writes the whole game, for whoever sells his cargo and is
    // killed must not have both, the coins and the cargo ---
    int32_t saveQuietly(int64_t roleID);
    int32_t saveGoldOnly(int64_t roleID) { return saveQuietly(roleID); }
    int32_t savePackageOnly(int64_t roleID) { return saveQuietly(roleID); }
    int32_t saveTreasuresOnly(int64_t roleID) { return saveQuietly(roleID); }
    int32_t saveFightTimesOnly(int64_t roleID) { return saveQuietly(roleID); }
    // In a challenge the game is another one: only the challenges of the saved game are replaced.
    void saveChallengesOnly(int64_t roleID);

    // --- What others have settled with him for good: gold that he has bought, an award that the server has handed out,
    // a treasure from the storage or for the swap market. Until the server's copy has it, it stands beside the saved
    // game, and a game that is loaded without it gets it ---
    void rememberGold(int32_t bought) { remember({.gold = bought}); }
    void rememberAward(const _GameAward& award) { remember({.award = award}); }
    void rememberTreasure(uint32_t id, int64_t change) { remember({.treasure = id, .change = change}); }
    // Every frame: saves it as soon as that is allowed.
    void saveRemembered();
    // Into the game that has just been loaded.
    void bringRemembered();
    // Whether the server's copy lacks something of it.
    bool hasToUpload();
    // An upload is on its way.
    void onUpload();
    // The server has taken one: the oldest that has had no answer, for it answers in order.
    void onUploaded();
    // What of it this game has, by its names: a part of each record.
    JsonText settledText() const;
    void readSettled(const engine::Value& names);

    // False while the last save could not be written.
    bool isWritten() const { return written; }

    // --- How often it was saved ---
    int32_t getSaveCount() const { return int32_t(saveCount); }
    // For whoever has just logged in.
    void setSaveCount(int64_t number) { saveCount = number; }
    // Not while the server has a newer game: the next start shall fetch that one.
    void increaseSaveCount();
    // An older game of the same captain goes on: the server has heard of later ones, and would take it for outdated.
    void countOnFrom(int64_t number) { saveCount = std::max<int64_t>(saveCount, number); }

private:
    static int32_t read(int64_t roleID, JsonObject& record);
    int32_t write(int64_t roleID, std::string_view record);

    // One of these things.
    struct Settled {
        // Drawn, for the clock may stand still or go back.
        uint32_t name = 0;
        int64_t gold = 0;
        _GameAward award;
        uint32_t treasure = 0;
        int64_t change = 0;
        // The first upload that had it; 0 for none.
        int64_t upload = 0;
    };
    struct Remembered {
        // Whose it is: another captain may log in before it is saved.
        int64_t roleID = -1;
        std::vector<Settled> things;
        // Tried once each time: a full disk must not be asked in every frame.
        bool isDue = false;
    };

    void remember(Settled thing);
    Remembered& rememberedOfPlayer();
    // What stands beside his saved game. What was remembered for another captain is forgotten.
    void takeUp(int64_t roleID, const engine::Value& record);
    JsonText rememberedText();
    void writeRemembered();
    bool isUploaded(const Settled& thing) const { return thing.upload > 0 && thing.upload <= answers; }
    // The game has just been saved, and the server has this, too: no other game can come without it.
    void forgetUploaded();

    Count saveCount;
    bool written = true;
    int64_t uploads = 0, answers = 0;
    Remembered remembered;
    std::set<uint32_t> settled;
};
