/*
 * Counts what the rows of offers hold and reports those with more than their screens can show, or
 * with a kind they do not take. Awards are read from packed rows, already split into type, id and
 * number. Some limits hold for a single row, others for all rows of one box, for a whole table, or
 * for the rows that cover a level. The checks change nothing and do not build on each other, so
 * their order only sets the order of the reports.
 */
#include "content/tables/packer/OfferLimits.h"

#include <algorithm>
#include <map>
#include <string>

#include "battle/Challenge.h"

namespace {

// Coins, gold and reputation are mere amounts; an award of any other type counts as a thing.
bool isThing(const engine::Value& award) {
    const std::string& type = award["type"].text();
    return type != "coin" && type != "gold" && type != "rep";
}

int countThings(const engine::Value& awards) { return int(std::ranges::count_if(awards.list(), isThing)); }

// In one row: so many, and so many things among them.
constexpr struct {
    // A Recharge row, for example, may hold four awards, but then at least two of them must be
    // coins, gold or reputation.
    const char *table, *column;
    int awards, things;
} rowLimits[] = {{"LoginAward", "Award", 3, 3}, {"Recharge", "Award", 4, 2}, {"Barter", "For", 4, 4}};

// A box shows its coins or its reputation, its medals or its quartz, and two plans.
void checkAwardBoxes(const GameTables& tables) {
    constexpr int quartz = 5004, medal = 5101, lastPlans = 1999, mostPlans = 2;
    // Counted by box and not by row, since several rows can fill the same box.
    std::map<std::string, int> plans;
    for (const Row& row : tables.rows("AwardBox")) {
        const engine::Value packed = tables.packedRow("AwardBox", row);
        for (const engine::Value& award : packed["Award"].list()) {
            if (!isThing(award)) continue;
            const int id = award["id"].toInt();
            // Quartz and medals pass in any number and take none of the room for plans.
            if (id == quartz || id == medal) continue;
            // A plan is a prop with an ID up to 1999, given once. What fails this test is reported
            // and not counted as a plan; the third plan of a box is reported at its own row.
            if (award["type"].text() != "prop" || id > lastPlans || award["number"].toInt() != 1)
                Faults::report(row.place,
                               "an award box holds coins, reputation, quartz, medals and single plans only");
            else if (++plans[row.text("Box")] > mostPlans)
                Faults::report(row.place, "an award box has room for " + std::to_string(mostPlans) + " plans");
        }
    }
}

void checkTreasureBox(const GameTables& tables) {
    constexpr int mostThings = 5;
    int things = 0;
    for (const Row& row : tables.rows("TreasureBox")) {
        // The sum runs over the whole table. Rows with 3, 2 and 1 things are reported at the
        // third, and the check ends there, so that later rows do not repeat the report.
        things += countThings(tables.packedRow("TreasureBox", row)["Award"]);
        if (things > mostThings)
            return Faults::report(row.place, "the treasure box shows " + std::to_string(mostThings) + " things");
    }
}

// Who wins a level draws from as many things as the wheel has places.
void checkChallengeAwards(const GameTables& tables) {
    for (const Row& row : tables.rows("ChallengeAward")) {
        // Only the first award of a row is looked at.
        const std::string type = tables.packedRow("ChallengeAward", row)["Award"][0]["type"].text();
        if (type != "coin" && type != "gold" && type != "prop" && type != "part")
            Faults::report(row.place, "a challenge gives coins, gold, props and parts only");
    }
    for (const Row& challenge : tables.rows("Challenge")) {
        // Challenge IDs are turned into levels by taking off the ID before the first, so the first
        // challenge has level 1.
        const int level = challenge.whole("ID") - int(ChallengeRow::beforeFirst);
        const auto awards = std::ranges::count_if(tables.rows("ChallengeAward"), [level](const Row& row) {
            return row.whole("LevelFrom") <= level && level <= row.whole("LevelTo");
        });
        // Both ends of a row's range belong to it, and the count must match exactly: too few rows
        // are reported just like too many.
        if (awards != Challenge::numOfAvailAwards())
            Faults::report(challenge.place, "[ChallengeAward] has " + std::to_string(awards) + " rows for level " +
                                                std::to_string(level) + ", the wheel has " +
                                                std::to_string(Challenge::numOfAvailAwards()) + " places");
    }
}

} // namespace

void checkOffers(const GameTables& tables) {
    for (const auto& limit : rowLimits) {
        for (const Row& row : tables.rows(limit.table)) {
            const engine::Value awards = tables.packedRow(limit.table, row)[limit.column];
            if (int(awards.size()) > limit.awards || countThings(awards) > limit.things)
                Faults::report(row.place, "the screen has room for " + std::to_string(limit.awards) + ", with " +
                                              std::to_string(limit.things) + " things among them");
        }
    }
    checkAwardBoxes(tables);
    checkTreasureBox(tables);
    checkChallengeAwards(tables);
}
