#include "content/sounds/maker/Effects.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>

#include "content/sounds/maker/Instruments.h"
#include "content/sounds/maker/Sound.h"

namespace {

constexpr double turn = 2 * std::numbers::pi;

double pitchOf(int key) { return 440 * std::pow(2, (key - 69) / 12.0); }

// A knuckle on wood.
Samples knock(double pitch, double seconds) {
    Samples sound(samplesIn(seconds));
    double moment = 0;
    float dull = 0;
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        moment += pitch * (1 + 0.7 * std::exp(-second * 180)) / sampleRate;
        dull += (noise() - dull) * 0.3f;
        const double body = std::sin(turn * moment) * std::exp(-second * 42) +
                            0.35 * std::sin(turn * moment * 2.42) * std::exp(-second * 75);
        sound[i] = float(std::min(1.0, second / 0.0008)) * (float(body) + dull * float(std::exp(-second * 260)));
    }
    return sound;
}

// Noise between two pitches that swells up to its middle, as paper and water do. Rough makes it crackle.
Samples rustle(double seconds, double low, double high, double rough) {
    Samples sound(samplesIn(seconds));
    float above = 0, below = 0, grain = 1;
    for (size_t i = 0; i < sound.size(); i++) {
        const double part = double(i) / double(sound.size());
        const double pitch = low + (high - low) * part;
        if (i % 90 == 0) grain = float(1 - rough * (0.5 + 0.5 * noise()));
        const float in = noise();
        above += (in - above) * float(1 - std::exp(-turn * pitch * 1.6 / sampleRate));
        below += (above - below) * float(1 - std::exp(-turn * pitch * 0.5 / sampleRate));
        sound[i] = (above - below) * grain * float(std::pow(std::sin(std::numbers::pi * std::pow(part, 0.6)), 1.5));
    }
    return sound;
}

// A coin that falls on others.
Samples clink(double pitch) {
    constexpr double partials[] = {1, 1.47, 2.09, 2.56, 3.9};
    Samples sound(samplesIn(0.3));
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        double sum = 0, decay = 16;
        for (const double partial : partials) {
            sum += std::sin(turn * pitch * partial * second) * std::exp(-second * decay) * 0.3;
            decay += 9;
        }
        sound[i] = float(sum * std::min(1.0, second / 0.001));
    }
    return sound;
}

// A gull calls: a voice that breaks upwards and falls.
Samples gull(double pitch, double seconds) {
    Samples sound(samplesIn(seconds));
    double moment = 0;
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate, part = second / seconds;
        const double bend = 0.75 + 0.55 * std::sin(std::numbers::pi * std::pow(part, 0.45)) - 0.2 * part;
        moment += pitch * bend * (1 + 0.02 * std::sin(turn * 27 * second)) / sampleRate;
        const double voice =
            std::sin(turn * moment) + 0.5 * std::sin(2 * turn * moment) + 0.3 * std::sin(3 * turn * moment);
        sound[i] = float(voice * std::pow(std::sin(std::numbers::pi * part), 0.7) * 0.5);
    }
    return sound;
}

void touch(Stage& stage, int kind) {
    stage.add(knock(kind ? 620 : 410, 0.12), 0, 1);
    if (kind) stage.add(knock(830, 0.1), 0.045, 0.6);
}

void turnPage(Stage& stage, int) {
    stage.add(rustle(0.26, 1800, 5200, 0.7), 0, 1, -0.3);
    stage.add(rustle(0.2, 3800, 1600, 0.5), 0.17, 0.7, 0.35);
    stage.add(knock(240, 0.08), 0.33, 0.07, 0.4);
}

void countCoins(Stage& stage, int) {
    for (int i = 0; i < 9; i++) {
        stage.add(clink(2300 + 1500 * std::abs(noise()) + 90 * i), 0.045 * i + 0.012 * noise(), 0.9 - 0.06 * i,
                  0.5 * noise());
    }
    stage.add(bell(pitchOf(88), 0.7), 0.4, 0.35);
}

