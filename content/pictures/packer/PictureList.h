#pragma once

#include <map>
#include <string>
#include <vector>

// One picture to make: its file or frame name, its size in pixels, and the drawing that it is made from with the
// values that the drawing asks for.
struct PictureRow {
    std::string name;
    int width = 0, height = 0;
    std::string drawing;
    std::map<std::string, std::string> values;
};

struct PictureList {
    // How many real pixels a picture has for each pixel of its size: more than 1 for what the game enlarges.
    double density = 1;
    std::vector<PictureRow> pictures;
};

// Reads a list of pictures. A row reads "NAME WIDTHxHEIGHT DRAWING key=value ..."; "# " starts a comment. A name with
// a blank stands in quotes. The row "density 1.5" speaks for the whole list.
// A range as value, "turn=0..7", makes one picture for each number, which takes the place of "*" in the name.
// "like=NAME.png" takes over the values of a row above.
// The word "states" makes four of a button: NAME at rest, NAME-pressed, NAME-selected and NAME-disabled; "presses"
// makes the first two.
PictureList readPictureList(const std::string& path);
