#pragma once

#include "platform/engine/Sprite.h"
#include "ui/toolkit/Button.h"

// Old hands show a new captain his first battle: where his ship's ghost goes, how she shall head, and which button
// begins the round.
class BattleGuide : public engine::Node {
public:
    // The flagship carries the first hand, the water the second one. The button is hidden until he has given an order.
    BattleGuide(engine::Node* flagship, engine::Node* water, const engine::Ref<Button>& beginButton);

    // He has touched the ghost or an arrow, and has let go.
    void onOrderTouched();
    void onOrderGiven();

private:
    void onGuideBoxAClick();
    void onGuideBoxBClick();
    void onGuideBoxCClick();

    enum class Step : uint8_t { Reads, MovesGhost, GivesOrder, Done } step = Step::Reads;
    const engine::Ref<engine::Sprite> pointing, moving;
    const engine::Ref<Button> begin;
};
