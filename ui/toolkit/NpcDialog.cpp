/*
 * Builds a speech bubble in the constructor, with a frame that grows with its text.
 */
#include "ui/toolkit/NpcDialog.h"

#include "foundation/Global.h"
#include "ui/toolkit/FrameBackground.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/RichLabel.h"

namespace {

// Between the text and the bubble's edge, in pixels.
constexpr float margin = 18;

} // namespace

NpcDialog::NpcDialog(const std::string& text, engine::Point point) {
    const auto label = RichLabel::labelWithSize({256, 100}, BWFontBMPName(fonts::normal));
    label->setColor(BWForegroundColor(inks::umber));
    label->setText(text);
    // Measured once the text is set, as the frame follows from it: a text of 200 by 60 gets a
    // frame of 236 by 96.
    const engine::Size size = label->contentSizeInPixels();
    const auto bubble =
        FrameBackground::frameWithSizeHighlight({size.width + 2 * margin, size.height + 2 * margin}, true);
    bubble->setPosition(point);
    bubble->addChild(label);
    label->setPosition({bubble->contentSize().width / 2, bubble->contentSize().height / 2});
    addChild(bubble);
    // The point is in node units but placePicture() takes pixels, hence the factor.
    placePicture(this, "bubble-tail.png", point * engine::pixelsPerUnit + engine::Point{48, -12}, 1);
}
