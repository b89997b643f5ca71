/*
 * Puts the chat and two long lists through openings and scrolling, and prints what their frames
 * cost. The chat comes first, in a running game: each page is opened, twenty lines arrive, then
 * three more, and then a finger drags it. The board and the collection book are each measured on
 * an empty stage of their own, and the game's scene comes back afterwards. The board has to be
 * filled before its view is made.
 */
#include "bench/ChatScreens.h"

#include <algorithm>
#include <vector>

#include "bench/Frames.h"
#include "online/CLeaderRank.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Director.h"
#include "platform/engine/Utf8.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "ui/honours/LeaderBoardView.h"
#include "ui/logbook/CollectionView.h"

namespace {

// A finger drags along that way and back again, in node units.
void measureScrolling(const char* name, engine::Point finger, float way) {
    engine::Director& director = engine::Director::singleton();
    director.touchDown(0, finger);
    // A triangle wave of 60 frames, gone through five times: part is 0 at frame 0, 1 at frame 30
    // and 1/30 at frame 59. A way of 120 thus moves the finger 4 units each frame. The move is
    // made in the callback, so its cost counts.
    measureFrames(name, 300, 0.3, [&](int i) {
        const float part = float(i % 60 < 30 ? i % 30 : 30 - i % 30) / 30;
        director.touchMove(0, {finger.x, finger.y + way * part});
    });
    director.touchUp(0, finger);
}

// Alone on the stage.
void measureScrollingOf(const char* name, const engine::Ref<ViewLayer>& screen, engine::Point finger) {
    // Holds the game's scene while another one runs, so that it can be put back at the end.
    const engine::Ref<engine::Node> game = engine::Director::singleton().scene();
    const auto stage = engine::make<engine::Node>();
    stage->addChild(screen);
    engine::Director::singleton().runScene(stage);
    screen->show();
    // Two seconds of frames that nobody measures, so that the cost of opening stays out of the
    // scrolling.
    for (int i = 0; i < 60; ++i) frameMilliseconds();
    measureScrolling(name, finger, 160);
    engine::Director::singleton().runScene(game);
}

// A hundred captains.
void fillBoard() {
    CLeaderRank* ranks = CLeaderRank::singleton();
    for (int32_t rank = 0; rank <= 100; ++rank)
        ranks->AddRanke(_RankeAchieve,
                        {.rank = rank, .name = "Captain " + std::to_string(rank), .value = 9000 - rank});
}

// Each line has letters that no line before it had.
std::string newLetters(int32_t line) {
    constexpr char32_t first = 0x4E00;
    constexpr int32_t letters = 60;
    std::string text;
    for (int32_t i = 0; i < letters; ++i) engine::appendCharacter(text, first + char32_t(line * letters + i));
    return text;
}

JsonText linesUpTo(int32_t newest) {
    std::vector<JsonText> lines;
    // Newest first, 50 lines at most, and no id below 1: 20 gives the ids 20 to 1, and 70 would
    // give 70 to 21.
    for (int32_t id = newest; id > std::max(0, newest - 50); --id) {
        lines.push_back({{"id", id},
                         {"role_id", std::to_string(2000 + id)},
                         {"adj", 11101},
                         {"name", "Juniper Vane"},
                         {"content", newLetters(id)},
                         {"timestamp", std::to_string(engine::Clock::seconds())}});
    }
    return {{"result", 0}, {"msg", lines}};
}

} // namespace

void measureChat(Album& album) {
    album.beginGame(openEverything);
    album.play(2);
    measureOpening(album, {"the chat opens", 20, [](Album& on) { on.press("Chat"); }});
    for (const char* page : {"Alone", "News", "Friends", "Everybody"})
        measureOpening(album, {page, 20, [page](Album& on) { on.press(page); }});
    album.reply(40, 3, linesUpTo(20));
    album.play();
    // The reply repeats the twenty lines of the one before; just 21, 22 and 23 bring characters
    // not yet shown.
    measureOpening(album, {"three new lines in Chinese", 8, [](Album& on) { on.reply(40, 3, linesUpTo(23)); }});

    measureScrolling("the chat while it scrolls", {240, 180}, -120);
    fillBoard();
    measureScrollingOf("the board", engine::make<LeaderBoardView>(nullptr), {300, 50});
    measureScrollingOf("the collection book", engine::make<CollectionView>(nullptr), {90, 50});
}
