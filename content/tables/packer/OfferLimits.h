#pragma once

#include "content/tables/packer/GameTables.h"

// The screens of shops, boxes and activities have room for so much; whatever is more would stand on their frames.
void checkOffers(const GameTables& tables);
