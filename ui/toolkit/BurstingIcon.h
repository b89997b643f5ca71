#pragma once

#include <string_view>

#include "platform/engine/Sprite.h"
#include "ui/toolkit/Ending.h"
#include "ui/toolkit/Waiting.h"

// A skill that is called, a prize that is taken: its icon grows in the middle of the screen, over a wreath of sparks,
// and bursts. It removes itself, and takes every touch until then.
//
//     layer->addChild(engine::make<BurstingIcon>("skill-icon-1001.png", 0.2f, 0.45f, Callback{this, &Orders::onCast}), 20);
class BurstingIcon : public engine::Sprite {
public:
    // Seconds to grow, which it also takes to burst, and to stay between them.
    BurstingIcon(std::string_view picture, float growing, float staying, const engine::Callback& onEnd,
                 const engine::Ref<engine::Object>& object = nullptr);
    void onEnter() override;

private:
    void finish();

    Ending ending;
    Waiting veil{Waiting::Veil};
};
