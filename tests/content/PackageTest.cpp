/*
 * Compares the package that the build made with the game's tables: pictures, sheets, fonts,
 * treasure maps and one table of prices. SetUp gathers the names of the files and of the frames on
 * the sheets, and the tests look up in them what the tables and lists ask for. What can't be read
 * becomes an empty value or text, over which a loop would pass without checking anything; several
 * tests therefore first demand that there are rows.
 */
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <set>

#include <gtest/gtest.h>

#include "foundation/CSlkReader.h"
#include "platform/engine/Files.h"
#include "platform/engine/PropertyList.h"
#include "platform/engine/Texture.h"
#include "platform/engine/Utf8.h"
#include "tests/Built.h"

using namespace engine;

namespace {

// The app package as the build made it.
class Package : public testing::Test {
protected:
    void SetUp() override {
        Files::setPackagePath(built("pack/package"));
        const std::string tables = Files::readPath(built("pack/data/gamedata/GameData.plist")).value_or("");
        data = PropertyList::parse(tables).value_or(Value());
        for (const auto& file : std::filesystem::directory_iterator(built("pack/package"))) {
            const std::string name = file.path().filename();
            files.insert(name);
            if (!name.ends_with(".plist")) continue;
            // The bare name is enough because the package path was set at the beginning.
            lists[name] = PropertyList::read(name).value_or(Value());
            for (const auto& [frame, place] : lists[name]["frames"].dict()) frames.insert(frame);
        }
    }
    // The path is shared by the whole program and would outlast this test.
    void TearDown() override { Files::setPackagePath(""); }

    std::set<std::string> files, frames;
    std::map<std::string, Value> lists;
    // The game's tables.
    Value data;
};

uint32_t pixelAt(const Picture& picture, int x, int y) {
    uint32_t pixel = 0;
    // A pixel has four bytes, and rows follow each other without a gap: in a picture 384 wide, x 2
    // and y 1 begin at byte (384 + 2) * 4 = 1544. The number is good for comparing, but the order
    // of its bytes depends on the machine.
    std::copy_n(&picture.pixels[size_t(y * picture.width + x) * 4], 4, reinterpret_cast<uint8_t*>(&pixel));
    return pixel;
}

} // namespace

TEST_F(Package, HasWhatItsListsName) {
    for (const auto& [name, list] : lists) {
        // With a capital letter these are the frames of an animation, one list for each direction.
        // The small "frames" read in SetUp are the places on a sheet, and the first must be found
        // among the second.
        for (const Value& direction : list["Frames"].list()) {
            for (const Value& frame : direction.list())
                EXPECT_TRUE(frames.contains(frame.text())) << name << " plays " << frame.text();
        }
        for (const char* key : {"texture", "textureFileName"}) {
            // A list may do without either key, but a picture that it names has to be there.
            EXPECT_TRUE(!list.has(key) || files.contains(list[key].text()))
                << name << " shows " << list[key].text();
        }
        for (const Value& sheet : list["SpriteFrameFiles"].list())
            EXPECT_TRUE(files.contains(sheet.text())) << name << " loads " << sheet.text();
    }
}

// Rows that were added to a table without their picture would be empty places in bags, lists and letters.
TEST_F(Package, HasAPictureOfEachThing) {
    const auto expectPictures = [&](const Value& table, const std::string& kind, const char* number) {
        EXPECT_FALSE(table.list().empty()) << kind;
        for (const Value& row : table.list()) {
            const std::string name = kind + "-icon-" + row[number].text() + ".png";
            EXPECT_TRUE(files.contains(name)) << name;
        }
    };
    expectPictures(data["Product"], "goods", "ID");
    expectPictures(data["Treasure"], "treasure", "ID");
    expectPictures(data["AdjutantSkills"], "skill", "ID");
    expectPictures(data["Challenge"], "challenge", "ID");
    // Properties are split into several tables, and their pictures go by IconID instead of ID, so
    // rows may share one.
    for (const auto& [name, table] : data["Property"].dict()) expectPictures(table, "property", "IconID");
}

