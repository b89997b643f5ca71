// Makes the sound effects of the game, or one piece of its music.
#include <cstdio>
#include <exception>
#include <string>

#include "content/sounds/maker/Effects.h"
#include "content/sounds/maker/Tune.h"

int main(int count, char** arguments) {
    try {
        if (count == 3 && std::string(arguments[1]) == "effects") return makeEffects(arguments[2]), 0;
        if (count == 5) {
            // The output file comes second on the command line, before the two numbers. stoi and
            // stod throw when a word doesn't begin with a number, and the program then ends with
            // 1.
            playTune(arguments[1], std::stoi(arguments[3]), std::stod(arguments[4])).writeMp3(arguments[2]);
            return 0;
        }
    } catch (const std::exception& error) {
        // Both branches above have at least three arguments, so arguments[1] exists here.
        return std::fprintf(stderr, "%s: %s\n", arguments[1], error.what()), 1;
    }
    std::fprintf(stderr, "usage: sound_maker effects FOLDER\n"
                         "       sound_maker TUNE FILE.mp3 HALF-TONES-HIGHER TIMES-SLOWER\n");
    return 2;
}
