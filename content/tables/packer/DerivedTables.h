#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "content/tables/packer/GameTables.h"

// The game's tables that are not one source table each, but follow from several or look different to the game.
class DerivedTables {
public:
    explicit DerivedTables(const GameTables& tables) : tables(tables) {}

    // Levels that bring a sunk ship back one tier higher find it by Type.
    engine::Value ships() const;
    // One rule strengthens all ships: each level costs a share of the ship's price and adds shares of its own
    // values.
    engine::Value forging() const;
    engine::Value remaking() const;
    // The game knows a level by its ChallengeID.
    engine::Value challenges() const;
    engine::Value treasureMapRates() const;
    engine::Value pirateDrops() const;
    // The server's own captains sail ships like everybody's, as strong as their forging made them.
    engine::Value captainShips() const;

    // A table that is a spreadsheet, its columns in the order given.
    std::string spreadsheet(std::string_view table, const std::vector<std::string>& columns) const;
    // What the collection book has of a table. Whoever meets a ship that has a price enters her, so these have a page.
    std::vector<Row> collected(std::string_view table) const;
    // The same as the game reads it: the pictures' numbers are IDs, but a city shows its view. The officers begin with
    // old Barnaby, whom everybody knows.
    std::string collection(std::string_view table) const;

private:
    const GameTables& tables;
};
