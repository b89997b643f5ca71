/*
 * Mixes sounds into two channels, adds the echo of a room, and writes the result as WAV or MP3.
 * Sounds come in through add; addRoom, fadeOut and level then change the whole mix in place, so
 * what is added after them misses their work. Level belongs last, because the others change the
 * loudest moment. Both writers take the same interleaved 16-bit samples and hand finished bytes to
 * write. The noise source stands apart from the stage and keeps its state between calls.
 */
#include "content/sounds/maker/Sound.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>
#include <random>
#include <stdexcept>

#include <lame/lame.h>

namespace {

// A delay that feeds itself, and grows duller as it does: one of the many echoes of a room.
struct Echo {
    explicit Echo(size_t length) : line(length) {}
    // The line is a ring: the value read now went in line.size() steps ago. Feedback must stay
    // below 1, or the echo grows instead of dying away.
    float step(float in, float feedback) {
        const float out = line[at];
        dull = out * 0.75f + dull * 0.25f;
        line[at] = in + dull * feedback;
        at = (at + 1) % line.size();
        return out;
    }
    Samples line;
    size_t at = 0;
    float dull = 0;
};

// Smears echoes into one another.
struct Smear {
    explicit Smear(size_t length) : line(length) {}
    // Reads the old value before overwriting it, so a sound comes out at once, turned over, and
    // again after each trip round the ring, weaker every time.
    float step(float in) {
        const float out = line[at] - in;
        line[at] = in + line[at] * 0.5f;
        at = (at + 1) % line.size();
        return out;
    }
    Samples line;
    size_t at = 0;
};

// Eight echoes of unequal length, 25 to 37 milliseconds, run side by side so that their repeats
// seldom meet; the smears then follow one another. Spread lengthens them all, which makes the two
// channels differ.
void addRoomTo(Samples& channel, size_t spread, float share, float feedback, bool loops) {
    std::vector<Echo> echoes;
    for (const size_t length : {1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617})
        echoes.emplace_back(length + spread);
    std::vector<Smear> smears;
    for (const size_t length : {556, 441, 341, 225}) smears.emplace_back(length + spread);
    // The echo is kept apart from the channel until the end, since a loop's second round must hear
    // the dry sound again. The first round only fills the delays, and its output is overwritten.
    Samples wet(channel.size());
    // What loops is heard as if it had played before.
    for (int round = loops ? 0 : 1; round < 2; round++) {
        for (size_t i = 0; i < channel.size(); i++) {
            float sum = 0;
            for (Echo& echo : echoes) sum += echo.step(channel[i] * 0.1f, feedback);
            for (Smear& smear : smears) sum = smear.step(sum);
            wet[i] = sum;
        }
    }
    for (size_t i = 0; i < channel.size(); i++) channel[i] += wet[i] * share;
}

// Lowest byte first, as WAV wants it: 44100 in four bytes becomes 44 AC 00 00 in hex.
void append(std::string& bytes, uint32_t value, int count) {
    for (int i = 0; i < count; i++) bytes += char(value >> (8 * i));
}

void write(const std::string& path, const std::string& bytes) {
    std::ofstream file(path, std::ios::binary);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    // A file that did not open fails here too, so one check covers opening and writing.
    if (!file.flush()) throw std::runtime_error("cannot write " + path);
}

} // namespace

float noise() {
    // Made once with a fixed seed and shared by all callers: the values depend on how many calls
    // came before.
    static std::minstd_rand source(11);
    return std::uniform_real_distribution<float>(-1, 1)(source);
}

Stage::Stage(double seconds, bool loops) : loops(loops), left(samplesIn(seconds)), right(samplesIn(seconds)) {}

void Stage::add(const Samples& sound, double atSecond, double loudness, double place) {
    // A start before zero becomes 0, as a negative number would not fit size_t.
    const size_t start = samplesIn(std::max(0.0, atSecond));
    // The squares of both shares add up to loudness squared, so a sound keeps its power wherever
    // it sits: in the middle each side gets 0.707. A place outside -1 to 1 would take the root of
    // a negative number.
    const auto toLeft = float(loudness * std::sqrt((1 - place) / 2));
    const auto toRight = float(loudness * std::sqrt((1 + place) / 2));
    for (size_t i = 0; i < sound.size(); i++) {
        size_t at = start + i;
        if (at >= left.size() && !loops) break;
        // On a loop of 8.1 seconds, a sound of 3.4 that starts at 6.75 ends at 2.05. Without a
        // loop the rest is cut off above.
        at %= left.size();
        left[at] += sound[i] * toLeft;
        right[at] += sound[i] * toRight;
    }
}

