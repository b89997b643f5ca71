#pragma once

#include <string>

#include "platform/engine/Label.h"

namespace engine {

// Hears the keyboard while it is open; one client at a time.
class TextInputClient {
public:
    TextInputClient() = default;
    virtual ~TextInputClient();
    TextInputClient(const TextInputClient&) = delete;
    TextInputClient& operator=(const TextInputClient&) = delete;

    // True when it is open, or closed, afterwards. Opening closes it for the client before.
    bool openKeyboard();
    bool closeKeyboard();
    bool isKeyboardOpen() const { return current() == this; }

    // What stands there, so that the keyboard knows the character that it deletes.
    virtual const std::string& input() const = 0;
    virtual void keyboardOpened() {}
    virtual void keyboardClosed() {}
    virtual void textInserted(const std::string& text) = 0;
    // The bytes of the last character.
    virtual void textDeleted(int bytes) = 0;

    static TextInputClient* current();
    // Called by the director. A line feed closes the keyboard.
    static void type(const std::string& text);
    static void typeBackspace();
};

// The base of every input field: a system label that shows a placeholder while nothing is written.
class TextField : public SystemLabel, public TextInputClient {
public:
    TextField(const std::string& placeholder, std::string_view fontName, float size);
    TextField(const std::string& placeholder, std::string_view fontName, float size, Size box, Align align);

    virtual void setInput(const std::string& text);
    const std::string& input() const override { return written; }
    void setPlaceholder(const std::string& text);
    void setPlaceholderColor(Color color);

    void textInserted(const std::string& text) override;
    // More than there is leaves the empty text.
    void textDeleted(int bytes) override;
    void setColor(Color color) override;
    // The keyboard closes with it.
    void onExit() override;

private:
    void show();

    std::string placeholder, written;
    Color placeholderColor{127, 127, 127}, inputColor = white;
};

} // namespace engine
