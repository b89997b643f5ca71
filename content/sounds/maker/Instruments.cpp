/*
 * Makes the notes of a small band by calculation. Whistle, concertina and strings read a Wave, one
 * stored swing, at changing speed and shape it with swell(); guitar, harp, zither and bass start
 * from pluck(), and the chime from bell(). Marimba, drum and shaker are built directly from sines
 * and noise. instrument() finds a player by name in the band's table, while pluck() and bell()
 * also serve callers outside this file.
 */
#include "content/sounds/maker/Instruments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <string>

namespace {

constexpr double turn = 2 * std::numbers::pi;

// One swing of a sound that is made of overtones.
class Wave {
public:
    // The first strength belongs to the note itself, the second to twice its pitch, and so on. The
    // sum is not scaled, so more overtones make a louder wave.
    Wave(std::initializer_list<double> overtones) {
        for (size_t i = 0; i < table.size(); i++) {
            double number = 0, sum = 0;
            for (const double strength : overtones)
                sum += strength * std::sin(turn * ++number * double(i) / double(table.size() - 1));
            table[i] = float(sum);
        }
    }
    // At a moment counted in whole swings.
    float at(double moment) const {
        // Whole swings drop out: 3.25 becomes .25 and reads place 256 of 1024. The floor makes
        // this work for negative moments too, and the minimum below guards the case where the
        // fraction rounds up to 1.
        const double place = (moment - std::floor(moment)) * double(table.size() - 1);
        const auto left = size_t(place);
        const auto part = float(place - double(left));
        return table[left] * (1 - part) + table[std::min(left + 1, table.size() - 1)] * part;
    }

private:
    // 1024 steps and one more point that repeats the start, so that reading between two points
    // needs no wrap.
    std::array<float, 1025> table{};
};

// How a blown or bowed note swells and dies.
double swell(double second, double length, double rise, double fall) {
    // The fall begins after length, not before it: with a length of 1 and a fall of .1, the factor
    // is .25 at 1.05 and 0 at 1.1. Callers must therefore make their sound at least length + fall
    // long.
    const double up = std::min(1.0, second / rise), down = std::clamp((length + fall - second) / fall, 0.0, 1.0);
    return up * up * (3 - 2 * up) * down * down;
}

Samples whistle(double pitch, double seconds) {
    static const Wave wave{1, 0.32, 0.1, 0.05, 0.02};
    Samples sound(samplesIn(seconds + 0.12));
    double moment = 0;
    float breath = 0;
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        const double vibrato = 0.006 * std::clamp((second - 0.18) / 0.25, 0.0, 1.0) * std::sin(turn * 5.1 * second);
        const double scoop = -0.03 * std::exp(-second * 40);
        // The pitch changes all the time, so the swings are summed step by step; pitch times
        // second would make the wave jump. The note starts 3 percent flat and slides up, and the
        // vibrato sets in after .18 seconds.
        moment += pitch * (1 + vibrato + scoop) / sampleRate;
        breath += (noise() - breath) * 0.35f;
        const double loudness = swell(second, seconds, 0.045, 0.1) * (1 + 12 * vibrato);
        sound[i] = float(loudness) * (wave.at(moment) + breath * float(0.05 + 0.16 * std::exp(-second * 22)));
    }
    return sound;
}

Samples concertina(double pitch, double seconds) {
    static const Wave reed{1, 0.55, 0.62, 0.3, 0.34, 0.16, 0.2, 0.08, 0.1, 0.04, 0.05};
    Samples sound(samplesIn(seconds + 0.12));
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        const double bellows = 1 + 0.07 * std::sin(turn * 1.3 * second);
        // Two reeds slightly out of tune beat against each other: at 440 they lie 1.5 swings per
        // second apart.
        sound[i] = float(swell(second, seconds, 0.06, 0.1) * bellows *
                         (reed.at(pitch * 1.0018 * second) + reed.at(pitch * 0.9984 * second + 0.3)) * 0.4);
    }
    return sound;
}

