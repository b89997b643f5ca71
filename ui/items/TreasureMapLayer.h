#pragma once

#include "ui/items/ThingCard.h"

struct _GameProp;

// A treasure map: where it leads, whether his officer can read it, and the two ways to be rid of it.
class TreasureMapLayer : public ThingCard {
public:
    TreasureMapLayer(const _GameProp& map, const engine::Callback& onSell, const engine::Callback& onFind);
};
