/*
 * Declares a message box with six static entry points, which differ in two choices: who speaks,
 * and whether there are buttons. They share one private path, speak(), so a change there reaches
 * every kind of message. Callers get a plain pointer that gives them no ownership. The object
 * given as userObject travels along with the callbacks.
 */
#pragma once

#include "ui/toolkit/AdjutantSprite.h"
#include "ui/toolkit/QuestionBox.h"

// Somebody speaks to the player: a strip along the bottom with his portrait beside the text. It is the fleet's
// adjutant, or with "WithNpc" another character, by picture file; an empty name shows nobody. What only tells
// something closes at a tap anywhere.
//
//     TRMessageBox::showOK(BWLocalizedString("STRING_2310"));
class TRMessageBox : public QuestionBox {
public:
    // Has no buttons: onOK runs on a tap anywhere, and may be left out.
    static TRMessageBox* showOK(const std::string& text, const engine::Callback& onOK = nullptr,
                                const engine::Ref<engine::Object>& userObject = nullptr);
    // Two buttons with the standard captions; leaving out onCancel still shows the second button.
    static TRMessageBox* showConfirmCancel(const std::string& text, const engine::Callback& onConfirm,
                                           const engine::Callback& onCancel = nullptr,
                                           const engine::Ref<engine::Object>& userObject = nullptr);
    // The caller words the buttons. If both captions are empty, it behaves like showOK() and a tap
    // runs onFirst.
    static TRMessageBox* showFree(const std::string& text, const std::string& caption1, const std::string& caption2,
                                  const engine::Callback& onFirst, const engine::Callback& onSecond = nullptr,
                                  const engine::Ref<engine::Object>& userObject = nullptr);

    // Like showOK(), but the portrait comes from the named picture file.
    static TRMessageBox* showOKWithNpc(const std::string& text, const std::string& npcImage,
                                       const engine::Callback& onOK = nullptr,
                                       const engine::Ref<engine::Object>& userObject = nullptr);
    // Passes the standard captions on to showFreeWithNpc().
    static TRMessageBox* showConfirmCancelWithNpc(const std::string& text, const std::string& npcImage,
                                                  const engine::Callback& onConfirm,
                                                  const engine::Callback& onCancel = nullptr,
                                                  const engine::Ref<engine::Object>& userObject = nullptr);
    // Mind the order: the picture's name comes after both captions, though the other two take it
    // right after the text.
    static TRMessageBox* showFreeWithNpc(const std::string& text, const std::string& caption1,
                                         const std::string& caption2, const std::string& npcImage,
                                         const engine::Callback& onFirst,
                                         const engine::Callback& onSecond = nullptr,
                                         const engine::Ref<engine::Object>& userObject = nullptr);

    // Public, though callers should use the static functions: a box made directly has no text,
    // portrait or captions yet.
    TRMessageBox();
    void onHidden() override;
    // Acts on the tap only while the hint shows, but claims it always.
    bool touchBegan(engine::Touch& touch) override;

private:
    using Portrait = engine::Ref<AdjutantSprite>;
    // Without captions a tap anywhere closes it.
    static TRMessageBox* speak(const std::string& text, const Portrait& portrait, const std::string& caption1,
                               const std::string& caption2, const engine::Callback& onFirst,
                               const engine::Callback& onSecond, const engine::Ref<engine::Object>& userObject);
    // Takes the former portrait off the panel first; null just removes it.
    void setPortrait(const Portrait& sprite);

    // Null between messages and when nobody is shown.
    Portrait portrait;
    // Its visibility is the state that speak() sets and touchBegan() reads.
    engine::Ref<engine::BitmapLabel> hint;
};
