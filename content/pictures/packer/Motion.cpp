/*
 * Reads two kinds of text list line by line and writes property lists, one for each animation row
 * or named block of particle lines. Text after "# " is dropped and blank lines are passed over. An
 * animation is written as soon as its row is read, so a bad row leaves the files of earlier rows
 * in place. Particle blocks are all gathered first, so a bad line there stops the work before a
 * file is written. Both makers return file names without the folder, and throw when a line can't
 * be understood.
 */
#include "content/pictures/packer/Motion.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <iomanip>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "platform/engine/Files.h"
#include "platform/engine/PropertyList.h"

namespace {

void write(const std::string& path, const engine::Value& value) {
    if (!engine::Files::replacePath(path, engine::PropertyList::write(value)))
        throw std::runtime_error("cannot write " + path);
}

// The blank after the sign counts: "#" directly before other text stays. Without a comment, find
// gives npos and substr keeps the whole line.
std::string withoutComment(const std::string& line) { return line.substr(0, line.find("# ")); }

std::string number(double value) {
    char text[32];
    std::snprintf(text, sizeof text, "%g", value);
    return text;
}

// The words of the lists and the keys that hold their numbers, in the order in which they stand there.
struct ParticleWord {
    const char* word;
    std::vector<const char*> keys;
};
// A line must hold as many numbers as its word has keys here, and they are handed out in this
// order: "life 2 ~ 0.5" sets particleLifespan to 2 and particleLifespanVariance to 0.5.
const ParticleWord particleWords[] = {
    {"life", {"particleLifespan", "particleLifespanVariance"}},
    {"angle", {"angle", "angleVariance"}},
    {"speed", {"speed", "speedVariance"}},
    {"size",
     {"startParticleSize", "startParticleSizeVariance", "finishParticleSize", "finishParticleSizeVariance"}},
    {"spread", {"sourcePositionVariancex", "sourcePositionVariancey"}},
    {"gravity", {"gravityx", "gravityy"}},
    {"color",
     {"startColorRed", "startColorGreen", "startColorBlue", "startColorAlpha", "finishColorRed", "finishColorGreen",
      "finishColorBlue", "finishColorAlpha"}},
};
constexpr int one = 1, sourceAlpha = 770, oneMinusSourceAlpha = 771; // OpenGL's names

// Words with a single text value are handled first, the rest through the table. If such a value is
// absent, the read fails, the word isn't found in the table either, and the line ends in the
// exception at the bottom.
void readParticleLine(engine::Value& cloud, const std::string& word, std::istringstream& rest) {
    std::string text;
    if (word == "picture" && rest >> text) return cloud.set("textureFileName", text);
    if (word == "rate" && rest >> text) return cloud.set("rate", text);
    if (word == "duration" && rest >> text) return cloud.set("duration", text == "forever" ? "-1" : text);
    if (word == "blend" && rest >> text) {
        cloud.set("blendFuncSource", engine::Value(sourceAlpha));
        // "light" adds the particle's colour to what lies beneath; other words give the usual
        // mixing by opacity.
        cloud.set("blendFuncDestination", engine::Value(text == "light" ? one : oneMinusSourceAlpha));
        return;
    }
    for (const ParticleWord& known : particleWords) {
        if (word != known.word) continue;
        for (const char* key : known.keys) {
            // Passes over the signs, so that text holds the next number or the stream has failed.
            // "8 ~ 2 -> 1 ~ 0" yields 8, 2, 1 and 0. The signs need blanks around them, since
            // "8~2" would be read as one word.
            while (rest >> text && (text == "~" || text == "->")) {
            }
            if (!rest) throw std::runtime_error(word + " wants " + std::to_string(known.keys.size()) + " numbers");
            cloud.set(key, text);
        }
        return;
    }
    throw std::runtime_error("what is " + word + "?");
}

std::string replaced(std::string pattern, char sign, int number) {
    // Replaces the first sign only. A pattern without the sign comes back unchanged, so callers
    // needn't ask whether "@" is there.
    if (const size_t at = pattern.find(sign); at != pattern.npos) pattern.replace(at, 1, std::to_string(number));
    return pattern;
}

} // namespace

std::set<std::string> makeAnimations(const std::string& list, const std::string& folder) {
    std::set<std::string> made;
    std::ifstream file(list);
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(withoutComment(line));
        std::string name, rate, pattern;
        if (!(words >> std::quoted(name))) continue;
        words >> rate >> std::quoted(pattern);
        // Starts with one empty list, so that the numbers before the first "|" have a place to go.
        std::vector<std::vector<int>> numbers(1);
        for (std::string range; words >> range;) {
            if (range == "|") {
                numbers.emplace_back();
                continue;
            }
            int first = 0, last = 0;
            if (std::sscanf(range.c_str(), "%d..%d", &first, &last) != 2 || pattern.find('*') == pattern.npos)
                throw std::runtime_error(name + ": NAME RATE PATTERN-*.png FIRST..LAST");
            // Both ends count: 0..7 gives eight frames.
            for (int number = first; number <= last; number++) numbers.back().push_back(number);
        }
        engine::Value animation, directions;
        // Without "@" there are as many headings as lists of numbers, so a row without "|" has
        // one.
        const size_t headings = pattern.find('@') == pattern.npos ? numbers.size() : 8;
        for (size_t heading = 0; heading < headings; heading++) {
            engine::Value frames;
            // Headings beyond the last list use that list again. With "@" and "0..3 | 0..5",
            // heading 0 plays four frames and headings 1 to 7 play six each.
            for (const int number : numbers[std::min(heading, numbers.size() - 1)])
                frames.append(replaced(replaced(pattern, '@', int(heading)), '*', number));
            directions.append(std::move(frames));
        }
        animation.set("FrameRate", rate);
        animation.set("Frames", std::move(directions));
        write(folder + "/" + name + ".amt.plist", animation);
        made.insert(name + ".amt.plist");
    }
    return made;
}

std::set<std::string> makeParticles(const std::string& list, const std::string& folder) {
    engine::Value clouds;
    std::ifstream file(list);
    std::string name;
    engine::Value cloud;
    // Stores the block read so far under its name and begins an empty one. It runs at each new
    // heading, and once more after the loop, because no heading follows the last block. Before the
    // first heading the name is empty and nothing is stored.
    const auto keep = [&] {
        if (!name.empty()) clouds.set(name + ".plist", std::move(cloud));
        cloud = {};
    };
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(withoutComment(line));
        std::string word;
        if (!(words >> word)) continue;
        if (word.front() == '[') {
            keep();
            // Cuts off the first and last signs: "[smoke]" becomes "smoke".
            name = word.substr(1, word.size() - 2);
        } else {
            readParticleLine(cloud, word, words);
        }
    }
    keep();

    std::set<std::string> made;
    for (const auto& [fileName, definition] : clouds.dict()) {
        engine::Value complete = definition;
        // The engine's rate is the number of particles over their life.
        const double alive = definition["rate"].toDouble() * definition["particleLifespan"].toDouble();
        // With 40 born each second and a life of 1.5 seconds, 60 are alive at once. The product
        // needs both values, so it waits until the block is complete, whatever the order of its
        // lines.
        complete.set("maxParticles", number(alive));
        write(folder + "/" + fileName, complete);
        made.insert(fileName);
    }
    return made;
}