void Stage::addRoom(double share, double length) {
    // A length from 0 to 1 gives a feedback from 0.7 to 0.98, still below 1.
    const auto feedback = float(0.7 + 0.28 * length);
    addRoomTo(left, 0, float(share), feedback, loops);
    addRoomTo(right, 23, float(share), feedback, loops);
}

void Stage::fadeOut(double seconds) {
    const size_t length = std::min(left.size(), samplesIn(seconds));
    // Counts back from the end, so the last sample becomes exactly 0.
    for (Samples* channel : {&left, &right})
        for (size_t i = 0; i < length; i++) (*channel)[channel->size() - 1 - i] *= float(i) / float(length);
}

void Stage::level(double height) {
    // The small floor keeps a silent stage from dividing by zero. One factor serves both channels,
    // so places stay where they were.
    float loudest = 1e-6f;
    for (const Samples* channel : {&left, &right})
        for (const float sample : *channel) loudest = std::max(loudest, std::abs(sample));
    for (Samples* channel : {&left, &right})
        for (float& sample : *channel) sample *= float(height) / loudest;
}

std::vector<int16_t> Stage::interleaved() const {
    std::vector<int16_t> both;
    both.reserve(left.size() * 2);
    for (size_t i = 0; i < left.size(); i++) {
        for (const float sample : {left[i], right[i]})
            both.push_back(int16_t(std::lround(std::clamp(sample, -1.f, 1.f) * 32767)));
    }
    return both;
}

void Stage::writeWav(const std::string& path) const {
    const std::vector<int16_t> sound = interleaved();
    const auto size = uint32_t(sound.size() * 2);
    std::string bytes = "RIFF";
    // The size counts what follows these first 8 bytes: 36 of header and the samples.
    append(bytes, 36 + size, 4);
    bytes += "WAVEfmt ";
    append(bytes, 16, 4);
    append(bytes, 1, 2); // plain samples
    append(bytes, 2, 2);
    append(bytes, sampleRate, 4);
    append(bytes, sampleRate * 4, 4);
    append(bytes, 4, 2);
    append(bytes, 16, 2);
    bytes += "data";
    append(bytes, size, 4);
    bytes.append(reinterpret_cast<const char*>(sound.data()), size);
    write(path, bytes);
}

void Stage::writeMp3(const std::string& path) const {
    std::vector<int16_t> sound = interleaved();
    lame_t encoder = lame_init();
    lame_set_in_samplerate(encoder, sampleRate);
    lame_set_num_channels(encoder, 2);
    lame_set_brate(encoder, 128);
    lame_set_quality(encoder, 5);
    if (lame_init_params(encoder) < 0) throw std::runtime_error("the MP3 encoder does not start");
    std::vector<unsigned char> encoded(sound.size() * 2 + 7200);
    const auto room = int(encoded.size());
    // LAME wants the samples of one channel here, so left.size() and not sound.size().
    const int body = lame_encode_buffer_interleaved(encoder, sound.data(), int(left.size()), encoded.data(), room);
    const int end = lame_encode_flush(encoder, encoded.data() + body, room - body);
    if (body < 0 || end < 0) throw std::runtime_error("the MP3 encoder fails");
    // The first frame says how much silence the encoder added: players leave it out, and the loop has no gap.
    std::array<unsigned char, 2880> tag{};
    // Asked for after the flush, when the totals are known. A result larger than the buffer means
    // that the frame did not fit, and then nothing is copied.
    const size_t tagSize = lame_get_lametag_frame(encoder, tag.data(), tag.size());
    if (tagSize <= tag.size()) std::copy_n(tag.begin(), tagSize, encoded.begin());
    lame_close(encoder);
    write(path, std::string(encoded.begin(), encoded.begin() + body + end));
}
