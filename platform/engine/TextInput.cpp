#include "platform/engine/TextInput.h"

#include <SDL.h>

namespace engine {

namespace {

TextInputClient* client = nullptr;

// What the keyboard calls may drop the field.
Ref<Object> held(TextInputClient* field) { return dynamic_cast<Object*>(field); }

} // namespace

TextInputClient* TextInputClient::current() { return client; }

TextInputClient::~TextInputClient() {
    if (client != this) return;
    client = nullptr;
    SDL_StopTextInput();
}

bool TextInputClient::openKeyboard() {
    if (client == this) return true;
    if (client) client->closeKeyboard();
    client = this;
    SDL_StartTextInput();
    keyboardOpened();
    return true;
}

bool TextInputClient::closeKeyboard() {
    if (client != this) return true;
    client = nullptr;
    SDL_StopTextInput();
    keyboardClosed();
    return true;
}

void TextInputClient::type(const std::string& text) {
    if (!client) return;
    const Ref<Object> field = held(client);
    const size_t end = text.find('\n');
    if (end > 0 && !text.empty()) client->textInserted(text.substr(0, end));
    if (client && end != std::string::npos) client->closeKeyboard();
}

void TextInputClient::typeBackspace() {
    if (!client || client->input().empty()) return;
    const Ref<Object> field = held(client);
    const std::string& text = client->input();
    size_t start = text.size() - 1;
    while (start > 0 && (text[start] & 0xC0) == 0x80) --start;
    client->textDeleted(int(text.size() - start));
}

} // namespace engine
