#include "bench/ChatScreens.h"

#include <algorithm>
#include <cstdio>
#include <functional>
#include <vector>

#include "bench/ThreadTime.h"
#include "model/FunctionMgr.h"
#include "online/CLeaderRank.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Director.h"
#include "platform/engine/Utf8.h"
#include "tests/album/Album.h"
#include "ui/honours/LeaderBoardView.h"
#include "ui/logbook/CollectionView.h"

namespace {

constexpr float frame = 1.0f / 30;

double stepMilliseconds() {
    const double start = threadMilliseconds();
    engine::Director::singleton().step(frame);
    return threadMilliseconds() - start;
}

void measureLongest(const char* name, double allowed, int frames, const std::function<void()>& begin) {
    const double start = threadMilliseconds();
    begin();
    double longest = threadMilliseconds() - start;
    for (int i = 0; i < frames; ++i) longest = std::max(longest, stepMilliseconds());
    std::printf("%-28s longest frame %6.2f ms   allowed %.0f ms\n", name, longest, allowed);
}

// A finger drags along that way and back again, in node units.
void measureScrolling(const char* name, engine::Point finger, float way) {
    engine::Director& director = engine::Director::singleton();
    std::vector<double> times;
    director.touchDown(0, finger);
    for (int i = 0; i < 300; ++i) {
        const float part = float(i % 60 < 30 ? i % 30 : 30 - i % 30) / 30;
        director.touchMove(0, {finger.x, finger.y + way * part});
        times.push_back(stepMilliseconds());
    }
    director.touchUp(0, finger);
    std::ranges::sort(times);
    std::printf("%-28s usual %6.2f ms   worst %6.2f ms   allowed 0.3 ms\n", name, times[times.size() / 2],
                times.back());
}

// Alone on the stage.
void measureScrollingOf(const char* name, const engine::Ref<ViewLayer>& screen, engine::Point finger) {
    const engine::Ref<engine::Node> game = engine::Director::singleton().scene();
    const auto stage = engine::make<engine::Node>();
    stage->addChild(screen);
    engine::Director::singleton().runScene(stage);
    screen->show();
    for (int i = 0; i < 60; ++i) stepMilliseconds();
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
    album.beginGame([] {
        for (int32_t i = 0; i < int32_t(Function::count); ++i) FunctionMgr::singleton()->setOpen(Function(i));
    });
    album.play(2);
    measureLongest("the chat opens", 20, 60, [&] { album.press("Chat"); });
    for (const char* page : {"Alone", "News", "Friends", "Everybody"})
        measureLongest(page, 20, 30, [&] { album.press(page); });
    album.reply(40, 3, linesUpTo(20));
    album.play();
    measureLongest("three new lines in Chinese", 8, 3, [&] { album.reply(40, 3, linesUpTo(23)); });

    measureScrolling("the chat while it scrolls", {240, 180}, -120);
    fillBoard();
    measureScrollingOf("the board", engine::make<LeaderBoardView>(nullptr), {300, 50});
    measureScrollingOf("the collection book", engine::make<CollectionView>(nullptr), {90, 50});
}
