#pragma once

#include <vector>

#include "platform/engine/Texture.h"
#include "ui/toolkit/ViewLayer.h"

// The port's guide: on one page how to grow stronger, on the other how to earn money.
class GuideView : public ViewLayer {
public:
    explicit GuideView(const engine::Callback& onClose);

private:
    void onTabLayerShow(int page);

    const std::vector<engine::Ref<engine::Texture>> sheets;
    engine::Ref<engine::Node> page;
};