Samples strings(double pitch, double seconds) {
    static const Wave bow{1, 0.5, 0.33, 0.24, 0.17, 0.12, 0.08, 0.05, 0.03};
    Samples sound(samplesIn(seconds + 0.5));
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        // This shifts time, not pitch. Its slope is what is heard, at most about .6 percent up or
        // down.
        const double sway = 0.0009 * std::sin(turn * 4.6 * second) / 4.6;
        sound[i] = float(swell(second, seconds, 0.28, 0.45) *
                         (bow.at(pitch * (second + sway)) + bow.at(pitch * 1.0031 * second + 0.2) +
                          bow.at(pitch * 0.9967 * (second - sway) + 0.6)) *
                         0.33);
    }
    return sound;
}

// The added seconds let the string ring on after the note's written end.
Samples guitar(double pitch, double seconds) { return pluck(pitch, seconds + 1.6, 0.5); }
Samples harp(double pitch, double seconds) { return pluck(pitch, seconds + 2.2, 0.34); }

// The string is pressed behind its bridge, and lets go.
Samples zither(double pitch, double seconds) {
    const Samples string = pluck(pitch, seconds + 2, 0.75);
    Samples sound(string.size());
    double place = 0;
    // Reads the string a little too fast at first, so the note starts 3.5 percent sharp and
    // settles. The reading gets ahead of the writing and stops before the string's end; the few
    // samples left stay 0.
    for (size_t i = 0; i < sound.size() && place + 1 < double(string.size()); i++) {
        const auto part = float(place - std::floor(place));
        sound[i] = string[size_t(place)] * (1 - part) + string[size_t(place) + 1] * part;
        place += 1 + 0.035 * std::exp(-double(i) / sampleRate * 14);
    }
    return sound;
}

// Bars of palm wood over gourds.
Samples marimba(double pitch, double) {
    // The length asked for is ignored, as a struck bar cannot be held. The upper tones die much
    // sooner than the lowest, which itself fades faster the higher the note.
    Samples sound(samplesIn(0.9));
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate, moment = turn * pitch * second;
        const double bar = std::sin(moment) * std::exp(-second * (3 + pitch / 160)) +
                           0.3 * std::sin(3.93 * moment) * std::exp(-second * 24) +
                           0.12 * std::sin(9.2 * moment) * std::exp(-second * 60);
        sound[i] = float(bar * std::min(1.0, second / 0.0015) * std::min(1.0, (0.9 - second) / 0.05));
    }
    return sound;
}

Samples bass(double pitch, double seconds) {
    Samples sound = pluck(pitch, seconds + 0.5, 0.16);
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        // A sine under the dark string gives it body. It is gone .25 seconds after the note's end,
        // well within the string's extra .5.
        const double body = swell(second, seconds, 0.012, 0.25) * std::exp(-second * 1.6);
        sound[i] += float(0.5 * body * std::sin(turn * pitch * second));
    }
    return sound;
}

// The frame drum of the sailors.
Samples drum(double pitch, double) {
    Samples sound(samplesIn(0.45));
    double moment = 0;
    float skin = 0;
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        // The pitch drops quickly after the stroke: for a pitch of 100 from 129 to 74. The note
        // asked for moves it just slightly.
        moment += (62 + pitch * 0.12 + 55 * std::exp(-second * 35)) / sampleRate;
        skin += (noise() - skin) * 0.12f;
        sound[i] = float(std::sin(turn * moment) * std::exp(-second * 11) + 0.9 * skin * std::exp(-second * 45));
    }
    return sound;
}

Samples shaker(double, double) {
    Samples sound(samplesIn(0.09));
    float last = 0;
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        const float grain = noise();
        // The difference between neighbouring samples takes out the low part of the noise and
        // leaves a hiss.
        sound[i] = (grain - last) * float(std::min(1.0, second / 0.012) * std::exp(-second * 60));
        last = grain;
    }
    return sound;
}

Samples chime(double pitch, double) { return bell(pitch, 2.5); }

