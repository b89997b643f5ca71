/*
 * Reads a tune from a text file and plays it into a stage. readTune collects patterns, parts and
 * the lines under [play]; playTune first adds up the bars of those lines to size the stage, then
 * goes through them again and plays each voice with its instrument. A voice comes either from
 * notes written in the part or from a pattern that accompany lays over the part's chords. Time is
 * counted in whole steps and becomes seconds only when a note is played.
 */
#include "content/sounds/maker/Tune.h"

#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "content/sounds/maker/Instruments.h"
#include "content/sounds/maker/Noises.h"

namespace {

struct Note {
    int key; // as pitchOf counts them
    // Both in steps, start from the beginning of the part.
    int start, steps;
    double strength = 1;
};

struct Pattern {
    // The chord roots are laid into the twelve keys from here up.
    int lowest = 0;
    std::vector<std::string> steps;
};

struct Part {
    // Set by the chords line alone, so a part without one has no length and the next part starts
    // on top of it.
    int bars = 0;
    std::vector<std::vector<std::string>> chords;
    std::map<std::string, std::vector<Note>> voices;
};

struct Tune {
    // Seconds per step, before playTune stretches it.
    double step = 0.25;
    int bar = 8;
    bool ends = false;
    std::map<std::string, Pattern> patterns;
    std::map<std::string, Part> parts;
    std::vector<std::string> order; // the lines under [play]
};

// Half steps above C, as octaves are counted from C.
int keyOfLetter(char letter) {
    constexpr int keys[] = {9, 11, 0, 2, 4, 5, 7}; // A to G
    if (letter < 'A' || letter > 'G') throw std::runtime_error(std::string("no such note: ") + letter);
    return keys[letter - 'A'];
}

// Reads "F#" or "Bb" and moves past it.
int readKey(const std::string& word, size_t& at) {
    int key = keyOfLetter(word.at(at++));
    if (at < word.size() && word[at] == '#') key++, at++;
    else if (at < word.size() && word[at] == 'b') key--, at++;
    return key;
}

int readPitch(const std::string& word, size_t& at) {
    const int key = readKey(word, at);
    // The octave is one digit: A4 gives 9 + 12 * 5 = 69, the key that pitchOf maps to 440.
    return key + 12 * (word.at(at++) - '0' + 1);
}

std::vector<Note> readVoice(std::istringstream& words, int bar) {
    std::vector<Note> notes;
    int time = 0;
    for (std::string word; words >> word;) {
        if (word == "|") {
            // A note may last past a bar's end, but each bar line must stand at a multiple of bar.
            if (time % bar)
                throw std::runtime_error("a bar ends too early or too late at step " + std::to_string(time));
            continue;
        }
        const size_t colon = word.find(':');
        // A4:3 lasts three steps, A4 alone lasts one. A word that starts with - is a rest and only
        // moves the time.
        const int steps = colon == word.npos ? 1 : std::stoi(word.substr(colon + 1));
        size_t at = 0;
        if (word[0] != '-') notes.push_back({readPitch(word, at), time, steps});
        time += steps;
    }
    return notes;
}

std::vector<std::vector<std::string>> readChords(std::istringstream& words) {
    // Bar lines stand between bars: "C | G Am" makes two. One at the end would open a further,
    // empty bar.
    std::vector<std::vector<std::string>> bars(1);
    for (std::string word; words >> word;) {
        if (word == "|") bars.emplace_back();
        else bars.back().push_back(word);
    }
    return bars;
}

Tune readTune(const std::string& path) {
    Tune tune;
    std::ifstream file(path);
    std::string part;
    for (std::string line; std::getline(file, line);) {
        // A remark needs a blank after its #, so F#4 and F#m stay whole.
        std::istringstream words(line.substr(0, line.find("# ")));
        std::string word;
        if (!(words >> word)) continue;
        if (word[0] == '[') {
            part = word.substr(1, word.size() - 2);
        } else if (part == "play") {
            tune.order.push_back(line);
        } else if (word == "step") {
            words >> tune.step;
        } else if (word == "bar") {
            // Must come before the voices, which are checked against the bar length as they are
            // read.
            words >> tune.bar;
        } else if (word == "ends") {
            tune.ends = true;
        } else if (word == "pattern") {
            std::string name, lowest;
            words >> name >> lowest;
            size_t at = 0;
            Pattern& pattern = tune.patterns[name];
            pattern.lowest = readPitch(lowest, at);
            for (std::string step; words >> step;) pattern.steps.push_back(step);
        } else if (word == "chords") {
            tune.parts[part].chords = readChords(words);
            tune.parts[part].bars = int(tune.parts[part].chords.size());
        } else {
            // A word that is no keyword names a voice of the current part. A second line for the
            // same voice replaces the first.
            tune.parts[part].voices[word] = readVoice(words, tune.bar);
        }
    }
    return tune;
}

// The key of a chord's note by its number in the scale above the root: 1, 3, 5, 7, then the next octave.
int keyInChord(const std::string& chord, int number, int lowest) {
    size_t at = 0;
    const int root = readKey(chord, at);
    const bool minor = chord.find('m') != chord.npos;
    // Number 8 is degree 0 one octave up, the root again.
    const int octave = (number - 1) / 7, degree = (number - 1) % 7;
    const int above = degree == 0 ? 0 : degree == 2 ? (minor ? 3 : 4) : degree == 4 ? 7 : degree == 6 ? 10 : 2;
    // The remainder is taken twice because it can be negative in C++. Am, number 3, lowest 48: 9 -
    // 48 leaves -3, then 9, so 48 + 9 + 3 = 60, a C.
    return lowest + ((root - lowest) % 12 + 12) % 12 + above + 12 * octave;
}

// Walks the part step by step and lets one note sound at a time. A number starts a note, a dot
// holds it, and the first step of a bar is played stronger. The pattern runs on across bar lines
// if its length does not divide the bar. It must begin with a number, as a dot there has nothing
// to hold and std::stoi throws.
std::vector<Note> accompany(const Pattern& pattern, const Part& part, int bar) {
    std::vector<Note> notes;
    std::string chord, held;
    for (int time = 0; time < part.bars * bar; time++) {
        const auto& chords = part.chords[size_t(time / bar)];
        // Chords share a bar evenly: with 8 steps and two chords, steps 0 to 3 get the first and 4
        // to 7 the second.
        const std::string& now = chords[size_t(time % bar) * chords.size() / size_t(bar)];
        const std::string& word = pattern.steps[size_t(time) % pattern.steps.size()];
        if (word != ".") held = word;
        // A note that would ring into another chord is played again.
        if (word != "." || now != chord)
            notes.push_back({keyInChord(now, std::stoi(held), pattern.lowest), time, 0, time % bar ? 0.8 : 1.0});
        // Notes begin with 0 steps and grow here. There is one to grow from the first step on,
        // since chord starts out empty and differs from any chord read.
        notes.back().steps++;
        chord = now;
    }
    return notes;
}

} // namespace

