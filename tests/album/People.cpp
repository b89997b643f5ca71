/*
 * Reads the story's scripts as plain text and shows what was found in the game's own message
 * boxes. readCast() goes through six chapters line by line and keeps a portrait and the longest
 * speech for each speaker, and showPeople() puts these into boxes, one after the other.
 * showFirstWords() reads no text: it lets the scripts run and taps its way through them.
 */
#include <map>
#include <regex>

#include "platform/engine/Files.h"
#include "script/ScriptMgr.h"
#include "tests/album/Album.h"
#include "ui/toolkit/TRMessageBox.h"

// Everybody in the story with the longest speech that he makes.

namespace {

struct Person {
    std::string portrait, speech;
    bool asks = false;
};

// As the packed chapters have them: `boom "Tum."` and `boom("Tum?", ...`. Who holds a bill or has an errand stands above
// his words.
std::map<std::string, Person> readCast() {
    std::map<std::string, Person> cast;
    // Turns `boom = speaker "Tum"` into the name boom and the portrait Tum. The raw strings need
    // their own delimiter, re, because the patterns contain a bracket followed by a quote, which
    // would end a plain one.
    const std::regex casting(R"re((\w+) = speaker "([^"]+)")re");
    // The second group matches only when a bracket stands before the speech, and that is what
    // marks a question. Escaped quotes don't end the speech.
    const std::regex saying(R"re((?:^|\W)(\w+) ?(\()?"((?:[^"\\]|\\.)*)")re");
    const std::regex holder(R"re((?:by|from) = (\w+))re"), question(R"re((asks|thanks) = "((?:[^"\\]|\\.)*)")re");
    std::string asking;
    const auto hear = [&](const std::string& name, std::string speech, bool asks) {
        const auto person = cast.find(name);
        speech =
            std::regex_replace(std::regex_replace(speech, std::regex(R"(\\")"), "\""), std::regex("%s"), "300,000");
        // Names that were never cast are passed over, so a casting must be read before the words.
        // Lengths are compared after the replacements: "%s coins" counts as 13 characters, not 8.
        // Of two equally long speeches the first stays.
        if (person == cast.end() || speech.size() <= person->second.speech.size()) return;
        person->second.speech = speech;
        person->second.asks = asks;
    };
    for (const char* chapter :
         {"00-words", "10-first-hour", "20-slate-sea", "30-amber-gulf", "40-far-seas", "50-errands"}) {
        // A chapter that can't be read counts as empty and adds nobody, without stopping the rest.
        const std::string text =
            engine::Files::readPath(engine::Files::writablePath() + "scripts/" + chapter + ".lua").value_or("");
        std::istringstream lines(text);
        for (std::string line; std::getline(lines, line);) {
            std::smatch found;
            // Casting is tried first, since `speaker "Tum"` would also pass for somebody called
            // speaker who says Tum. Casting a name again wipes the speech kept so far.
            if (std::regex_search(line, found, casting)) cast[found[1]] = {found[2], ""};
            else if (std::regex_search(line, found, saying)) hear(found[1], found[3], found[2].matched);
            // The holder is remembered from line to line until another is named. He is looked for
            // before the question, so both may stand on one line.
            if (std::regex_search(line, found, holder)) asking = found[1];
            if (std::regex_search(line, found, question)) hear(asking, found[2], found[1] == "asks");
        }
    }
    return cast;
}

void showPeople(Album& album) {
    album.beginGame();
    for (const auto& [name, person] : readCast()) {
        TRMessageBox* box = person.asks ? TRMessageBox::showFreeWithNpc(person.speech, "Pay the bill", "Not today",
                                                                        person.portrait, nullptr)
                                        : TRMessageBox::showOKWithNpc(person.speech, person.portrait);
        album.play(1);
        album.save(name);
        box->hide();
        album.play(1);
    }
}

// The first minute of a new game, told by its scripts.
void showFirstWords(Album& album) {
    album.beginGame([] { ScriptMgr::singleton()->initialize(); });
    // Frames pass faster here than a script can speak.
    for (const char* name : {"barnaby", "hat", "form"}) {
        ScriptMgr::singleton()->waitForScripts();
        album.play(1);
        album.save(name);
        album.tap({480, 320});
    }
    ScriptMgr::singleton()->waitForScripts();
    album.play(2);
    album.save("guide");
}

const Room people{"People", showPeople}, firstWords{"FirstWords", showFirstWords};

} // namespace
