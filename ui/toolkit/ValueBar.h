#pragma once

#include <cstdint>

#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"
#include "ui/toolkit/EntitySprite.h"

// A counter of the player's riches. Screens use CoinBar, GoldBar and ReputationBar. The big one counts up or down to
// a new number while its coin turns and sparks; the small one, for prices, shows it at once.
class ValueBar : public engine::Layer {
public:
    enum Style : int32_t { Big, Small };

    // The first number is never animated.
    void updateValue(int64_t value, bool animate);
    // "-", where there is nothing to show.
    void setValueNull();
    void setLabelColor(engine::Color color) { label->setColor(color); }

protected:
    struct Kind {
        const char *bar, *icon, *turning;
        // Thousands are parted by commas.
        bool grouped;
    };
    // The width, in pixels, counts for the small style only.
    ValueBar(const Kind& kind, int32_t style, float width);

private:
    void buildSmall(float width);
    void buildBig();
    void beginCoinAnimation();
    void countOn(float);
    void show(int64_t value);

    const Kind kind;
    engine::Ref<engine::BitmapLabel> label;
    // Only the big style has it.
    engine::Ref<EntitySprite> coin;
    int64_t last = 0, shown = 0, step = 0;
    bool first = true;
};
