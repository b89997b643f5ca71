/*
 * Composes the sounds of work, steps, finds and traps from the same knocks, rustles and notes as
 * the other effects. Each function fills a Stage that it is given, and the table at the end ties
 * it to a file name, a length and a loudness. handEffects() hands out the table; makeEffects()
 * does the playing and writing.
 */
#include "content/sounds/maker/Effects.h"
#include "content/sounds/maker/Instruments.h"
#include "content/sounds/maker/Noises.h"

namespace {

// The trade book falls open, or shut.
void openBook(Stage& stage, int) {
    // The thud falls at .2, while the first rustle still sounds, and brings a short, dull rustle
    // with it.
    stage.add(rustle(0.3, 1400, 3600, 0.5), 0, 0.8, -0.2);
    stage.add(knock(130, 0.2), 0.2, 0.9);
    stage.add(rustle(0.15, 900, 400, 0.3), 0.2, 0.5);
}

// A morning in the shipyard: one saws, two hammer, never quite together.
void build(Stage& stage, int) {
    // Eight strokes of half a second fill the four seconds, rising and falling in turn like a saw
    // pushed and pulled. This effect loops, so the strokes must come out even with its length: the
    // next would begin at 4.0, which is again 0.
    for (int i = 0; i < 8; i++)
        stage.add(rustle(0.42, i % 2 ? 900 : 1500, i % 2 ? 1500 : 900, 0.8), 0.5 * i, 0.6, -0.5);
    for (const double at : {0.25, 0.75, 1.25, 2.25, 2.75, 3.25}) stage.add(knock(480, 0.15), at, 0.55, 0.4);
    for (const double at : {0.1, 0.44, 0.78, 2.1, 2.44, 2.78, 3.12}) stage.add(knock(330, 0.18), at, 0.4, 0.1);
    // The last thud starts at 3.7 and lasts .3, so it ends with the loop.
    for (const double at : {1.6, 3.7}) stage.add(knock(120, 0.3), at, 0.5, -0.1);
}

// Hammer on iron, three times, and the ship is stronger.
void strengthen(Stage& stage, int) {
    for (int i = 0; i < 3; i++) {
        stage.add(clink(900 + 60 * i), 0.28 * i, 1, 0.1);
        stage.add(boom(110, 0.3), 0.28 * i, 0.4);
    }
    // Two interleaved climbs: the keys are 72, 76, 77, 81 and 82. They begin after the third
    // stroke at .56 and lead up to the bell at 1.15.
    for (int i = 0; i < 5; i++)
        stage.add(pluck(pitchOf(72 + (i % 2 ? 4 : 0) + 5 * (i / 2)), 1.4, 0.5), 0.85 + 0.07 * i, 0.7);
    stage.add(bell(pitchOf(84), 1.5), 1.15, 0.35);
}

// Boots in the sand; no step is like the last.
void step(Stage& stage, int kind) {
    // Each kind narrows the sweep, from 700-1500 at kind 0 to 970-1140 at kind 3, and odd and even
    // kinds fall on different sides.
    stage.add(rustle(0.16, 700 + 90 * kind, 1500 - 120 * kind, 0.8), 0, 1, kind % 2 ? 0.2 : -0.2);
    stage.add(boom(75, 0.12), 0, 0.35);
}

void blast(Stage& stage, int) {
    stage.add(boom(130, 1.4), 0, 1);
    stage.add(boom(75, 1.2), 0.04, 0.7);
    // Debris comes down between .35 and .91, getting softer from .3 to .14, with pitch and side
    // left to chance.
    for (int i = 0; i < 9; i++)
        stage.add(knock(300 + 160 * noise(), 0.1), 0.35 + 0.07 * i, 0.3 - 0.02 * i, 0.7 * noise());
}

// Out of the sand: 0 a treasure, 1 a box.
void find(Stage& stage, int kind) {
    // The box is a thud and three clinks and returns early; its table entry is accordingly much
    // shorter than the treasure's.
    if (kind == 1) {
        stage.add(knock(190, 0.25), 0, 0.9);
        for (int i = 0; i < 3; i++) stage.add(clink(2000 + 300 * i), 0.2 + 0.07 * i, 0.6, 0.2 * (i - 1));
        return;
    }
    constexpr int keys[] = {74, 79, 83, 86, 91, 95};
    for (int i = 0; i < 6; i++) {
        stage.add(pluck(pitchOf(keys[i] - 12), 1.6, 0.45), 0.11 * i, 0.8, 0.15 * (i - 2));
        // Each bell follows its harp note by .05 seconds on the mirrored side.
        stage.add(bell(pitchOf(keys[i]), 1.2), 0.11 * i + 0.05, 0.18, 0.15 * (2 - i));
    }
}

// A trap snaps shut.
void trap(Stage& stage, int) {
    stage.add(clink(1100), 0, 1);
    stage.add(knock(210, 0.2), 0.02, 1);
    // The falling tone waits until the snap has been heard and ends at .49, within the effect's .6
    // seconds.
    stage.add(glide(700, 320, 0.35), 0.14, 0.3);
}

void wavelet(Stage& stage, int) {
    // A rising wash comes first; a thinner, falling one overlaps its second half from the other
    // side.
    stage.add(rustle(1.5, 500, 1300, 0.2), 0, 0.9, -0.3);
    stage.add(rustle(1, 1800, 700, 0.3), 0.7, 0.4, 0.2);
}

void lonelyGull(Stage& stage, int) {
    // The calls sink from 860 to 780 and from .8 to .4 in loudness.
    for (int i = 0; i < 3; i++) stage.add(gull(860 - 40 * i, 0.34), 0.32 * i, 0.8 - 0.2 * i, 0.5);
}

// The wheel of awards: six seconds, ever slower, each peg a click.
void wheel(Stage& stage, int) {
    double pause = 0.045;
    // The current pause is added before it grows by 4.5 percent. The gaps widen from .045 to about
    // .29 seconds, which gives 44 clicks, the last near 5.64.
    for (double at = 0; at < 5.7; at += pause, pause *= 1.045) {
        stage.add(knock(700, 0.06), at, 0.8, 0.2);
        stage.add(knock(1150, 0.04), at, 0.3, -0.2);
    }
}

constexpr Effect effects[] = {
    {"sd-exchange-00.wav", 0.5, openBook, 0, 0.5, 0.1},
    {"sd-making-01.wav", 4, build, 0, 0.4, 0.15, true},
    {"sd-strengthen-00.wav", 2.6, strengthen, 0, 0.6, 0.3},
    {"sd-walk-00.wav", 0.2, step, 0, 0.35, 0},
    {"sd-walk-01.wav", 0.2, step, 1, 0.35, 0},
    {"sd-walk-02.wav", 0.2, step, 2, 0.35, 0},
    {"sd-walk-03.wav", 0.2, step, 3, 0.35, 0},
    {"sd-bomb-00.wav", 1.6, blast, 0, 0.7, 0.2},
    {"sd-getiteams-00.wav", 2.2, find, 0, 0.55, 0.35},
    {"sd-getiteams-01.wav", 0.8, find, 1, 0.55, 0.15},
    {"sd-hit-01.wav", 0.6, trap, 0, 0.6, 0.1},
    {"sd-waterdroplets-00.wav", 1.8, wavelet, 0, 0.35, 0.1},
    {"sd-waterdroplets-01.wav", 1.2, lonelyGull, 0, 0.3, 0.3},
    {"sd-moho-ernie.wav", 6, wheel, 0, 0.5, 0.1},
};

} // namespace

// The table has static storage, so the span stays valid after the return.
std::span<const Effect> handEffects() { return effects; }
