#pragma once

#include <span>

#include "platform/engine/Layer.h"

// One picture of the gallery: how its scene is built on the current layer, where it may also press and drag, and
// how many frames run before the picture is taken.
struct Exhibit {
    const char* name;
    void (*build)(engine::Layer* stage);
    int frames = 1;
};

// The rooms; each is one table in its own file. main.cpp walks through them.
extern const std::span<const Exhibit> framesAndButtons, listsAndPagers, boxesAndNotices, countersAndFields,
    textsAndFonts;

// A screen, or a dialog with a list, in its place; other exhibits lie over them.
void openMarket(engine::Layer* stage, size_t wares = 40);
void openCargo(engine::Layer* stage);
