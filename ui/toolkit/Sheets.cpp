/*
 * Loads each named sheet's plist at construction and holds the returned textures.
 */
#include "ui/toolkit/Sheets.h"

#include <string>

Sheets::Sheets(std::initializer_list<std::string_view> names) {
    for (const std::string_view name : names)
        textures.push_back(engine::SpriteFrames::load(std::string(name) + ".plist"));
}
