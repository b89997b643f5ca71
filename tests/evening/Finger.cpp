/*
 * Works the game by the words on the screen instead of by places. A press first waits until its
 * words can be read and their button is ready, then gives the screen a second to rest before and
 * after. Reading and pressing share one Album, and when words don't come, the error carries the
 * texts that were there instead.
 */
#include "tests/evening/Finger.h"

#include <stdexcept>

#include "controller/PlayerCommands.h"
#include "platform/engine/Director.h"
#include "platform/engine/Label.h"
#include "tests/evening/Deed.h"
#include "ui/social/WritingLine.h"
#include "ui/toolkit/Button.h"
#include "ui/toolkit/Veil.h"

namespace {

// Screens come and go.
constexpr float moment = 1;

// A button may have to wait for the server's word; the one that is chosen has done its work.
bool works(const std::string& words) {
    // Stays true when no button bears the words, so plain labels can be pressed as well. If
    // several buttons match, the last one seen decides.
    bool works = true;
    eachSeen<Button>(*engine::Director::singleton().scene(), [&](const Button& button) {
        eachSeen<engine::Label>(button, [&](const engine::Label& caption) {
            if (caption.text().find(words) != std::string::npos) works = button.isEnabled() || button.isChosen();
        });
    });
    return works;
}

} // namespace

std::string pictureFolder;

Album& finger() {
    // Made at the first call and kept from then on. The folder and the player's name are read only
    // then, so both have to be set before.
    static Album album = [] {
        Album made(pictureFolder);
        made.room = playerDesk().socialPlayer();
        return made;
    }();
    return album;
}

void waitToRead(const std::string& words) try {
    waitUntil([&] { return finger().says(words); });
} catch (const std::exception&) {
    // The picture is taken before the error goes out, while the screen still shows what was there
    // instead.
    finger().save("lost");
    throw std::runtime_error("nothing says \"" + words + "\", but: " + finger().texts());
}

void pressWhenThere(const std::string& words) {
    waitToRead(words);
    // It has come to rest, and lies beneath no veil.
    waitUntil([&] { return works(words) && !Veil::singleton()->isTouchEnabled(); });
    finger().play(moment);
    finger().press(words);
    finger().play(moment);
}

void takePicture(const std::string& name) {
    finger().play(moment);
    finger().save(name);
}

void write(const std::string& text) {
    const BWTextField* field = nullptr;
    eachSeen<WritingLine>(*engine::Director::singleton().scene(), [&](const WritingLine& line) {
        // With more than one field on the screen, the last one seen is taken.
        eachSeen<BWTextField>(line, [&](const BWTextField& found) { field = &found; });
    });
    if (!field) throw std::runtime_error("there is no line for \"" + text + "\", but: " + finger().texts());
    // The text goes in without naming a field, so the field is pressed first to make it the one
    // being written in.
    finger().pressMiddle(*field);
    engine::Director::singleton().insertText(text);
    finger().press("Send");
}

// Messages may lie one upon the other, so they are closed until no "OK" is left to read; only then
// is the door pressed.
void openDoor(const std::string& name) {
    // What he has been told meanwhile.
    while (finger().says("OK")) pressWhenThere("OK");
    pressWhenThere(name);
    finger().play(moment);
}

void openChat(const std::string& page) {
    openDoor("Chat");
    pressWhenThere(page);
}

void closeScreen() {
    finger().pressPicture("close.png");
    finger().play(2 * moment);
}
