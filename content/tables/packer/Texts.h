#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "content/tables/packer/Faults.h"

// All texts that the player reads, by key. They come from lines "KEY = text" under texts/ and from the Name
// columns of the tables. "{OTHER_KEY}" in a text stands for that text, and "KEY_2001.. = Ada, Bo, Cid" gives
// KEY_2001, KEY_2002 and so on.
class Texts {
public:
    void readFolder(const std::filesystem::path& folder);
    // A key may come again with the same text only.
    void add(const std::string& key, const std::string& text, const Place& place);
    void require(const std::string& key, const Place& place) const;

    // The strings file of the game.
    std::string packed() const;

private:
    struct Text {
        std::string text;
        Place place;
    };

    void readFile(const std::filesystem::path& path);
    std::string filledIn(const Text& text) const;
    void addNumbered(const std::string& key, const std::string& list, const Place& place);

    std::map<std::string, Text> texts;
};
