#pragma once

#include <cstdint>

#include "platform/engine/Geometry.h"

// What letters look like. Tables, scripts and the functions of foundation/Global.h know fonts, sizes and inks by
// number; docs/screens.md shows them all.

// BWFontBMPName() names the file.
namespace fonts {
enum : int32_t { small, normal, large, raisedSmall, raisedNormal, raisedLarge, blow };
}

// Of what players write: BWDefaultFontSize().
namespace sizes {
enum : int32_t { normal, large, small, tiny };
}

// BWForegroundColor() has the colour.
namespace inks {
enum : int32_t {
    cream, // on wood and on the sea
    leather,
    brown,
    dark, // on parchment
    umber,
    darkGreen,
    darkRed,
    bronze,
    green,
    red,
    yellow,
    white,
    straw,
    rust,
    sky,
    wax,
    gold,
    moon,
    grey,
    olive,
};
}

// Colours without a number, for what has to be seen at once.
namespace signals {
constexpr engine::Color red{255, 0, 0}, yellow{255, 255, 0}, blue{0, 0, 255}, purple{112, 0, 216};
// There is enough of something, or too little.
constexpr engine::Color green{0, 160, 0}, crimson{200, 0, 0};
}
