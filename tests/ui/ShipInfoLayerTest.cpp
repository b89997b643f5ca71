/*
 * Opens the card of a ship and checks what it tells and which buttons answer. The fixture loads a
 * map and fills the sea with pirates; each card gets two listeners, one for an attack and one for
 * closing, whose calls the tests count.
 */
#include "ui/sea/ShipInfoLayer.h"

#include <gmock/gmock.h>

#include "controller/SeaCommands.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/ui/GameStage.h"
#include "ui/toolkit/Pages.h"
#include "world/PirateShipMgr.h"
#include "world/SceneMap.h"

namespace {

using testing::HasSubstr;

struct ShipInfoLayerTest : GameStage {
    ShipInfoLayerTest() {
        beginGame();
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
        GameModel::singleton()->getSceneMap()->loadByMapID(1);
        PirateShipMgr::singleton()->updateWithModel(_gameModeSailing);
    }
    engine::Ref<ShipInfoLayer> open(_shipCategory category, int32_t slot) {
        // The card reports to the fixture's two ears, which therefore have to outlive it.
        const auto card = show(engine::make<ShipInfoLayer>(category, slot, attack, closed));
        card->show();
        play(20);
        return card;
    }

    Ear attack, closed;
};

TEST_F(ShipInfoLayerTest, ShowsWhatTheCaptainCarries) {
    EXPECT_THAT(textsOf(*open(_shipOwnFleet, 0)), HasSubstr(BWLocalizedString("STRING_20692")));
    player().addCargo(2001, 10, 1);
    EXPECT_THAT(textsOf(*open(_shipOwnFleet, 0)), HasSubstr("10"));
}

TEST_F(ShipInfoLayerTest, PiratesCanBeAttackedOrLeftAlone) {
    constexpr int32_t slot = 3;
    const auto card = open(_shipPirate, slot);
    EXPECT_THAT(textsOf(*card), HasSubstr(seaDesk().pirateShipAtIndex(slot).name));
    press({480, 112});
    ASSERT_EQ(attack.calls, 1);
    // The sender's tag carries the slot, so the listener knows which pirate is meant.
    EXPECT_EQ(static_cast<engine::Node*>(attack.last)->tag(), slot);
    press({706, 544});
    play(20);
    // Counted after 20 frames, when the card has had time to go.
    EXPECT_EQ(closed.calls, 1);
}

TEST(Pages, TheLastOneHoldsTheRest) {
    // Five things, three to a page: 3 and 2.
    const auto pages = pagesOf(5, 3, {300, 100}, [](size_t) { return engine::make<engine::Node>(); });
    ASSERT_EQ(pages.size(), 2);
    EXPECT_EQ(pages[0]->children().size(), 3);
    EXPECT_EQ(pages[1]->children().size(), 2);
}

} // namespace
