/*
 * Leads one running game through a fixed tour of its screens and gives measureOpening a name, a
 * limit and a way in for each stop. A stop starts from whatever the one before it left open, so
 * the order of the table matters: take a stop out and the taps after it may land on another
 * screen. The first stop also sets up the player, the bag and the local server that later ones
 * use. After the tour, the bars and the bag are measured in scenes of their own, and the game's
 * scene is put back after each.
 */
#include "bench/OpeningScreens.h"

#include <algorithm>
#include <cstdio>
#include <vector>

#include "bench/Frames.h"
#include "bench/ThreadTime.h"
#include "controller/BagCommands.h"
#include "controller/Notify.h"
#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Package.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "platform/engine/Director.h"
#include "platform/engine/Renderer.h"
#include "script/ScriptMgr.h"
#include "tests/Wire.h"
#include "tests/album/Album.h"
#include "tests/album/Harbour.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/FunctionBar.h"
#include "ui/frame/GameView.h"
#include "ui/frame/SailingBar.h"
#include "ui/frame/TopBar.h"
#include "ui/items/PackageLayer.h"
#include "ui/shop/MohoDetailLayer.h"
#include "ui/shop/MohoErnieLayer.h"
#include "ui/toolkit/CurrentLayer.h"

namespace {

// One of each thing, as far as they fit.
void fillBag() {
    // Numbers without a template are passed over. The loop ends after 6999 or as soon as the bag
    // is full, so the lowest numbers get the room.
    for (uint32_t id = 1000; id < 7000 && !player().getPackage().isFull(); ++id)
        if (PropertyMgr::singleton()->getTemplateByID(id)) player().addProperty(id, false, 1);
}

// The message that enters the game is posted last, when the progress is reset and the role, the
// shops and the bag are set, so that the port opens with all of them.
void enterGame(Album&) {
    // Static, because the game is still set to its port long after this step has returned.
    static const Listener harbour;
    useServerAt(harbour.port);
    ScriptMgr::singleton()->release();
    recordDesk().resetGameProgress();
    player().setRoleID(1000);
    recordDesk().setNewGame(false);
    FunctionMgr::singleton()->setOpen(Function::Shopping);
    fillBag();
    BWPostMessage(messageEnterGame);
}

// The way back for the task book, the honours and the defence. It takes an album it does not need,
// to fit the table.
void leaveHouse(Album&) { GameView::singleton()->city()->hideViewWithCity(); }

// It comes with the port, after a lost battle.
void openGuide(Album&) {
    // Set before the return to the city, so that the port finds it when it is shown.
    GameModel::singleton()->setGuidePending(true);
    GameView::singleton()->backToCity(0, "");
}

void openSettings(Album& album) {
    // The harbour has answered.
    notify(ObserverKind::FinishLoadRecord, &GameListener::eventFinishLoadRecord, true);
    album.tap({86, 76});
}

// Eight answers on four subjects. They have a stop of their own ahead of the store, so that taking
// them in is not counted with the store's opening.
void hearOffers(Album& album) {
    for (const auto& [subject, list] :
         {std::pair{18, 1}, {18, 2}, {14, 1}, {14, 3}, {16, 1}, {16, 2}, {16, 7}, {17, 4}})
        harbourAnswers(album, subject, list);
}

void openBox(Album& album) {
    // The card gets a callback into the album, so the album has to outlive it.
    const auto card = engine::make<MohoDetailLayer>(6003, engine::Callback{&album, &Album::play});
    currentLayer()->addChild(card, 60);
    card->show();
}

// Presses the button of the card that openBox has left open, so it has to come right after it in
// the table.
void openWheel(Album& album) {
    album.press("Open");
    const auto wheel = engine::make<MohoErnieLayer>(6003, nullptr);
    currentLayer()->addChild(wheel, 60);
    wheel->show();
}

// One after the other. Whoever builds a screen adds the way to it.
const Opening screens[] = {
    {"from launch screen to port", 100, enterGame},
    {"gold dialog", 50,
     [](Album& album) {
         album.tap({833, 618});
     }},
    {"back to port", 50,
     [](Album& album) {
         // This spot is the way back from eight more screens below. The treasure cabinet and the
         // wheel have theirs elsewhere, at {893, 530} and {900, 50}.
         album.tap({908, 586});
     }},
    {"task book", 20, [](Album&) { GameView::singleton()->city()->onTaskClicked(); }},
    {"back from the task book", 100, leaveHouse},
    {"honours", 20, [](Album&) { GameView::singleton()->city()->onAchieveClicked(); }},
    {"back from the honours", 100, leaveHouse},
    {"defence", 20, [](Album&) { GameView::singleton()->city()->hideCityWithNext("defend"); }},
    {"back from the defence", 100, leaveHouse},
    {"challenges", 50, [](Album&) { GameView::singleton()->city()->onChallengeClicked(); }},
    {"a challenge's set-up", 50, [](Album&) { GameView::singleton()->city()->showChallengeInitLayer(6); }},
    {"back to the challenges", 50,
     [](Album& album) {
         album.tap({908, 586});
     }},
    {"and from there to port", 50,
     [](Album& album) {
         // The set-up was opened from the challenges, so the same tap is needed twice, one level
         // at a time.
         album.tap({908, 586});
     }},
    {"drawer", 50,
     [](Album& album) {
         // Opened once for three stops: the cabinet, the collection and the bag are all tapped in
         // its column, at x 40 to 42.
         album.tap({40, 46});
     }},
    {"treasure cabinet", 20,
     [](Album& album) {
         album.tap({42, 298});
     }},
    {"back to port", 50,
     [](Album& album) {
         album.tap({893, 530});
     }},
    {"collection book", 20,
     [](Album& album) {
         album.tap({40, 220});
     }},
    {"back from the collection", 50,
     [](Album& album) {
         album.tap({908, 586});
     }},
    {"a full bag", 20,
     [](Album& album) {
         album.tap({42, 454});
     }},
    {"and closed", 20,
     [](Album& album) {
         album.tap({908, 586});
     }},
    {"lists of the shops", 50, hearOffers},
    {"store", 20,
     [](Album& album) {
         album.tap({893, 598});
     }},
    {"lucky chest", 20, [](Album& album) { album.press("Treasures"); }},
    {"back to port", 50,
     [](Album& album) {
         album.tap({908, 586});
     }},
    {"what runs today", 20, [](Album&) { GameView::singleton()->city()->onActivityClicked(); }},
    {"awards for coming back", 20, [](Album& album) { album.press("Each day"); }},
    {"awards for gold", 20, [](Album& album) { album.press("Bonus"); }},
    {"hot sale", 20, [](Album& album) { album.press("Hot sale"); }},
    {"back to port", 50,
     [](Album& album) {
         album.tap({908, 586});
     }},
    {"patrons", 20, [](Album&) { GameView::singleton()->city()->onVipClicked(); }},
    {"back to port", 50,
     [](Album& album) {
         album.tap({908, 586});
     }},
    {"card of an award box", 20, openBox},
    {"wheel of awards", 20, openWheel},
    {"back to port", 50,
     [](Album& album) {
         album.tap({900, 50});
     }},
    {"drawer", 50,
     [](Album& album) {
         // The system menu is tapped in the same column, so the drawer is opened again first.
         album.tap({40, 46});
     }},
    {"system menu", 50,
     [](Album& album) {
         album.tap({42, 143});
     }},
    {"help", 50, [](Album& album) { album.press("Help"); }},
    {"guide view", 50, openGuide},
    {"from port to launch screen", 100, [](Album&) { BWPostMessage(messageExitGameByDevice); }},
    {"settings", 50, openSettings},
    {"back to the launch screen", 50,
     [](Album& album) {
         album.tap({908, 586});
     }},
    {"boards", 20,
     [](Album& album) {
         album.tap({86, 158});
     }},
};

// Alone on the stage.
void measureBars() {
    // Holds the game's scene while another one runs, so that it can be put back at the end.
    const engine::Ref<engine::Node> game = engine::Director::singleton().scene();
    const auto stage = engine::make<engine::Node>();
    // Made first because the sailing bar takes a plain pointer to it, but added to the stage last.
    const auto drawer = engine::make<FunctionBar>();
    stage->addChild(engine::make<TopBar>());
    stage->addChild(engine::make<SailingBar>(drawer.get(), nullptr));
    stage->addChild(drawer);
    engine::Director::singleton().runScene(stage);
    // Sixty frames for the bars to come to rest. The drawing calls are read before the purse
    // starts to count, which would change the picture.
    for (int i = 0; i < 60; ++i) frameMilliseconds();
    const int calls = engine::Director::singleton().renderer().drawCalls();
    measureFrames("the bars, purse counting", 300, 0.15, [](int i) {
        // Money comes in at frames 0, 30, 60 and so on: ten times in 300 frames, 250,000 in all.
        // The frames between show the purse counting.
        if (i % 30 != 0) return;
        player().setMoney(player().getMoney() + 25'000);
        notify(ListenerKind::Player);
    });
    std::printf("%-32s %d drawing calls   allowed 4\n", "the bars at rest", calls);
    engine::Director::singleton().runScene(game);
}

// Something is sold: all of it is shown anew.
void measureBag() {
    const engine::Ref<engine::Node> game = engine::Director::singleton().scene();
    const auto bag = engine::make<PackageLayer>(nullptr);
    engine::Director::singleton().runScene(bag);
    // A first frame shows the bag, so that its first drawing does not fall into the first sale.
    frameMilliseconds();
    std::vector<double> times;
    for (int i = 0; i < 20; ++i) {
        // Covers the sale and what it sets off before it returns. The frame that draws the result
        // comes after the time is taken.
        const double start = threadMilliseconds();
        // Index 0 each time, so the bag needs enough in it for 20 sales; fillBag has seen to that.
        bagDesk().sellPropertyInPackageAtIndex(0);
        times.push_back(threadMilliseconds() - start);
        frameMilliseconds();
    }
    // Sorted, the usual time is the one at index 10 of 20 and the worst is the last.
    std::ranges::sort(times);
    std::printf("%-32s usual   %6.2f ms   worst %6.2f ms   allowed 1 ms\n", "the bag, one thing sold",
                times[times.size() / 2], times.back());
    engine::Director::singleton().runScene(game);
}

} // namespace

// The bars and the bag come after the tour because they work on the player it has set up.
void measureOpeningScreens(Album& album) {
    album.play(2);
    for (const Opening& screen : screens) measureOpening(album, screen);
    measureBars();
    measureBag();
}
