/*
 * Builds the pictures of frames, bars, icons, dialogs and buttons, laid out side by side on a
 * stage that main.cpp empties before each one. A builder only adds nodes at fixed places and keeps
 * no state, so the order of the pictures doesn't matter. The table at the end ties each builder to
 * the name its picture is saved under.
 */
#include "foundation/Global.h"
#include "platform/engine/Director.h"
#include "tests/gallery/Exhibit.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/FrameBackground.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ValueBackground.h"
#include "ui/toolkit/ViewLayer.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Layer;
using engine::Point;
using engine::Size;

namespace {

void buildFrames(Layer* stage) {
    stage->addChild(WindowBackground::window());
    placeText(stage, "Fields, bars and riches", {480, 565}, fonts::large, inks::brown);
    const struct {
        const char* caption;
        Size size;
        bool highlight;
        Point place;
    } frames[] = {
        {"plain", {300, 130}, false, {70, 400}},  {"highlighted", {300, 130}, true, {400, 400}},
        {"", {1, 1}, false, {740, 400}},          {"", {1, 1}, true, {800, 400}},
        {"one row", {630, 30}, false, {70, 340}},
    };
    for (const auto& f : frames) {
        const auto frame = FrameBackground::frameWithSizeHighlight(f.size, f.highlight);
        frame->setPositionInPixels(f.place);
        stage->addChild(frame);
        // The anchor on the label's left edge makes the caption start 14 from the frame's own
        // position: at {414, 414} for the highlighted one.
        placeText(stage, f.caption, f.place + Point{14, 14}, fonts::small, inks::brown)->setAnchor({0, 0.5f});
    }
    const auto dark = FrameBackground::frameWithSizeHighlight({120, 80}, false, {50, 50, 50});
    dark->setPositionInPixels({740, 290});
    stage->addChild(dark);

    float y = 280;
    // The rows lie 44 apart, at y 280, 236, 192 and 148. The bar of width 1 has no room for a
    // number and gets an empty label.
    for (const float width : {1.0f, 120.0f, 240.0f, 400.0f}) {
        const auto bar = ValueBackground::valueBarWithWidth(width);
        bar->setPositionInPixels({70, y});
        stage->addChild(bar);
        placeText(stage, width > 100 ? "128,450" : "", {90, y + 13}, fonts::small, inks::dark)
            ->setAnchor({0, 0.5f});
        y -= 44;
    }
    // x grows before each use, so the eight icons stand at 120, 170 and so on up to 470.
    float x = 70;
    for (const char* icon :
         {"coin-icon.png", "gold-icon.png", "reputation-icon.png", "food-icon.png", "sailor-icon.png",
          "coin-icon-small.png", "gold-icon-small.png", "reputation-icon-small.png"})
        placePicture(stage, icon, {x += 50, 90});
}

// A screen with a dialog over it.
template <int height>
void buildDialog(Layer* stage) {
    // The height is a template argument, so each instance is a plain function that fits
    // Exhibit::build.
    const auto dialog = DialogBackground::dialogWithHeight(height);
    stage->addChild(dialog);
    // Measured from the dialog's height, the title stays 50 below its top: y is 50 for the height
    // 100 and 510 for 560.
    placeText(dialog.get(), "Harbour market", {260, dialog->contentSizeInPixels().height - 50}, fonts::large,
              inks::brown);
}

// Each button at rest, pressed, chosen and disabled.
void buildButtons(Layer* stage) {
    stage->addChild(WindowBackground::window());
    placeText(stage, "Buttons: at rest, pressed, chosen, disabled", {480, 570}, fonts::normal, inks::brown);
    const struct {
        const char* picture;
        const char* caption;
        float y;
    } rows[] = {
        {"common-button-bg-1.png", "Buy", 520},
        {"common-button-bg-2.png", "Leave the harbour", 450},
        {"common-button-bg-3.png", "Remake", 370},
        {"close.png", "", 290},
        {"close-2.png", "", 230},
        {"increase-button.png", "", 180},
        {"arrow-right.png", "", 110},
    };
    const auto menu = placeMenu(stage, -10);
    for (const auto& row : rows) {
        for (int state = 0; state < 4; ++state) {
            // The row is recognised by its y, so whoever moves "Remake" in the table must change
            // 370 here too, or it loses its scale and its shift of 10.
            const bool wide = row.y == 370;
            const Point place{(wide ? 190.0f : 180.0f) + float(state) * 195, row.y};
            const auto button = placeButton(menu, row.picture, place, nullptr, row.caption);
            if (wide) button->setScale(0.65f);
            if (state == 1) button->select();
            if (state == 2) button->setChosen(true);
            if (state == 3) button->setEnabled(false);
        }
    }
}

constexpr Exhibit exhibits[] = {
    {"frames", buildFrames},
    {"buttons", buildButtons},
    {"dialog-small", buildDialog<100>},
    {"dialog-large", buildDialog<560>},
};

} // namespace

const std::span<const Exhibit> framesAndButtons = exhibits;
