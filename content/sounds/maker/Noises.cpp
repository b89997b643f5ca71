/*
 * Builds short sounds sample by sample from sines and from random values that are filtered and
 * faded. Where a pitch bends, the turns made so far are added up in moment instead of multiplying
 * pitch by time, so the wave has no jump when the pitch changes. The makers return samples of
 * their own, and splash lays three of them into a stage. Those that call noise draw on one shared
 * sequence, so one more call changes the random sounds made after it.
 */
#include "content/sounds/maker/Noises.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr double turn = 2 * std::numbers::pi;

} // namespace

// Twelve keys double the pitch: key 81 gives 440 * 2 = 880 hertz.
double pitchOf(int key) { return 440 * std::pow(2, (key - 69) / 12.0); }

Samples knock(double pitch, double seconds) {
    Samples sound(samplesIn(seconds));
    double moment = 0;
    float dull = 0;
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        // Starts at 1.7 times the pitch and settles within about 30 milliseconds.
        moment += pitch * (1 + 0.7 * std::exp(-second * 180)) / sampleRate;
        dull += (noise() - dull) * 0.3f;
        const double body = std::sin(turn * moment) * std::exp(-second * 42) +
                            0.35 * std::sin(turn * moment * 2.42) * std::exp(-second * 75);
        sound[i] = float(std::min(1.0, second / 0.0008)) * (float(body) + dull * float(std::exp(-second * 260)));
    }
    return sound;
}

Samples rustle(double seconds, double low, double high, double rough) {
    Samples sound(samplesIn(seconds));
    float above = 0, below = 0, grain = 1;
    for (size_t i = 0; i < sound.size(); i++) {
        const double part = double(i) / double(sound.size());
        const double pitch = low + (high - low) * part;
        // A grain lasts 90 samples, about 2 milliseconds, at a height between 1 - rough and 1:
        // rough 0.9 lets it sink to 0.1.
        if (i % 90 == 0) grain = float(1 - rough * (0.5 + 0.5 * noise()));
        const float in = noise();
        // The first filter takes away what lies well above the pitch, the second follows what lies
        // well below it, and their difference is the band between.
        above += (in - above) * float(1 - std::exp(-turn * pitch * 1.6 / sampleRate));
        below += (above - below) * float(1 - std::exp(-turn * pitch * 0.5 / sampleRate));
        // part stays below 1, so the sine is not negative and its fractional power is defined. The
        // 0.6 puts the loudest moment at about 0.31 of the length.
        sound[i] = (above - below) * grain * float(std::pow(std::sin(std::numbers::pi * std::pow(part, 0.6)), 1.5));
    }
    return sound;
}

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

Samples gull(double pitch, double seconds) {
    Samples sound(samplesIn(seconds));
    double moment = 0;
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate, part = second / seconds;
        // The bend starts at 0.75, peaks near 1.26 after a fifth of the call and ends near 0.55.
        const double bend = 0.75 + 0.55 * std::sin(std::numbers::pi * std::pow(part, 0.45)) - 0.2 * part;
        moment += pitch * bend * (1 + 0.02 * std::sin(turn * 27 * second)) / sampleRate;
        const double voice =
            std::sin(turn * moment) + 0.5 * std::sin(2 * turn * moment) + 0.3 * std::sin(3 * turn * moment);
        sound[i] = float(voice * std::pow(std::sin(std::numbers::pi * part), 0.7) * 0.5);
    }
    return sound;
}

Samples boom(double pitch, double seconds) {
    Samples sound(samplesIn(seconds));
    double moment = 0;
    float dull = 0, duller = 0;
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        moment += pitch * (0.45 + 1.6 * std::exp(-second * 22)) / sampleRate;
        dull += (noise() - dull) * float(0.05 + 0.45 * std::exp(-second * 30));
        duller += (dull - duller) * 0.25f;
        const double blow = std::sin(turn * moment) * std::exp(-second * 7);
        sound[i] = float(std::min(1.0, second / 0.001) * blow) + duller * float(2.2 * std::exp(-second * 5));
    }
    return sound;
}

Samples glide(double from, double to, double seconds) {
    Samples sound(samplesIn(seconds));
    double moment = 0;
    for (size_t i = 0; i < sound.size(); i++) {
        const double part = double(i) / double(sound.size());
        // Equal times cover equal ratios: from 520 to 1050, halfway is about 739. Both pitches
        // must be above zero.
        moment += from * std::pow(to / from, part) / sampleRate;
        const double voice = std::sin(turn * moment) + 0.25 * std::sin(2 * turn * moment);
        sound[i] = float(0.7 * voice * std::pow(std::sin(std::numbers::pi * part), 0.6));
    }
    return sound;
}

void splash(Stage& stage, double at, double loudness, double place) {
    stage.add(boom(70, 0.3), at, 0.25 * loudness, place);
    stage.add(rustle(0.5, 2600, 900, 0.5), at, loudness, place);
    stage.add(rustle(0.7, 1200, 2600, 0.6), at + 0.16, 0.5 * loudness, -place);
}
