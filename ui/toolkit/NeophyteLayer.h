#pragma once

#include "platform/engine/Sprite.h"
#include "ui/toolkit/Ending.h"
#include "ui/toolkit/ViewLayer.h"

// The pages that beginners are shown.
enum _NeophyteType : int32_t {
    _NeophyteCity = 1,
    _NeophyteCityMore = 2,
    _NeophyteWorldMap = 3,
    _NeophyteProps = 5,
    _NeophyteFleet = 6,
};

// A page of the beginner's guide over the whole screen, until the player taps it.
class NeophyteLayer : public ViewLayer {
public:
    // Scripts name other pages, too. The callback gets the object when the page closes, or at once when there is no
    // such page.
    static void show(int32_t type, const engine::Callback& onClose = nullptr,
                     const engine::Ref<engine::Object>& object = nullptr);
    using ViewLayer::show;
    NeophyteLayer();

    void touchEnded(engine::Touch&) override;
    void onHidden() override;

private:
    Ending ending;
    engine::Ref<engine::Sprite> page;
};
