#pragma once

#include "ui/toolkit/DropList.h"

// The defences of today, over their button in the port. The callback gets the chosen one's number.
engine::Ref<DropList> defendList(const engine::Callback& onChoice);
