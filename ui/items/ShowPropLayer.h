#pragma once

#include "ui/items/ThingCard.h"

struct _GameProp;

// Anything of the bag but a treasure map: what it is, and what it sells for.
class ShowPropLayer : public ThingCard {
public:
    ShowPropLayer(const _GameProp& prop, const engine::Callback& onSell);
};
