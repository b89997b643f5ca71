// What it costs to lay out a mail: 1,000 characters with a colour or a picture in each sentence.

#include <benchmark/benchmark.h>

#include "tests/Built.h"
#include "tests/GameFolder.h"
#include "ui/toolkit/RichLabel.h"

namespace {

void layOut(benchmark::State& state) {
    engine::Files::setPackagePath(built("pack/package/"));
    const GameFolder folder;
    engine::SpriteFrames::load("gui-common.plist");

    std::string text;
    for (size_t shown = 0; shown < 1000; shown += 100) {
        text +=
            "The wind is fair, the crew sings, and we have sold <color=160,0,0>84 sacks of pepper<color=default> "
            "for <sprite=coin-icon-small.png>13,188 in port. ";
    }
    const auto label = RichLabel::labelWithSize({200, 0}, BWFontBMPName(fonts::normal));
    for (auto _ : state) label->setText(text);
}
BENCHMARK(layOut)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