constexpr Instrument band[] = {
    {"whistle", whistle, 0.17, -0.15}, {"concertina", concertina, 0.17, 0.25},
    {"strings", strings, 0.1, -0.1},   {"guitar", guitar, 0.62, 0.3},
    {"harp", harp, 0.3, -0.35},        {"bass", bass, 0.3, 0},
    {"drum", drum, 0.3, 0.05},         {"shaker", shaker, 0.05, -0.45},
    {"chime", chime, 0.1, 0.45},       {"zither", zither, 0.6, 0.2},
    {"marimba", marimba, 0.22, -0.25},
};

} // namespace

// Names must match exactly. The reference points into the static table and stays valid; an unknown
// name throws.
const Instrument& instrument(std::string_view name) {
    for (const Instrument& one : band)
        if (one.name == name) return one;
    throw std::runtime_error("nobody plays the " + std::string(name));
}

// A string is a delay line as long as one swing, filled with noise, that loses its edge with each round.
Samples pluck(double pitch, double seconds, double brightness) {
    // The averaging below delays by half a sample, which is taken off here. At 44100 samples per
    // second a pitch of 441 needs 100: 99 in the line, .5 from the averaging and .5 from the part.
    // The pitch must be far enough below the sample rate to leave several samples in the line.
    const double length = sampleRate / pitch - 0.5;
    Samples line(size_t(length), 0);
    float soft = 0, mean = 0, loudest = 0;
    for (float& value : line) {
        soft += (noise() - soft) * float(brightness);
        value = soft;
        mean += soft / float(line.size());
    }
    // Noise has a chance offset that the averaging would not remove, so it is taken out before the
    // loudest value is measured and scaled to 1.
    for (float& value : line) loudest = std::max(loudest, std::abs(value -= mean));
    for (float& value : line) value /= loudest;

    const double ring = std::clamp(900 / pitch, 1.6, 4.0); // low strings ring longer
    // One round takes 1 / pitch seconds, so after ring seconds the string has fallen to a
    // thousandth. At 300 it rings 3 seconds, or 900 rounds, and keeps about .992 in each.
    const auto keep = float(std::pow(0.001, 1 / (pitch * ring)));
    const auto part = float(length - std::floor(length)); // of a sample, or the string is out of tune
    Samples sound(samplesIn(seconds));
    float last = 0, lastSoft = 0;
    size_t at = 0;
    for (float& value : sound) {
        value = line[at];
        // Averaging with the sample before dulls the high tones first, as on a real string. The
        // next line blends two results to delay by the missing part of a sample.
        const float softer = 0.5f * (value + last) * keep;
        last = value;
        line[at] = softer * (1 - part) + lastSoft * part;
        lastSoft = softer;
        at = (at + 1) % line.size();
    }
    // The last 50 milliseconds run down to exactly 0, so a string that still rings ends without a
    // click. A shorter sound fades over its whole length.
    const size_t fade = std::min(sound.size(), samplesIn(0.05));
    for (size_t i = 0; i < fade; i++) sound[sound.size() - 1 - i] *= float(i) / float(fade);
    return sound;
}

Samples bell(double pitch, double seconds) {
    // Multiples such as 1.19 and 2.74 are not whole numbers, which makes the sound metallic. The
    // higher a partial lies, the faster it decays, so the strike is bright and the hum remains.
    constexpr struct {
        double pitch, loudness, decay;
    } partials[] = {
        {0.5, 0.25, 1.2}, {1, 1, 1.8},      {1.19, 0.35, 2.6}, {1.5, 0.25, 3},
        {2, 0.6, 2.8},    {2.74, 0.3, 4.5}, {3.76, 0.2, 7},    {5.2, 0.12, 11},
    };
    Samples sound(samplesIn(seconds));
    for (size_t i = 0; i < sound.size(); i++) {
        const double second = double(i) / sampleRate;
        double sum = 0;
        for (const auto& partial : partials) {
            sum += partial.loudness * std::exp(-second * partial.decay) *
                   std::sin(turn * pitch * partial.pitch * second);
        }
        // The first 2 milliseconds rise and the last 50 fall to 0, so neither end clicks, even
        // when the bell is cut short.
        sound[i] = float(sum * 0.4 * std::min(1.0, second / 0.002) * std::min(1.0, (seconds - second) / 0.05));
    }
    return sound;
}
