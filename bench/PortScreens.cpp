/*
 * Takes a captain with an officer and cargo round a port and measures every way and window on it.
 * A house is first entered and left under measurement; then each entry of its window list gets a
 * visit of its own, whose way in and out is not counted. The officers, the crowded port and the
 * market's lists follow. Scrolling comes last because it stays in the market with both fingers
 * down.
 */
#include "bench/PortScreens.h"

#include <string>
#include <vector>

#include "bench/Frames.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/Player.h"
#include "platform/engine/Director.h"
#include "tests/album/Album.h"
#include "tests/album/InPort.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"

namespace {

constexpr double passageAllowed = 40, windowAllowed = 20, frameAllowed = 0.5;

// What is pressed in it, each in a visit of its own; behind a slash, a tab of that window.
struct VisitedHouse {
    // The name is for the printed line, the key for the city: "town hall" is printed, "government"
    // is opened.
    const char *name, *key;
    // {"Buy", "Blueprints", "Parts"} is one visit with three measured openings, as the window
    // stays open for its tabs.
    std::vector<std::vector<const char*>> windows;
};
const VisitedHouse houses[] = {
    {"market", "trade", {{"Trade"}, {"News"}}},
    {"town hall", "government", {{"Invest"}}},
    {"pub", "pub", {{"Hire"}}},
    {"shipyard",
     "ship",
     {{"Build"}, {"Buy", "Blueprints", "Parts"}, {"Fleet"}, {"Ships"}, {"Strengthen"}, {"Remake"}, {"Parts"}}},
};

CityContainer& city() { return *GameView::singleton()->city(); }

void makeRichCaptain() {
    makeCaptain();
    auto officer = std::make_unique<Adjutant>();
    officer->setID(101);
    AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    for (const uint32_t goods : {1801, 1802, 2004, 2005}) player().addCargo(goods, 1, 40);
}

// Who opens something has looked round before, and pictures are read meanwhile.
void lookRound() {
    // The times of these 45 frames are dropped.
    for (int i = 0; i < 45; ++i) frameMilliseconds();
}

void measureHouse(Album& album, const VisitedHouse& house) {
    const std::string name = house.name;
    const auto in = [&](Album&) { city().hideCityWithNext(house.key); };
    const auto out = [](Album&) { city().hideViewWithCity(); };
    measureOpening(album, {"into the " + name, passageAllowed, in});
    measureOpening(album, {"back to port", passageAllowed, out});
    for (const auto& window : house.windows) {
        in(album);
        lookRound();
        for (const char* words : window)
            measureOpening(album,
                           {name + ", " + words, windowAllowed, [&](Album& player) { player.press(words); }});
        out(album);
        // Lets the port come back before the next visit begins.
        album.play(2);
    }
}

void measureOfficers(Album& album) {
    album.tap({40, 46});
    lookRound();
    measureOpening(album, {"officers", windowAllowed, [](Album& player) { player.tap({42, 376}); }});
    album.tap({900, 578});
    album.play(1);
}

void measureFullPort() {
    city().setCityItem(_AwardTypeCoin, 0, 5'000'000, {420, 130}, 1);
    // Not the keys of the houses above: "gov" and "shipyard" here are "government" and "ship"
    // there.
    for (const char* key : {"gov", "trade", "pub", "shipyard", "sail", "challenge", "task", "social", "recharge"})
        city().setHighlight(key);
    measureFrames("port, all that it shows", 150, frameAllowed);
}

// A finger on each.
void measureScrolling(Album& album) {
    enter(album, "trade");
    album.press("Trade");
    album.play(1);
    engine::Director& director = engine::Director::singleton();
    const engine::Point fingers[] = {{280, 300}, {660, 300}};
    for (int i = 0; i < 2; ++i) director.touchDown(i, fingers[i] / engine::pixelsPerUnit);
    measureFrames("market, both lists scroll", 150, frameAllowed, [&](int frame) {
        // Goes up and down in 40 frames, 10 a frame: 0 at frame 0, 190 at 19, 200 at 20, 10 at 39
        // and 0 again at 40.
        const float height = 10.0f * float(frame % 40 < 20 ? frame % 20 : 20 - frame % 20);
        for (int i = 0; i < 2; ++i)
            director.touchMove(i, (fingers[i] + engine::Point{0, height}) / engine::pixelsPerUnit);
    });
}

} // namespace

void measurePortScreens(Album& album) {
    album.beginGame(makeRichCaptain);
    album.play(2);
    for (const VisitedHouse& house : houses) measureHouse(album, house);
    measureOfficers(album);
    measureFullPort();
    measureScrolling(album);
}
