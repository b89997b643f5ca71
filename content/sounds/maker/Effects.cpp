/*
 * Composes short sound effects from simple noises and notes and writes each to its own WAV file.
 * Every effect has a function that adds sounds to a Stage, giving each a start in seconds, a
 * loudness and often a place to one side. The tables of effects name the function, its kind, the
 * length and the final treatment. makeEffects() goes through this table and those of seaEffects()
 * and handEffects(), and treats their entries alike.
 */
#include "content/sounds/maker/Effects.h"

#include <cmath>
#include <string>

#include "content/sounds/maker/Instruments.h"
#include "content/sounds/maker/Noises.h"

namespace {

// Kind 0 is a single low knock; any other kind starts higher and adds a second knock 45
// milliseconds later.
void touch(Stage& stage, int kind) {
    stage.add(knock(kind ? 620 : 410, 0.12), 0, 1);
    if (kind) stage.add(knock(830, 0.1), 0.045, 0.6);
}

void turnPage(Stage& stage, int) {
    // The second rustle starts before the first has ended and sweeps down where the first sweeps
    // up, from the other side, so both are heard as one movement.
    stage.add(rustle(0.26, 1800, 5200, 0.7), 0, 1, -0.3);
    stage.add(rustle(0.2, 3800, 1600, 0.5), 0.17, 0.7, 0.35);
    stage.add(knock(240, 0.08), 0.33, 0.07, 0.4);
}

void countCoins(Stage& stage, int) {
    // Each coin is a little higher and softer than the last, from .9 down to .42. The absolute
    // value lets chance raise the pitch but not lower it below the rising base. The bell comes at
    // .4, just after the last coin.
    for (int i = 0; i < 9; i++) {
        stage.add(clink(2300 + 1500 * std::abs(noise()) + 90 * i), 0.045 * i + 0.012 * noise(), 0.9 - 0.06 * i,
                  0.5 * noise());
    }
    stage.add(bell(pitchOf(88), 0.7), 0.4, 0.35);
}

// The harbour greets in its own way: gulls, a ship's bell, or water between the piles.
void greetFromPort(Stage& stage, int kind) {
    // Two overlapping swells carry the water through to 3.3 of the 3.8 seconds, whatever the kind
    // adds.
    stage.add(rustle(3.2, 260, 420, 0.1), 0, 1.1, -0.4);
    stage.add(rustle(2.4, 500, 280, 0.1), 0.9, 0.9, 0.4);
    // Calls come .3 seconds apart, each lower and shorter: four calls from .3 on end with one at
    // 1.2 that lasts .28 seconds.
    const auto gulls = [&](double at, double place, int calls) {
        for (int i = 0; i < calls; i++)
            stage.add(gull(820 - 35 * i + 40 * noise(), 0.34 - 0.02 * i), at + i * 0.3, 0.15, place);
    };
    // The comma keeps both groups of gulls under the one condition.
    if (kind == 0) gulls(0.3, -0.6, 4), gulls(1.7, 0.5, 3);
    if (kind == 1)
        for (const double at : {0.3, 0.62, 1.5, 1.82}) stage.add(bell(740, 1.6), at, 0.2, 0.2);
    if (kind == 2) {
        gulls(1.2, 0.7, 3);
        for (int i = 0; i < 7; i++)
            stage.add(knock(150 + 30 * noise(), 0.15), 0.25 + 0.38 * i + 0.06 * noise(), 0.3, -0.3);
    }
}

// Four notes of a harp and what the season adds.
void ringInSeason(Stage& stage, int season) {
    constexpr int tunes[][6] = {
        {74, 78, 81, 86, 85, 90}, // spring climbs
        {76, 81, 85, 88, 93, 88}, // summer shines
        {83, 79, 76, 74, 71, 76}, // autumn falls
        {69, 76, 72, 81, 76, 84}, // winter stands still
    };
    // Seasons count from 1, so the table's kinds must stay within 1 to 4.
    const int* keys = tunes[season - 1];
    for (int i = 0; i < 6; i++) {
        // The harp plays twelve keys below the bells and wanders from -.5 to .5, while the bells
        // go the opposite way. In winter each note has its bell; otherwise the second, fourth and
        // sixth do.
        stage.add(pluck(pitchOf(keys[i] - 12), 2, 0.4), 0.19 * i, 0.8, -0.5 + 0.2 * i);
        if (season == 4 || i % 2) stage.add(bell(pitchOf(keys[i]), 1.6), 0.19 * i, 0.16, 0.5 - 0.2 * i);
    }
    if (season == 3) stage.add(rustle(1.6, 700, 2400, 0.3), 0.2, 0.5);
    if (season == 4) stage.add(rustle(2, 1500, 900, 0), 0.1, 0.4);
}

// The canvas fills, a rope groans in its block, and water begins to run along the hull.
void setSail(Stage& stage, int) {
    // The parts overlap on purpose: the five quick knocks fall between .26 and .44, when the first
    // stretch of water has already begun.
    stage.add(rustle(0.3, 240, 900, 0.4), 0, 1, -0.2);
    stage.add(knock(95, 0.25), 0.14, 0.8, -0.2);
    for (int i = 0; i < 5; i++) stage.add(knock(210 + 14 * i, 0.06), 0.26 + 0.045 * i, 0.12, 0.3);
    stage.add(rustle(1.5, 420, 900, 0.15), 0.2, 0.8, -0.1);
    stage.add(rustle(1.1, 900, 500, 0.2), 0.5, 0.5, 0.3);
}

// A small secret is found.
void giggle(Stage& stage, int) {
    constexpr int keys[] = {84, 88, 86, 91, 96};
    // The remainder spreads the notes over three places: -.3, 0, .3, -.3, 0.
    for (int i = 0; i < 5; i++) stage.add(pluck(pitchOf(keys[i]), 0.6, 0.6), 0.08 * i, 0.7, 0.3 * (i % 3 - 1));
}

// A goal is reached: three bells climb, and a harp runs after them.
void celebrate(Stage& stage, int) {
    constexpr int keys[] = {79, 83, 86, 91};
    for (int i = 0; i < 4; i++) {
        // Each harp note follows its bell by .06 seconds from the opposite side. The bells grow
        // from .22 to .37 as they climb.
        stage.add(bell(pitchOf(keys[i]), 1.4), 0.13 * i, 0.22 + 0.05 * i, -0.4 + 0.25 * i);
        stage.add(pluck(pitchOf(keys[i] - 12), 1.2, 0.4), 0.13 * i + 0.06, 0.6, 0.4 - 0.25 * i);
    }
}

// The length must leave room for the last sound: the final bell of celebrate starts at .39 and
// rings 1.4 seconds, which fits into 1.9.
constexpr Effect effects[] = {
    {"sd-tuchbutton-00.wav", 0.15, touch, 0, 0.5, 0},     {"sd-tuchbutton-01.wav", 0.18, touch, 1, 0.45, 0},
    {"sd-turnpages-00.wav", 0.5, turnPage, 0, 0.5, 0.05}, {"sd-exchange-01.wav", 1.2, countCoins, 0, 0.6, 0.2},
    {"sd-port-00.wav", 3.8, greetFromPort, 0, 0.55, 0.3}, {"sd-port-01.wav", 3.8, greetFromPort, 1, 0.55, 0.3},
    {"sd-port-02.wav", 3.8, greetFromPort, 2, 0.55, 0.3}, {"sd-season-01.wav", 3.6, ringInSeason, 1, 0.6, 0.6},
    {"sd-season-02.wav", 3.6, ringInSeason, 2, 0.6, 0.6}, {"sd-season-03.wav", 3.6, ringInSeason, 3, 0.6, 0.6},
    {"sd-season-04.wav", 3.6, ringInSeason, 4, 0.6, 0.6}, {"sd-sailing-00.wav", 1.8, setSail, 0, 0.45, 0.15},
    {"sd-tone-02.wav", 1.9, celebrate, 0, 0.5, 0.4},      {"sd-tone-00.wav", 1.1, giggle, 0, 0.5, 0.3},
};

} // namespace

void makeEffects(const std::string& folder) {
    for (const std::span<const Effect> group : {std::span<const Effect>(effects), seaEffects(), handEffects()}) {
        for (const Effect& effect : group) {
            Stage stage(effect.seconds, effect.loops);
            effect.play(stage, effect.kind);
            // The order matters: the echo is added before the fade, so that it fades too, and the
            // level is set last, on the finished sound. A loop skips the fade, which would leave a
            // dip at each return.
            if (effect.room > 0) stage.addRoom(effect.room, 0.4);
            if (!effect.loops) stage.fadeOut(0.1);
            stage.level(effect.height);
            stage.writeWav(folder + "/" + effect.name);
        }
    }
}
