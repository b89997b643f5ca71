/*
 * Builds the speaking strip once in the constructor and fills it anew for each message. The public
 * show functions choose a portrait and captions and end in speak(), which takes a box, sets its
 * buttons, hint and portrait, and passes text and callbacks on to ask(). The hint's visibility
 * doubles as the box's mode: it picks the text area and later tells touchBegan() whether a tap
 * answers the message. onHidden() lets the portrait go again.
 */
#include "ui/toolkit/TRMessageBox.h"

#include "foundation/Global.h"
#include "ui/toolkit/AvailableBox.h"
#include "ui/toolkit/Place.h"

using engine::Callback;
using engine::Object;
using engine::Point;
using engine::Ref;

namespace {

// Within the panel the portrait lies one step below the strip, so the strip covers it where they
// overlap; the rails and the hint lie above both.
constexpr int boxZ = 90, portraitZ = -11, stripZ = -10, frameZ = 10, hintZ = 90;
// What only tells something leaves room for the hint.
constexpr engine::Rect askArea{80, 12, 850, 92}, tellArea{80, 40, 850, 64};
// Both buttons share one height, 180 apart.
constexpr Point portraitPlace{300, 200}, firstPlace{680, 160}, secondPlace{860, 160};

// The rails around the strip.
constexpr struct {
    // Corners are lower left ones, since the constructor anchors the rails at {0, 0}.
    const char* picture;
    Point corner;
} rails[] = {
    {"dialog-frame-horizontal.png", {18, 118}},
    {"dialog-frame-horizontal.png", {18, 0}},
    {"dialog-frame-left.png", {5, 1}},
    {"dialog-frame-right.png", {940, 1}},
};

} // namespace

TRMessageBox::TRMessageBox() : QuestionBox(fonts::normal, inks::cream) {
    // Touch order is set apart from drawing order: boxZ only decides what the box is drawn over.
    setTouchPriority(dialogPriority);
    panel->setContentSize({480, 240});
    const auto strip = engine::make<engine::ColorLayer>(engine::Color{42, 26, 14}, 255, engine::Size{470, 55});
    strip->setPositionInPixels({10, 10});
    panel->addChild(strip, stripZ);
    for (const auto& rail : rails) placePicture(panel.get(), rail.picture, rail.corner, frameZ)->setAnchor({0, 0});
    // Anchored at its right end, so a longer translation grows to the left and stays inside the
    // strip's right edge.
    hint = placeText(panel.get(), BWLocalizedString("STRING_0010"), {930, 16}, fonts::small, inks::cream, {1, 0}, 0,
                     hintZ);
    first->setPositionInPixels(firstPlace);
    second->setPositionInPixels(secondPlace);
    // The box slides in but goes without a motion, so onHidden() follows in the same call as the
    // hide.
    setTargetShowHideStyle(panel.get(), _ShowStyleSlideUp, _HideStyleNone);
}

TRMessageBox* TRMessageBox::speak(const std::string& text, const Portrait& portrait, const std::string& caption1,
                                  const std::string& caption2, const Callback& onFirst, const Callback& onSecond,
                                  const Ref<Object>& userObject) {
    const auto box = availableBox<TRMessageBox>(boxZ);
    box->setButtons(caption1, caption2);
    // One caption is enough to hide the hint: with "Yes" and "" the box waits for its button. This
    // must come before ask(), whose text area depends on it.
    box->hint->setVisible(caption1.empty() && caption2.empty());
    // Replaces whatever portrait the box still carries, so a box can be filled again.
    box->setPortrait(portrait);
    box->ask(text, {box->hint->isVisible() ? tellArea : askArea, false}, onFirst, onSecond, userObject);
    return box.get();
}

void TRMessageBox::setPortrait(const Portrait& sprite) {
    // The old portrait leaves the panel before its reference is overwritten; otherwise it would
    // stay there as a child that nothing here could remove.
    if (portrait) portrait->removeFromParent();
    portrait = sprite;
    // An empty reference is allowed and leaves the place beside the text bare.
    if (!portrait) return;
    portrait->setPositionInPixels(portraitPlace);
    panel->addChild(portrait, portraitZ);
}

TRMessageBox* TRMessageBox::showOK(const std::string& text, const Callback& onOK, const Ref<Object>& userObject) {
    // The empty captions make this a message that only tells; onOK goes in as the first button's
    // callback, which a tap reaches through touchBegan().
    return speak(text, AdjutantSprite::spriteOfFleet(), "", "", onOK, nullptr, userObject);
}

TRMessageBox* TRMessageBox::showConfirmCancel(const std::string& text, const Callback& onConfirm,
                                              const Callback& onCancel, const Ref<Object>& userObject) {
    return showFree(text, BWLocalizedString("STRING_0002"), BWLocalizedString("STRING_0003"), onConfirm, onCancel,
                    userObject);
}

TRMessageBox* TRMessageBox::showFree(const std::string& text, const std::string& caption1,
                                     const std::string& caption2, const Callback& onFirst, const Callback& onSecond,
                                     const Ref<Object>& userObject) {
    return speak(text, AdjutantSprite::spriteOfFleet(), caption1, caption2, onFirst, onSecond, userObject);
}

TRMessageBox* TRMessageBox::showOKWithNpc(const std::string& text, const std::string& npcImage,
                                          const Callback& onOK, const Ref<Object>& userObject) {
    return speak(text, AdjutantSprite::spriteWithFile(npcImage), "", "", onOK, nullptr, userObject);
}

TRMessageBox* TRMessageBox::showConfirmCancelWithNpc(const std::string& text, const std::string& npcImage,
                                                     const Callback& onConfirm, const Callback& onCancel,
                                                     const Ref<Object>& userObject) {
    return showFreeWithNpc(text, BWLocalizedString("STRING_0002"), BWLocalizedString("STRING_0003"), npcImage,
                           onConfirm, onCancel, userObject);
}

TRMessageBox* TRMessageBox::showFreeWithNpc(const std::string& text, const std::string& caption1,
                                            const std::string& caption2, const std::string& npcImage,
                                            const Callback& onFirst, const Callback& onSecond,
                                            const Ref<Object>& userObject) {
    return speak(text, AdjutantSprite::spriteWithFile(npcImage), caption1, caption2, onFirst, onSecond, userObject);
}

bool TRMessageBox::touchBegan(engine::Touch&) {
    // With no buttons to press, the tap takes the path of the first button, and so the callback
    // given as onFirst.
    if (hint->isVisible()) onFirstClicked();
    // The touch is claimed in either mode, so that it doesn't go on to what lies beneath.
    return true;
}

void TRMessageBox::onHidden() {
    QuestionBox::onHidden();
    // Without this the box would keep the character's sprite alive until its next message.
    setPortrait(nullptr);
}
