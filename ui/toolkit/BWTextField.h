#pragma once

#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"
#include "platform/engine/TextInput.h"

// A line that the player writes: a name, a letter, a code. A tap on it opens the keyboard, a tap beside it closes it.
// While the text is longer than the field, its end stays in sight.
//
//     const auto name = BWTextField::textFieldWithPlaceHolder({120, 25}, BWLocalizedString("STRING_0049"),
//                                                             BWDefaultBoldFontName(), BWDefaultFontSize(sizes::normal));
//     name->setTouchPriority(-198);
class BWTextField : public engine::Node, public engine::TextInputClient {
public:
    // Sizes in node units.
    static engine::Ref<BWTextField> textFieldWithPlaceHolder(engine::Size size, const std::string& placeHolder,
                                                             const std::string& fontName, float fontSize);
    BWTextField(engine::Size size, const std::string& placeHolder, const std::string& fontName, float fontSize);

    // The most characters that it takes.
    int maxLength = 30;

    const std::string& input() const override { return written; }
    void setInput(const std::string& text);
    void setPlaceHolder(const std::string& text);
    void setColor(engine::Color color) override;

    void openIME() { openKeyboard(); }
    void closeIME() { closeKeyboard(); }

    void onExit() override;
    bool touchBegan(engine::Touch&) override { return true; }
    void touchEnded(engine::Touch& touch) override;
    void keyboardOpened() override;
    void keyboardClosed() override;
    void textInserted(const std::string& text) override;
    void textDeleted(int bytes) override;

private:
    void adjustField();

    std::string written, placeHolder;
    engine::Ref<engine::SystemLabel> line;
    engine::Ref<engine::ColorLayer> cursor;
};
