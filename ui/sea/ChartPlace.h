#pragma once

#include "platform/engine/Geometry.h"

// Where the seas lie on the chart's screen, in layout points: the picture has a narrow rim around them.
struct ChartPlace {
    static constexpr engine::Rect picture{58, 92, 860, 489}, sea{66, 102, 844, 469};

    // From shares of the sea's width and height.
    static engine::Point of(engine::Point share) {
        return {sea.x + sea.width * share.x, sea.y + sea.height * share.y};
    }
};
