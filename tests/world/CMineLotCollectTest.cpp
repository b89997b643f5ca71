/*
 * Reads island places from the lines of a file: a damaged line spoils only its own island, and an
 * index outside 0 to 99 gets zeros.
 */
#include "world/CMineLotCollect.h"

#include <gtest/gtest.h>

#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

// A short or damaged file leaves the islands whose lines are gone in one corner.
TEST(CMineLotCollect, ReadsAnIslandFromEachLine) {
    const TemporaryFolder package;
    engine::Files::setPackagePath(package.path);
    package.write("assets/Mapdat/gui-mine-pos.dat", "120 30\n120 81\n7 x\nx\n5 90");
    const CMineLotCollect lots;
    const struct {
        int32_t index, x, y, picture;
    } cases[] = {
        {0, 120, 80, 1}, {1, 120, 81, 1}, {2, 0, 80, 1},  {3, 0, 80, 1}, {4, 5, 90, 3},
        {5, 0, 80, 2},   {99, 0, 80, 3},  {100, 0, 0, 0}, {-1, 0, 0, 0}, {11, 0, 80, 2},
    };
    for (const auto& c : cases) {
        const CMineLotCollect::Lot lot = lots.getpostion(c.index);
        EXPECT_EQ(lot.x, c.x) << c.index;
        EXPECT_EQ(lot.y, c.y) << c.index;
        EXPECT_EQ(lot.picture, c.picture) << c.index;
    }
}
