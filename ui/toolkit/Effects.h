#pragma once

#include "model/Award.h"
#include "platform/engine/Layer.h"
#include "ui/toolkit/Ending.h"

// What the player sees when he gains something: sparks, how much it is, and icons that fly to where the screen shows
// what he has. It starts as soon as it is on a layer, and removes itself.
//
//     layer->addChild(engine::make<Effects>(_AwardTypeCoin, 3, 250, "", Callback{this, &Pier::onPaid}), 50);
class Effects : public engine::Layer {
public:
    // The picture file counts for props, parts, goods, treasures and boxes; the others have their own. The callback
    // comes when the last icon has arrived; without icons it takes two and a half seconds.
    Effects(_AwardType award, int32_t iconCount, int64_t amount, const std::string& iconFile,
            const engine::Callback& onEnd = nullptr, const engine::Ref<engine::Object>& object = nullptr);

private:
    void addLabel(int64_t amount, engine::Point target);
    void addIcons(const std::string& picture, int32_t count, engine::Point target);
    void burst();
    void finish();

    Ending ending;
};
