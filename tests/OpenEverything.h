#pragma once

#include "model/FunctionMgr.h"

// For a captain who has seen the whole story: every function of the game is open to him.
inline void openEverything() {
    for (int32_t i = 0; i < int32_t(Function::count); ++i) FunctionMgr::singleton()->setOpen(Function(i));
}
