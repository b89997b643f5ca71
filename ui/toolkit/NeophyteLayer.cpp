/*
 * Shows a numbered guide picture on a layer from availableBox(); a tap calls the stored ending and
 * then hides the layer.
 */
#include "ui/toolkit/NeophyteLayer.h"

#include "foundation/Global.h"
#include "ui/toolkit/AvailableBox.h"

using engine::Callback;
using engine::Ref;

namespace {

constexpr int pageZ = 85;

} // namespace

void NeophyteLayer::show(int32_t type, const Callback& onClose, const Ref<engine::Object>& object) {
    const auto picture =
        engine::TextureCache::get(StringWithFormat(BWLocalizedStringNeedPrefix("neophyte-%u.jpg"), type));
    // Without a picture the ending is called here, so a caller's chain of steps goes on and no
    // layer is taken.
    if (!picture) return Ending(onClose, object).call();
    const auto layer = availableBox<NeophyteLayer>(pageZ);
    layer->page->setTexture(picture);
    layer->ending = {onClose, object};
    layer->show();
}

NeophyteLayer::NeophyteLayer() : page(engine::make<engine::Sprite>()) {
    setTouchPriority(dialogPriority);
    setVisible(false);
    page->setAnchor({0, 0});
    addChild(page);
    setTargetShowHideStyle(this, _ShowStyleSlideRight, _HideStyleSwingRight);
}

void NeophyteLayer::touchEnded(engine::Touch&) {
    // Taps during a slide are dropped, or a second one while hiding would call the ending twice.
    if (isShowing() || isHiding()) return;
    // It may show the next page.
    ending.call();
    hide();
}

void NeophyteLayer::onHidden() { ending = {}; }
