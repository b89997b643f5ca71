#pragma once

#include <string>

namespace engine {

// An input field, as the keyboard knows it. The keyboard is open for one field at a time.
class TextInputClient {
public:
    TextInputClient() = default;
    virtual ~TextInputClient();
    TextInputClient(const TextInputClient&) = delete;
    TextInputClient& operator=(const TextInputClient&) = delete;

    // Opening closes it for the field before.
    void openKeyboard();
    void closeKeyboard();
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

} // namespace engine