// A sea, a port or a ship that came later would be a hole in the picture.
TEST_F(Package, HasAPictureOfEachPlaceAndShip) {
    const auto expectPicture = [&](const std::string& name) {
        // A picture may be a file of its own or a frame on a sheet; either will do.
        EXPECT_TRUE(files.contains(name) || frames.contains(name)) << name;
    };
    ASSERT_FALSE(data["City"].list().empty() || data["Ship"].list().empty());
    for (const Value& city : data["City"].list()) {
        expectPicture(city["SpriteName"].text());
        expectPicture("city-bg-" + city["BackgroundID"].text() + "-1.jpg");
    }
    for (const Value& ship : data["Ship"].list()) expectPicture("ship-" + ship["ImageID"].text() + ".png");
    for (int sea = 1; sea <= 9; ++sea) {
        const std::string number = std::to_string(sea);
        const Value& map = lists["map-" + number + ".plist"];
        expectPicture("area-map-" + number + ".jpg");
        for (const Value& thing : map["Trees"]["Sprites"].list()) expectPicture(thing["Name"].text());
        const bool isOfMines = sea == 3; // all of it lies on one ground
        // Rows and columns count from 1, so sea 1 has in row 2 and column 3 the tiles 1-2-3.jpg
        // and 1-2-3-a.jpg. For sea 3 the limit becomes 0 and no tile is asked for.
        for (int row = 1; row <= (isOfMines ? 0 : map["Rows"].toInt()); ++row) {
            for (int column = 1; column <= map["Cols"].toInt(); ++column) {
                const std::string tile = number + "-" + std::to_string(row) + "-" + std::to_string(column);
                expectPicture(tile + ".jpg");
                expectPicture(tile + "-a.jpg");
            }
        }
    }
}

// A view of a port is a row of numbers. A captain who can't read a board doesn't find the house.
TEST_F(Package, HangsNoBoardOfAPortOverAnother) {
    ASSERT_FALSE(data["City"].list().empty());
    constexpr int wide = 150, high = 44;
    const std::vector<std::string> houses{"Trade", "Shipyard", "Pub", "Government"};
    for (const Value& city : data["City"].list()) {
        for (size_t i = 0; i < houses.size(); ++i) {
            const int x = city[houses[i] + "X"].toInt(), y = city[houses[i] + "Y"].toInt();
            // The left edge counts for x, so with a width of 150 it may lie between 80 and 810.
            EXPECT_TRUE(x >= 80 && x + wide <= 960 && y >= 160 && y <= 420) << city["ID"].text() << houses[i];
            // Comparing with the earlier houses alone meets each pair once, six pairs for four
            // houses.
            for (size_t k = 0; k < i; ++k) {
                const int aside = std::abs(x - city[houses[k] + "X"].toInt());
                const int above = std::abs(y - city[houses[k] + "Y"].toInt());
                // Enough distance in one direction will do: 100 aside and 50 above is fine, while
                // 100 aside and 40 above would cover a part of the other board.
                EXPECT_TRUE(aside >= wide || above >= high)
                    << "view " << city["BackgroundID"].text() << ": " << houses[i] << " and " << houses[k];
            }
        }
    }
}

// The cross on its chart, whose shares count from the upper left, stands near the treasure.
TEST_F(Package, ItsTreasureMapsTellTheTruth) {
    const Value& maps = data["Property"]["TreasureMap"];
    ASSERT_GT(maps.size(), 0);
    for (const Value& map : maps.list()) {
        const Value& sea = lists["map-" + map["MapID"].text() + ".plist"];
        // A tile measures 1024 each way, so a sea of 4 columns is 4096 wide.
        const float width = 1024 * sea["Cols"].toFloat(), height = 1024 * sea["Rows"].toFloat();
        // SearchY runs downwards and PositionY upwards, hence the 1 minus. On a sea 2048 high, a
        // SearchY of 0.25 lies at 1536.
        const Point cross{map["SearchX"].toFloat() * width, (1 - map["SearchY"].toFloat()) * height};
        const Point treasure{map["PositionX"].toFloat(), map["PositionY"].toFloat()};
        EXPECT_LT((cross - treasure).length(), 128) << map["ID"].text();
    }
}

// What the game enlarges has more pixels than its size says; the game must not show it larger for that.
TEST_F(Package, CarriesTheDensityOfItsPictures) {
    const auto ship = Picture::load("ship-1.png");
    ASSERT_TRUE(ship);
    EXPECT_EQ(ship->width, 384);
    // 384 pixels shown as 256 make a density of 1.5.
    EXPECT_EQ(make<Texture>(*ship)->contentInPixels(), (Size{256, 256}));
}

