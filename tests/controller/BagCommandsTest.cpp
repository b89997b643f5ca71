/*
 * Sells from the captain's bag through the controller and asks how much more it can hold. The
 * first test fills the bag with one kind at a time, sells from index 0, and compares money,
 * remainder and the screens told. The second fills the bag to its last place and probes both sides
 * of the limit.
 */
#include "tests/controller/DeskTest.h"

namespace {

constexpr uint32_t blueprint = 1001, book = 2001, quartz = 5004, medal = 5101;

struct BagCommandsTest : DeskTest {
    Package& bag = player()->getPackage();
};

TEST_F(BagCommandsTest, SellsStacksByPiecesAndAllElseWhole) {
    // Picks the overload without a count. It can't be -1, which is tried as a count of its own and
    // must sell nothing.
    constexpr int32_t whole = -99;
    const struct {
        uint32_t id;
        int32_t has, sells;
        int64_t earns;
        int32_t left;
    } cases[] = {
        {quartz, 12, 5, 5000, 7}, {quartz, 12, 30, 12'000, 0}, {quartz, 12, whole, 12'000, 0},
        {medal, 2, 1, 1000, 1},   {quartz, 12, 0, 0, 12},      {medal, 2, -1, 0, 2},
        {book, 1, 9, 350, 0},     {book, 1, whole, 350, 0},
    };
    for (const auto& c : cases) {
        player()->setMoney(0);
        player()->addProperty(c.id, false, c.has);
        heard();
        if (c.sells == whole) controller->sellPropertyInPackageAtIndex(0);
        else controller->sellPropertyInPackageAtIndex(0, c.sells);
        EXPECT_EQ(player()->getMoney(), c.earns) << c.id << ": " << c.sells;
        EXPECT_EQ(bag.countOfPropertyWithID(c.id), c.left) << c.id << ": " << c.sells;
        EXPECT_EQ(heard(), c.earns > 0 ? (Log{"player", "bag"}) : Log()) << c.id << ": " << c.sells;
        // Takes out the rest, so that index 0 is the next case's property and the bag ends empty.
        bag.removeWithAlignMaterialProp(c.id, c.left);
    }
    controller->sellPropertyInPackageAtIndex(0);
    EXPECT_EQ(heard(), Log()) << "the bag is empty";
}

TEST_F(BagCommandsTest, KnowsWhatFindsRoom) {
    // One place is left, and a stack of each kind has room for 9.
    player()->addProperty(quartz, false, 90);
    player()->addProperty(medal, false, 90);
    player()->addProperty(book, false, 81);
    // For quartz, 9 pieces top up the stack of 90 and 99 fill the free place: 108 fit, 109 don't.
    // A book takes a whole place, so a second finds none.
    const struct {
        uint32_t id;
        int32_t count;
        bool fits;
    } cases[] = {
        {0, 1, false},       {quartz, 108, true}, {quartz, 109, false}, {medal, 108, true},
        {medal, 109, false}, {book, 1, true},     {book, 2, false},
    };
    for (const auto& c : cases)
        EXPECT_EQ(controller->canHoldPropWithCount(c.id, c.count), c.fits) << c.count << " of " << c.id;
}

} // namespace