Stage playTune(const std::string& path, int higher, double slower) {
    const Tune tune = readTune(path);
    const double step = tune.step * slower;
    int length = 0;
    // The part's name must open the line, since it is cut off at the first blank. An unknown name
    // throws.
    for (const std::string& line : tune.order)
        length += tune.parts.at(line.substr(0, line.find(' '))).bars * tune.bar;

    constexpr double lastRing = 2.5;
    // A looping tune gets exactly its own length, so it comes round in time; one that ends gets
    // 2.5 seconds more to ring out.
    Stage stage(length * step + (tune.ends ? lastRing : 0), !tune.ends);
    int start = 0;
    for (const std::string& line : tune.order) {
        std::istringstream words(line);
        std::string name;
        words >> name;
        const Part& part = tune.parts.at(name);
        for (std::string word; words >> word;) {
            const std::string voice = word.substr(0, word.find('='));
            const Instrument& player = instrument(word.substr(word.find('=') + 1));
            // A pattern goes before a voice of the same name in the part.
            const auto pattern = tune.patterns.find(voice);
            for (const Note& note : pattern == tune.patterns.end() ? part.voices.at(voice)
                                                                   : accompany(pattern->second, part, tune.bar)) {
                // People are never quite together, nor quite as loud as before.
                const double late = 0.008 * (1 + noise()), strength = note.strength * (1 + 0.1 * noise());
                // Notes stop at 0.94 of their length, so that repeated ones stay apart.
                stage.add(player.play(pitchOf(note.key + higher), note.steps * step * 0.94),
                          (start + note.start) * step + late, player.loudness * strength, player.place);
            }
        }
        // Moves on only after all players of the line, who start together.
        start += part.bars * tune.bar;
    }
    // The room comes first so that the fade takes its echo down too, and level comes last so that
    // the peak really is 0.7.
    stage.addRoom(0.5, 0.55);
    if (tune.ends) stage.fadeOut(1);
    stage.level(0.7);
    return stage;
}