// A scaled picture reads a little beyond its edge.
TEST_F(Package, RepeatsTheEdgesOfPicturesOnSheets) {
    for (const auto& [name, list] : lists) {
        if (!list.has("frames")) continue;
        const auto sheet = Picture::load(list["texture"].text());
        ASSERT_TRUE(sheet) << name;
        for (const auto& [frame, place] : list["frames"].dict()) {
            // Places on a sheet become pixels through its density. The hundredth taken off keeps a
            // tiny error of the float from lifting a whole number to the next one: 15.00001 still
            // gives 15 when rounded up. For a width of 64 it gives 63, the distance from the first
            // pixel to the last.
            const auto pixels = [&](const char* key) { return place[key].toFloat() * sheet->density - 0.01f; };
            const int left = int(std::ceil(pixels("x"))), top = int(std::ceil(pixels("y")));
            const int right = left + int(pixels("width")), bottom = top + int(pixels("height"));
            // Stops before the loops below, which read one pixel beyond each edge and need it to
            // lie within the sheet.
            ASSERT_TRUE(left > 0 && top > 0 && right < sheet->width - 1 && bottom < sheet->height - 1) << frame;
            // One flag for the whole frame gives one message instead of one for each pixel.
            bool repeated = true;
            for (int x = left; x <= right; x++) {
                repeated &= pixelAt(*sheet, x, top) == pixelAt(*sheet, x, top - 1) &&
                            pixelAt(*sheet, x, bottom) == pixelAt(*sheet, x, bottom + 1);
            }
            for (int y = top; y <= bottom; y++) {
                repeated &= pixelAt(*sheet, left, y) == pixelAt(*sheet, left - 1, y) &&
                            pixelAt(*sheet, right, y) == pixelAt(*sheet, right + 1, y);
            }
            EXPECT_TRUE(repeated) << name << ": " << frame;
        }
    }
}

// A character that a font lacks would silently be missing on the screen.
TEST_F(Package, FontsHaveEveryCharacterOfTheTexts) {
    const std::string texts = Files::readPath(built("pack/data/other/Localizable.strings")).value_or("");
    // takeCharacter shortens the rest, which moves the loop on. The whole file is read, keys and
    // quotes included; line breaks and other characters below the space are left out, as a font
    // draws nothing for them.
    std::set<char32_t> characters;
    for (std::string_view rest = texts; !rest.empty();)
        if (const char32_t character = takeCharacter(rest); character >= ' ') characters.insert(character);
    // A file that couldn't be read would leave the set empty, and then any font would pass.
    ASSERT_GT(characters.size(), 60u);
    for (const std::string& name : files) {
        if (!name.ends_with(".fnt")) continue;
        const std::string font = Files::read(name).value_or("");
        for (const char32_t character : characters) {
            // The space at the end belongs to the search: without it, 6 would be found in the
            // entry of 65.
            EXPECT_NE(font.find("char id=" + std::to_string(uint32_t(character)) + " "), font.npos)
                << name << " lacks character " << uint32_t(character);
        }
    }
}

// A row that lacks a cell would drop out, and all prices below it move up.
TEST(Conveyance, HasAPriceFromEverySeaToEveryOther) {
    CSlkReader table;
    ASSERT_TRUE(table.ReadFromFile(built("pack/data/slk/map_convey_money.slk")));
    int32_t prices[8][8];
    for (int from = 0; from < 8; ++from) {
        ASSERT_EQ(table.GotoNextLine(uint32_t(from + 2)), 0);
        for (int to = 0; to < 8; ++to)
            ASSERT_TRUE(table.GetIntField(to + 1, prices[from][to])) << from << ", " << to;
    }
    // A second pass, because a price is compared with the one of the way back, and that may stand
    // in a later row.
    for (int from = 0; from < 8; ++from) {
        for (int to = 0; to < 8; ++to) {
            EXPECT_EQ(prices[from][to], prices[to][from]) << from << ", " << to;
            // Works both ways: staying in a sea costs nothing, and a 0 between two different seas
            // is an error.
            EXPECT_EQ(prices[from][to] == 0, from == to) << from << ", " << to;
        }
    }
}