// The harbour greets in its own way: gulls, a ship's bell, or water between the piles.
void greetFromPort(Stage& stage, int kind) {
    stage.add(rustle(3.2, 260, 420, 0.1), 0, 1.1, -0.4);
    stage.add(rustle(2.4, 500, 280, 0.1), 0.9, 0.9, 0.4);
    const auto gulls = [&](double at, double place, int calls) {
        for (int i = 0; i < calls; i++)
            stage.add(gull(820 - 35 * i + 40 * noise(), 0.34 - 0.02 * i), at + i * 0.3, 0.15, place);
    };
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
    const int* keys = tunes[season - 1];
    for (int i = 0; i < 6; i++) {
        stage.add(pluck(pitchOf(keys[i] - 12), 2, 0.4), 0.19 * i, 0.8, -0.5 + 0.2 * i);
        if (season == 4 || i % 2) stage.add(bell(pitchOf(keys[i]), 1.6), 0.19 * i, 0.16, 0.5 - 0.2 * i);
    }
    if (season == 3) stage.add(rustle(1.6, 700, 2400, 0.3), 0.2, 0.5);
    if (season == 4) stage.add(rustle(2, 1500, 900, 0), 0.1, 0.4);
}

// The canvas fills, a rope groans in its block, and water begins to run along the hull.
void setSail(Stage& stage, int) {
    stage.add(rustle(0.3, 240, 900, 0.4), 0, 1, -0.2);
    stage.add(knock(95, 0.25), 0.14, 0.8, -0.2);
    for (int i = 0; i < 5; i++) stage.add(knock(210 + 14 * i, 0.06), 0.26 + 0.045 * i, 0.12, 0.3);
    stage.add(rustle(1.5, 420, 900, 0.15), 0.2, 0.8, -0.1);
    stage.add(rustle(1.1, 900, 500, 0.2), 0.5, 0.5, 0.3);
}

// A goal is reached: three bells climb, and a harp runs after them.
void celebrate(Stage& stage, int) {
    constexpr int keys[] = {79, 83, 86, 91};
    for (int i = 0; i < 4; i++) {
        stage.add(bell(pitchOf(keys[i]), 1.4), 0.13 * i, 0.22 + 0.05 * i, -0.4 + 0.25 * i);
        stage.add(pluck(pitchOf(keys[i] - 12), 1.2, 0.4), 0.13 * i + 0.06, 0.6, 0.4 - 0.25 * i);
    }
}

struct Effect {
    const char* name;
    double seconds;
    void (*play)(Stage& stage, int kind);
    int kind;
    double height, room;
};

const Effect effects[] = {
    {"sd-tuchbutton-00.wav", 0.15, touch, 0, 0.5, 0},     {"sd-tuchbutton-01.wav", 0.18, touch, 1, 0.45, 0},
    {"sd-turnpages-00.wav", 0.5, turnPage, 0, 0.5, 0.05}, {"sd-exchange-01.wav", 1.2, countCoins, 0, 0.6, 0.2},
    {"sd-port-00.wav", 3.8, greetFromPort, 0, 0.55, 0.3}, {"sd-port-01.wav", 3.8, greetFromPort, 1, 0.55, 0.3},
    {"sd-port-02.wav", 3.8, greetFromPort, 2, 0.55, 0.3}, {"sd-season-01.wav", 3.6, ringInSeason, 1, 0.6, 0.6},
    {"sd-season-02.wav", 3.6, ringInSeason, 2, 0.6, 0.6}, {"sd-season-03.wav", 3.6, ringInSeason, 3, 0.6, 0.6},
    {"sd-season-04.wav", 3.6, ringInSeason, 4, 0.6, 0.6}, {"sd-sailing-00.wav", 1.8, setSail, 0, 0.45, 0.15},
    {"sd-tone-02.wav", 1.9, celebrate, 0, 0.5, 0.4},
};

} // namespace

void makeEffects(const std::string& folder) {
    for (const Effect& effect : effects) {
        Stage stage(effect.seconds, false);
        effect.play(stage, effect.kind);
        if (effect.room > 0) stage.addRoom(effect.room, 0.4);
        stage.fadeOut(0.1);
        stage.level(effect.height);
        stage.writeWav(folder + "/" + effect.name);
    }
}
