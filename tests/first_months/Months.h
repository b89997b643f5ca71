#pragma once

#include "tests/evening/Deed.h"

// The diary's chapters. What each deed answers is its line.
extern const std::span<const Deed> firstMonth, afterTheKill, intoTheStorm, throwingOut, afterTheStorm,
    onTheNewDevice;
// It has no end.
extern const Deed savingOnAndOn;
