/*
 * Passes typed text and backspaces to the one field that has the keyboard, remembered in a single
 * pointer; without such a field they are dropped.
 */
#include "platform/engine/TextInput.h"

#include <SDL.h>

#include "platform/engine/Object.h"
#include "platform/engine/Utf8.h"

namespace engine {

namespace {

TextInputClient* client = nullptr;

// What the keyboard calls may drop the field.
Ref<Object> held(TextInputClient* field) { return dynamic_cast<Object*>(field); }

} // namespace

TextInputClient* TextInputClient::current() { return client; }

TextInputClient::~TextInputClient() {
    if (client != this) return;
    // keyboardClosed() is not called from here, as the derived field is already destroyed.
    client = nullptr;
    SDL_StopTextInput();
}

void TextInputClient::openKeyboard() {
    if (client == this) return;
    // Must run before client changes, because closeKeyboard() ignores a field that is not the
    // current one.
    if (client) client->closeKeyboard();
    client = this;
    SDL_StartTextInput();
    keyboardOpened();
}

void TextInputClient::closeKeyboard() {
    if (client != this) return;
    client = nullptr;
    SDL_StopTextInput();
    keyboardClosed();
}

void TextInputClient::type(const std::string& text) {
    if (!client) return;
    const Ref<Object> field = held(client);
    const size_t end = text.find('\n');
    // From "ab\ncd" only "ab" is inserted, and a leading line feed inserts nothing.
    if (end > 0 && !text.empty()) client->textInserted(text.substr(0, end));
    if (client && end != std::string::npos) client->closeKeyboard();
}

void TextInputClient::typeBackspace() {
    if (!client || client->input().empty()) return;
    const Ref<Object> field = held(client);
    const std::string& text = client->input();
    // For a last character of two bytes, start moves back by one and 2 bytes are deleted.
    size_t start = text.size() - 1;
    while (start > 0 && isInsideCharacter(text[start])) --start;
    client->textDeleted(int(text.size() - start));
}

} // namespace engine
