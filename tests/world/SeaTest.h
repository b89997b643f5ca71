/*
 * Gives world tests a package folder with seas made on the spot. draw() turns letters into tile
 * bytes, write() stores them with a plist, and load() also has SceneMap read the result. Tests
 * call write() directly for broken tiles, and draw() to change the files behind a loaded sea.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"
#include "tests/model/GameTest.h"
#include "tests/world/Tiles.h"
#include "world/MyPlayer.h"
#include "world/SceneMap.h"

// A new game, with seas of its own that a test draws in letters.
struct SeaTest : GameTest {
    // Lays 100 mine islands in a 10 by 10 grid, 400 units apart: number 23 lies at 265 + 3 * 400 =
    // 1465 and 285 + 2 * 400 = 1085.
    SeaTest() {
        std::string islands;
        for (int i = 0; i < 100; ++i) {
            islands += std::to_string(265 + 400 * (i % 10)) + ' ' + std::to_string(285 + 400 * (i / 10)) + '\n';
        }
        package.write("assets/Mapdat/gui-mine-pos.dat", islands);
        engine::Files::setPackagePath(package.path);
    }

    // The top row of tiles comes first, and "." is water. Entries are plist dictionaries.
    void draw(uint32_t mapID, const std::vector<std::string>& lines, const std::string& entries = "") const {
        // Four bytes, the lowest first: 512 becomes 0, 2, 0, 0.
        const auto number = [](size_t value) {
            return std::string{char(value), char(value >> 8), char(value >> 16), char(value >> 24)};
        };
        // The width is that of the first line, so there must be one, and the others must be as
        // long.
        std::string tiles = number(lines.front().size()) + number(lines.size());
        // The file starts with the bottom row, as y grows upwards: {"..#", "#.."} is stored as 1 0
        // 0 0 0 1.
        for (auto line = lines.rbegin(); line != lines.rend(); ++line) {
            for (const char sign : *line) tiles += sign == '.' ? '\0' : '\1';
        }
        write(mapID, tiles, entries);
    }
    void write(uint32_t mapID, const std::string& tiles, const std::string& entries = "") const {
        package.write("assets/Mapdat/map-" + std::to_string(mapID) + "-tiles.dat", tiles);
        package.write("map-" + std::to_string(mapID) + ".plist",
                      "<plist><dict><key>Cols</key><string>2</string><key>Rows</key><string>1</string>"
                      "<key>Entries</key><array>" +
                          entries + "</array></dict></plist>");
    }
    // And sails there.
    void load(uint32_t mapID, const std::vector<std::string>& lines, const std::string& entries = "") const {
        draw(mapID, lines, entries);
        // Without this a sea that is already loaded would keep its old tiles.
        sea()->setMapID(mapID);
        sea()->loadByMapID(mapID);
    }
    // So many tiles of open water.
    static std::vector<std::string> openWater(size_t columns, size_t rows) {
        return std::vector<std::string>(rows, std::string(columns, '.'));
    }

    SceneMap* sea() const { return model->getSceneMap(); }
    MyPlayer* ship() const { return model->getMyPlayer(); }

    TemporaryFolder package;
};
