#pragma once

#include <functional>
#include <string>

#include "platform/engine/Menu.h"
#include "ui/toolkit/BWTextField.h"

class Button;

// A field for what the player writes, in layout points from the parent's lower left corner.
engine::Ref<BWTextField> placeField(engine::Node* parent, const engine::Rect& box, const std::string& placeHolder,
                                    int length);

// A line that the player writes, and the button that sends it. What can't be sent stays there, so that he can mend it;
// after what was sent the line is empty.
//
//     line = placeNode(this, engine::make<WritingLine>([this](const std::string& text) { return say(text); }), {});
//     line->setField({70, 465, 570, 50}, BWLocalizedString("STRING_8051"), 80);
//     line->setButton(menu, "common-button-bg-2.png", {835, 480}, BWLocalizedString("STRING_8050"));
class WritingLine : public engine::Node {
public:
    // Sends it, or tells the player why it can't, and answers with false.
    using Send = std::function<bool(const std::string& text)>;
    explicit WritingLine(Send send) : send(std::move(send)) {}

    void setField(const engine::Rect& box, const std::string& placeHolder, int length);
    void setButton(const engine::Ref<engine::Menu>& menu, std::string_view picture, engine::Point place,
                   const std::string& caption);
    void setSendable(bool on);
    void clear();

private:
    void onSend();

    const Send send;
    engine::Ref<BWTextField> field;
    engine::Ref<Button> button;
};
