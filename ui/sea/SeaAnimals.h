#pragma once

#include "platform/engine/Layer.h"
#include "ui/toolkit/EntitySprite.h"

// A gull that keeps the ship company.
class Gull : public EntitySprite {
public:
    Gull();

private:
    void waitAWhile();
    void fly();
};

// Dolphins come up beside the ship, now and then, one at a time.
class Dolphins : public engine::Layer {
public:
    void advance();

private:
    void leap(engine::Point place);
};
