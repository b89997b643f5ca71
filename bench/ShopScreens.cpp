/*
 * Brings two screens of the game to the point where something moves and times their frames by the
 * processor time of the calling thread. measureFrames calls the given function before each frame,
 * outside the timed part, so feeding a touch costs nothing in the result. It prints the median and
 * the worst frame beside the allowance.
 */
#include "bench/ShopScreens.h"

#include <algorithm>
#include <cstdio>
#include <functional>
#include <vector>

#include "bench/ThreadTime.h"
#include "model/Player.h"
#include "platform/engine/Director.h"
#include "tests/album/Album.h"
#include "tests/album/Harbour.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "ui/shop/MohoErnieLayer.h"
#include "ui/toolkit/CurrentLayer.h"

namespace {

constexpr float frame = 1.0f / 30;

engine::Director& director() { return engine::Director::singleton(); }

void measureFrames(const char* name, int frames, const std::function<void(int)>& before) {
    std::vector<double> times;
    for (int i = 0; i < frames; ++i) {
        before(i);
        const double start = threadMilliseconds();
        director().step(frame);
        times.push_back(threadMilliseconds() - start);
    }
    std::ranges::sort(times);
    std::printf("%-28s usual %6.2f ms   worst %6.2f ms   allowed 0.3 ms\n", name, times[times.size() / 2],
                times.back());
}

} // namespace

void measureShops(Album& album) {
    constexpr int32_t box = 6003;
    album.beginGame([] { player().addMaterialProperty(box, 1); });
    for (const int32_t list : {3, 1}) harbourAnswers(album, 14, list);
    harbourAnswers(album, 16, 2);

    const auto wheel = engine::make<MohoErnieLayer>(box, nullptr);
    currentLayer()->addChild(wheel, 60);
    wheel->show();
    album.play(1);
    album.tap({788, 400});
    measureFrames("the turning wheel", 150, [](int) {});
    wheel->removeFromParent();

    GameView::singleton()->city()->onActivityClicked();
    album.play(2);
    album.press("Bonus");
    album.play(1);
    director().touchDown(0, {240, 80});
    measureFrames("the awards for gold scroll", 300, [](int i) {
        // The finger goes down and up again in 60 frames without a jump: frame 0 is at 80, frame
        // 29 at 196, frame 30 at 200, frame 59 at 84, and frame 60 at 80 again.
        director().touchMove(0, {240, 80 + 4 * float(i % 60 < 30 ? i % 30 : 30 - i % 30)});
    });
    director().touchUp(0, {240, 80});
}
