/*
 * Leads a fitted-out fleet through the door to the mine islands and touches islands in different
 * states. MineServer plays the server: a touch comes first, then the state it answers with, then
 * the save. Afterwards the refusals are shown one by one. The steps build on each other, since the
 * islands can be touched only after the door has been paid for and passed.
 */
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "tests/world/MineServer.h"
#include "ui/frame/GameView.h"
#include "ui/sea/MineBattles.h"
#include "ui/sea/WorldLayer.h"
#include "world/CMineLotCollect.h"
#include "world/MyPlayer.h"

// The door to the mine islands, and the islands themselves.

namespace {

using engine::Point;

constexpr uint32_t hoy = 111001, tinDoor = 2991;
constexpr int32_t free = 22, held = 23, own = 32, fought = 33;
constexpr int32_t forShow = 0, query = 7;

void setSail(Album& album) {
    album.beginGame([] {
        openEverything();
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(hoy));
        player().getFleet().changeSailor(INT32_MAX);
        player().getFleet().changeSupply(INT32_MAX);
        player().setMoney(90'000);
        GameModel::singleton()->setGold(30);
    });
    album.setSail();
    MineServer::login();
    album.play(1);
}

// A touch on the island, as far as it can be seen.
void touchIsland(Album& album, int32_t id) {
    // Puts the ship 150 left of and 130 below the island's middle. With the ship in the middle of
    // the screen, at 480, 320, the island lies under 630, 450, which is touched. For a lot at
    // 1000, 1000 the middle is 1112, 1090, and the ship goes to 962, 960.
    const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(id);
    const Point middle{float(lot.x) + 112, float(lot.y) + 90};
    GameModel::singleton()->getMyPlayer()->position = middle - Point{150, 130};
    album.play();
    album.tap({630, 450});
    album.play();
}

void showDoor(Album& album) {
    setSail(album);
    GameView::singleton()->world()->eventMineIslandArrivedProt(tinDoor);
    album.play(1);
    album.save("door");
    album.tapAndSave({620, 190}, "buying");
    album.pressAndSave("Yes", "bought");
    album.press("Go in");
    album.play(5);
    // Taken once, so that the holders' times below are all counted from the same second.
    const int64_t now = engine::Clock::seconds();
    // The honor 1002 is made known before the holder who bears it.
    serverSays(19, 1, {{"honor", std::vector<JsonText>{{{"id", 1002}, {"name", "Second to one"}}}}});
    JsonText hero = MineServer::heldBy(MineServer::ann, now - 1000);
    hero.add("honor_id", 1002);
    MineServer::saysAllIslands({{held, hero},
                                {own, MineServer::heldBy(MineServer::me, now - 600)},
                                {fought, MineServer::heldBy(0, now, 3)}});
    album.tapAndSave({480, 60}, "islands");
    const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(free);
    GameModel::singleton()->getMyPlayer()->position = {float(lot.x) + 300, float(lot.y) + 440};
    album.play(1);
    album.save("holders");
    touchIsland(album, free);
    // Saved between the touch and the answer, while the island's state is still to come.
    album.save("waiting");
    MineServer::saysIsland(query, free, forShow, {{"status", 0}});
    album.play(1);
    album.save("free");
    album.press("No");
    album.play(1);
    // "held" and "protected" are the same island with the same holder. Only the time differs: he
    // has had it for 1000 seconds in one and for 100 in the other.
    const struct {
        const char* name;
        int32_t id;
        JsonText state;
    } islands[] = {{"held", held, MineServer::heldBy(MineServer::ann, now - 1000)},
                   {"protected", held, MineServer::heldBy(MineServer::ann, now - 100)},
                   {"own", own, MineServer::heldBy(MineServer::me, now - 600)}};
    for (const auto& island : islands) {
        touchIsland(album, island.id);
        MineServer::saysIsland(query, island.id, forShow, island.state);
        album.play(1);
        album.save(island.name);
        album.tap({706, 514});
        album.play(1);
    }
    for (int32_t code = 1; code <= 8; ++code) {
        MineBattles::refuse(code);
        album.play();
        album.save("refusal-" + std::to_string(code));
        // Refusal 1 is a question and is answered with No; the other seven have an OK.
        album.press(code == 1 ? "No" : "OK");
        album.play();
    }
}
const Room door{"Mine waters", showDoor};

} // namespace
