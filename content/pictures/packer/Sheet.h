#pragma once

#include <string>
#include <vector>

#include "content/pictures/packer/Easel.h"

// Many pictures on one texture. Each keeps its whole size and stands upright; its border pixels are repeated once
// around it, so that a scaled picture never shows its neighbour's edge.
class Sheet {
public:
    // How many real pixels stand for one of the game's.
    explicit Sheet(double density = 1) : density(density) {}
    // The size is the game's; the picture itself has so many more pixels.
    void add(const std::string& name, Surface picture, double width, double height);
    // Writes FOLDER/NAME.png and the list FOLDER/NAME.plist.
    void write(const std::string& folder, const std::string& name);

private:
    struct Frame {
        std::string name;
        Surface picture;
        int width, height;
        double shownWidth, shownHeight;
        int x = 0, y = 0;
        const Frame* twin = nullptr; // looks the same and shares its place
    };
    void findTwins();
    // Places the frames on a sheet of this width and tells its height.
    int arrange(int width);

    double density;
    std::vector<Frame> frames;
};
