#pragma once

#include <memory>
#include <string>

#include <cairo.h>

#include "content/pictures/packer/PictureList.h"

struct lua_State;

using Surface = std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)>;
Surface newSurface(int width, int height);

// Turns a drawing and its values into pixels. family.lua fills in the values and adds what all drawings share.
class Easel {
public:
    explicit Easel(const std::string& folder);

    std::string svg(const PictureRow& picture);
    // Only what the drawing itself holds, for painters who set many on one picture.
    std::string part(const std::string& drawing, const std::map<std::string, std::string>& values);
    static Surface paint(const PictureRow& picture, const std::string& svg, double density);
    // The files that were read, each on a line of its own.
    std::string usedFiles();

private:
    std::unique_ptr<lua_State, void (*)(lua_State*)> lua;
};
