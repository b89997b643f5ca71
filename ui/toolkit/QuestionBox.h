#pragma once

#include <string>
#include <vector>

#include "platform/engine/Sprite.h"
#include "ui/toolkit/Button.h"
#include "ui/toolkit/RichLabel.h"
#include "ui/toolkit/ViewLayer.h"

// What MessageBox and TRMessageBox have in common: a text, buttons that answer it, and the object that goes with the
// answer. A button calls back, then hides its box; the callback may do anything, also ask the next question.
class QuestionBox : public ViewLayer {
public:
    // Left of the text.
    void setIcon(const engine::Ref<engine::Sprite>& picture);

    // Escape says "No", and only where that changes nothing. What lies beneath doesn't hear it.
    void onBackKey() override;
    void onHidden() override;

protected:
    // Where the panel has the text and its icon, in pixels: in the middle, or from the upper left corner.
    struct Room {
        engine::Rect area;
        bool centred = true;
    };
    QuestionBox(int32_t font, int32_t color);

    void ask(const std::string& text, const Room& room, const engine::Callback& onFirst,
             const engine::Callback& onSecond, const engine::Ref<engine::Object>& userObject);
    // An empty caption hides its button.
    void setButtons(const std::string& caption1, const std::string& caption2);
    virtual void onFirstClicked() { answer(onFirst); }
    virtual void onSecondClicked() { answer(onSecond); }
    // Calls back with the user object, and hides the box unless the call did.
    void answer(const engine::Callback& callback);
    void tell(const engine::Callback& callback) const { callback(userObject); }

    const engine::Ref<engine::Layer> panel;
    const engine::Ref<engine::Menu> menu;
    engine::Ref<Button> first, second;

private:
    void placeContent();
    // A long text becomes smaller.
    void fitText(engine::Size space);

    const int32_t font;
    engine::Callback onFirst, onSecond;
    engine::Ref<engine::Object> userObject;
    engine::Ref<RichLabel> label;
    engine::Ref<engine::Sprite> icon;
    Room room;
    // Counts the questions that the box has asked.
    uint32_t question = 0;
};

// Those that he hasn't answered yet.
std::vector<engine::Ref<QuestionBox>> openQuestions();
// Whoever has asked is gone, and so are his questions.
void closeQuestions();
