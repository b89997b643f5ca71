#pragma once

#include <string>
#include <vector>

#include "content/pictures/packer/Easel.h"

// Many pictures on one texture. Each keeps its whole size and stands upright; its border pixels are repeated once
// around it, so that a scaled picture never shows its neighbour's edge.
class Sheet {
public:
    void add(const std::string& name, Surface picture);
    // Writes FOLDER/NAME.png and the list FOLDER/NAME.plist.
    void write(const std::string& folder, const std::string& name);

private:
    struct Frame {
        std::string name;
        Surface picture;
        int width, height;
        int x = 0, y = 0;
    };
    // Places the frames on a sheet of this width and tells its height.
    int arrange(int width);

    std::vector<Frame> frames;
};
