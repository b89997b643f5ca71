/*
 * Composes the effects heard at sea by laying noises, bells and plucked or played notes into a
 * stage, each with a start in seconds, a loudness and a place. The composing functions share one
 * signature, so the table at the end can hold them beside their file names and numbers; only order
 * looks at its int. They add sounds and leave room, fading and levelling alone. Starts and lengths
 * are tuned to each other and to the table, so change them together.
 */
#include "content/sounds/maker/Effects.h"
#include "content/sounds/maker/Instruments.h"
#include "content/sounds/maker/Noises.h"

namespace {

// Long waves along the hull, for as long as she sails.
void waves(Stage& stage, int) {
    // Six waves 1.35 seconds apart fill 8.1 seconds, the number in the table's row for waves. Keep
    // the two in step.
    for (int i = 0; i < 6; i++) {
        // The remainders by 3 and by 2 give six different pairs of pitches, from 150 to 330 up to
        // 230 to 280, so no two waves glide alike.
        stage.add(rustle(3.4, 150 + 40 * (i % 3), 330 - 50 * (i % 2), 0.1), 1.35 * i, 1, i % 2 ? 0.5 : -0.5);
        stage.add(rustle(1.6, 900, 420, 0.3), 1.35 * i + 0.9, 0.22, i % 2 ? -0.3 : 0.3);
    }
}

// Pirates! The ship's bell, as fast as the boy can.
void alarm(Stage& stage, int) {
    // Even strokes are louder, and the booms below, 0.26 apart, fall on the first four of them.
    for (int i = 0; i < 9; i++) stage.add(bell(880, 0.9), 0.13 * i, i % 2 ? 0.6 : 0.8, 0.15);
    for (int i = 0; i < 4; i++) stage.add(boom(95, 0.3), 0.26 * i, 0.5, -0.2);
}

void nearPort(Stage& stage, int) {
    for (const double at : {0.0, 0.32}) stage.add(bell(660, 1.8), at, 0.5, 0.3);
    stage.add(gull(840, 0.35), 0.75, 0.3, -0.5);
    stage.add(gull(800, 0.3), 1.05, 0.25, -0.4);
    stage.add(rustle(1.8, 420, 300, 0.1), 0, 0.6);
}

void dolphin(Stage& stage, int) {
    // Each chirp spans less than the one before: 2300 to 3500 at first, 2940 to 3140 at last. They
    // last 0.07 and start 0.09 apart, which leaves a short gap.
    for (int i = 0; i < 5; i++) stage.add(glide(2300 + 160 * i, 3500 - 90 * i, 0.07), 0.09 * i, 0.3, 0.2);
    stage.add(glide(1700, 3300, 0.28), 0.5, 0.28, 0.2);
    splash(stage, 0.85, 0.8, -0.2);
}

// A broadside: the guns go off one after the other.
void fire(Stage& stage, int) {
    // i * 3 % 4 runs 0, 3, 2, 1, so the guns sound at 120, 147, 138 and 129 hertz instead of
    // climbing. The first may get a time below zero, which Stage::add moves to 0.
    for (int i = 0; i < 4; i++)
        stage.add(boom(120 + 9 * (i * 3 % 4), 1.1), 0.075 * i + 0.01 * noise(), 1 - 0.12 * i, 0.25 * i - 0.4);
    stage.add(rustle(1.1, 500, 160, 0.2), 0.1, 0.5);
}

void strike(Stage& stage, int) {
    stage.add(boom(170, 0.5), 0, 0.9);
    for (int i = 0; i < 6; i++)
        stage.add(knock(260 + 110 * noise(), 0.16), 0.02 + 0.05 * i, 0.6 - 0.07 * i, 0.5 * noise());
    stage.add(rustle(0.4, 2600, 900, 0.9), 0.03, 0.5);
}

void miss(Stage& stage, int) { splash(stage, 0, 1, 0.1); }

// Ships lie side by side, and blades meet.
void board(Stage& stage, int) {
    stage.add(knock(110, 0.3), 0, 0.9);
    for (int i = 0; i < 6; i++) stage.add(clink(1500 + 500 * noise()), 0.15 + 0.14 * i, 0.8, i % 2 ? 0.4 : -0.4);
    for (int i = 0; i < 3; i++) stage.add(knock(170 + 40 * noise(), 0.15), 0.25 + 0.28 * i, 0.4, 0.2);
}

// An order is heard: 0 a wind, 1 a shield of bells, 2 drums, 3 a harp that mends.
void order(Stage& stage, int kind) {
    // A kind other than 0 to 3 adds nothing. The four rows with order in the table use just these.
    if (kind == 0) {
        stage.add(rustle(1.3, 500, 3200, 0.1), 0, 1, -0.3);
        stage.add(glide(520, 1050, 0.9), 0.1, 0.15, 0.3);
    }
    if (kind == 1)
        for (int i = 0; i < 3; i++) stage.add(bell(pitchOf(69 + 7 * i), 1.3), 0.1 * i, 0.5, 0.3 * (i - 1));
    if (kind == 2) {
        for (int i = 0; i < 4; i++) stage.add(boom(100 + 12 * i, 0.5), 0.13 * i, 0.8);
        stage.add(instrument("strings").play(pitchOf(50), 0.5), 0.3, 0.8);
        stage.add(instrument("strings").play(pitchOf(57), 0.5), 0.3, 0.8);
    }
    // The keys are 67, 69, 71, 74, 76, 78 and 80: i > 2 adds the extra half step from the fourth
    // note on. The places run from -0.36 to 0.36.
    if (kind == 3)
        for (int i = 0; i < 7; i++)
            stage.add(pluck(pitchOf(67 + 2 * i + (i > 2)), 1, 0.4), 0.07 * i, 0.7, 0.12 * (i - 3));
}

void countPoints(Stage& stage, int) {
    stage.add(clink(2100), 0, 0.8);
    stage.add(pluck(pitchOf(84), 0.4, 0.6), 0.02, 0.7);
}

void tick(Stage& stage, int) { stage.add(pluck(pitchOf(88), 0.16, 0.7), 0, 1); }

// One step higher: a short call that everybody on the quay knows.
void levelUp(Stage& stage, int) {
    // Keys and times are read in pairs, so both need as many entries as the loop has rounds. The
    // last key is held, and a bell of the same pitch joins it at 0.66.
    constexpr int keys[] = {67, 72, 76, 79, 76, 84};
    constexpr double times[] = {0, 0.12, 0.24, 0.36, 0.54, 0.66};
    for (int i = 0; i < 6; i++) {
        stage.add(instrument("concertina").play(pitchOf(keys[i]), i == 5 ? 0.7 : 0.1), times[i], 0.5, -0.2);
        stage.add(pluck(pitchOf(keys[i]), 1.2, 0.5), times[i], 0.7, 0.2);
    }
    stage.add(bell(pitchOf(84), 1.3), 0.66, 0.3, 0.3);
}

// A port comes out of the haze: the harp wanders, the strings see it first, the bells are sure.
void discover(Stage& stage, int) {
    constexpr int wander[] = {62, 69, 74, 76, 78, 81, 86, 81, 78, 76, 74, 81, 86, 90};
    for (int i = 0; i < 14; i++) stage.add(pluck(pitchOf(wander[i]), 2, 0.4), 0.2 * i, 0.6, 0.4 * (i % 3 - 1));
    // The three string chords follow on: 0.4 + 3.2 = 3.6, and 3.6 + 0.9 = 4.5, where the bells
    // enter with keys 74, 78, 74 and 81.
    for (const int key : {50, 57, 62, 66}) stage.add(instrument("strings").play(pitchOf(key), 3.2), 0.4, 0.45);
    for (const int key : {55, 62, 67, 71}) stage.add(instrument("strings").play(pitchOf(key), 0.9), 3.6, 0.5);
    for (const int key : {50, 57, 66, 74}) stage.add(instrument("strings").play(pitchOf(key), 1.8), 4.5, 0.55);
    for (int i = 0; i < 4; i++)
        stage.add(bell(pitchOf(74 + (i % 2 ? 4 : 0) + (i == 3 ? 3 : 0)), 2), 4.5 + 0.22 * i, 0.25, 0.2);
}

// Something lies ahead.
void notice(Stage& stage, int) {
    stage.add(bell(pitchOf(79), 0.9), 0, 0.5, -0.2);
    stage.add(bell(pitchOf(84), 1.1), 0.15, 0.5, 0.2);
}

constexpr Effect effects[] = {
    {"sd-waves-00.wav", 8.1, waves, 0, 0.3, 0, true},
    {"sd-alarm-00.wav", 1.7, alarm, 0, 0.6, 0.2},
    {"sd-closetoport-00.wav", 2.2, nearPort, 0, 0.5, 0.3},
    {"sd-dolphin-00.wav", 1.7, dolphin, 0, 0.45, 0.15},
    {"sd-fire-00.wav", 1.5, fire, 0, 0.75, 0.25},
    {"sd-hit-00.wav", 0.7, strike, 0, 0.65, 0.15},
    {"sd-missed-00.wav", 1, miss, 0, 0.5, 0.1},
    {"sd-accessside-00.wav", 1.2, board, 0, 0.55, 0.15},
    {"sd-cast-00.wav", 1.5, order, 0, 0.55, 0.3},
    {"sd-cast-01.wav", 1.5, order, 1, 0.55, 0.3},
    {"sd-cast-02.wav", 1.4, order, 2, 0.65, 0.3},
    {"sd-cast-03.wav", 1.5, order, 3, 0.55, 0.3},
    {"sd-getpoints-01.wav", 0.4, countPoints, 0, 0.5, 0.1},
    {"sd-joy-00.wav", 0.16, tick, 0, 0.4, 0},
    {"sd-levelup-00.wav", 2, levelUp, 0, 0.6, 0.35},
    {"sd-newcity-00.wav", 7.8, discover, 0, 0.6, 0.5},
    {"sd-tone-01.wav", 1.3, notice, 0, 0.45, 0.3},
};

} // namespace

// The table lives as long as the program, so the span stays valid for its holder.
std::span<const Effect> seaEffects() { return effects; }
