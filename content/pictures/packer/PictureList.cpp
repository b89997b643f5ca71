/*
 * Parses the text list of pictures and multiplies its short forms out into plain rows. The words
 * of a line are first gathered into one row; that row is then spread over a range of numbers, and
 * each result over the states of a button. The finished rows join the list before the next line is
 * read, so "like=" finds rows above under their final names. A line that doesn't fit ends the
 * reading with an exception.
 */
#include "content/pictures/packer/PictureList.h"

#include <cstdio>
#include <fstream>
#include <iomanip>
#include <sstream>
#include <stdexcept>

namespace {

std::string withNumber(std::string name, int number) {
    if (const size_t star = name.find('*'); star != name.npos) name.replace(star, 1, std::to_string(number));
    return name;
}

std::vector<PictureRow> oneForEachNumber(const PictureRow& row) {
    // The first value that reads as a range, in the order of the keys, is the one spread out. With
    // "turn=0..2", "ship-*.png" becomes ship-0.png to ship-2.png, with turn 0, 1 and 2. Without a
    // range the row comes back alone.
    for (const auto& [key, value] : row.values) {
        int first = 0, last = 0;
        if (std::sscanf(value.c_str(), "%d..%d", &first, &last) != 2) continue;
        std::vector<PictureRow> rows;
        for (int number = first; number <= last; number++) {
            rows.push_back(row);
            rows.back().name = withNumber(row.name, number);
            rows.back().values[key] = std::to_string(number);
        }
        return rows;
    }
    return {row};
}

std::vector<PictureRow> oneForEachState(const PictureRow& row, size_t looks) {
    std::vector<PictureRow> rows;
    for (const char* state : {"rest", "pressed", "selected", "disabled"}) {
        // The order of the states matters: looks is how many are taken from the front, so 2 gives
        // rest and pressed.
        if (rows.size() == looks) break;
        rows.push_back(row);
        rows.back().values["state"] = state;
        // The first row keeps its name. For the others the state goes before the last dot,
        // "ok.png" to "ok-pressed.png"; readPictureList has made sure that there is a dot.
        if (rows.size() > 1) rows.back().name.insert(row.name.rfind('.'), std::string("-") + state);
    }
    return rows;
}

// The values of the row above that has this name.
const std::map<std::string, std::string>& valuesOf(const std::string& name, const PictureList& list) {
    // The result refers into the list and would dangle once the list grows, so the caller copies
    // it at once.
    for (const PictureRow& row : list.pictures)
        if (row.name == name) return row.values;
    throw std::runtime_error("no row above is called " + name);
}

} // namespace

PictureList readPictureList(const std::string& path) {
    std::ifstream file(path);
    PictureList list;
    int lineNumber = 0;
    for (std::string line; std::getline(file, line);) {
        lineNumber++;
        std::istringstream words(line.substr(0, line.find("# ")));
        PictureRow row;
        if (!(words >> std::quoted(row.name))) continue;
        // A density that is absent, zero or negative falls through to the checks below, which
        // reject the line.
        if (row.name == "density" && words >> list.density && list.density > 0) continue;
        char by = 0;
        if (!(words >> row.width >> by >> row.height >> row.drawing) || by != 'x' ||
            row.name.find('.') == row.name.npos) {
            throw std::runtime_error(path + ":" + std::to_string(lineNumber) +
                                     ": NAME.png WIDTHxHEIGHT DRAWING ...");
        }
        size_t looks = 1;
        for (std::string word; words >> word;) {
            const size_t equals = word.find('=');
            if (word == "states") looks = 4;
            else if (word == "presses") looks = 2;
            else if (word.starts_with("like=")) row.values = valuesOf(word.substr(equals + 1), list);
            else if (equals != word.npos) row.values[word.substr(0, equals)] = word.substr(equals + 1);
            else throw std::runtime_error(path + ":" + std::to_string(lineNumber) + ": what is " + word + "?");
        }
        // Numbers come first, then states: "turn=0..1 states" makes eight pictures, the four
        // states of number 0 before those of number 1.
        for (const PictureRow& numbered : oneForEachNumber(row)) {
            for (const PictureRow& picture : looks > 1 ? oneForEachState(numbered, looks) : std::vector{numbered})
                list.pictures.push_back(picture);
        }
    }
    return list;
}
