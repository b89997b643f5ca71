/*
 * Plays a talk between the two captains through the chat screens and the server. Ann calls to
 * everybody; Bob reads it, touches the face beside it, answers in private and sends a second line
 * at once; Ann then reads the first. The order of the table matters, since some steps go on from
 * the screen that the step before left open.
 */
#include "online/CChatsManager.h"
#include "online/PackSend.h"
#include "tests/evening/Deed.h"
#include "tests/evening/Finger.h"

namespace {

constexpr engine::Point firstFace{113, 380};

CChatsManager& chat() { return *CChatsManager::singleton(); }

std::string sayToAll() {
    openChat("Everybody");
    write("Is anybody out there?");
    return "";
}

std::string readWorld() {
    PackSend::singleton()->requestWorldChatsData();
    openChat("Everybody");
    waitToRead("Is anybody out there?");
    takePicture("hears somebody");
    finger().tap(firstFace);
    finger().play(1);
    takePicture("looks who it is");
    const CChatData heard = chat().getChatData(_ChatWorld, 0);
    return heard.name + ": " + heard.content;
}

std::string answerInPrivate() {
    pressWhenThere("Talk alone");
    write("Here! At the second lantern.");
    waitToRead("Said and sent.");
    return "to " + chat().getPrivateChatUserName();
}

// Faster than his finger could.
std::string hurry() {
    // Goes past the writing line and its button, straight after the line before. Once the server
    // has read it, the partner must still be known: an ID of 0 fails the step.
    chat().sendPrivateChatData("Hurry!", 0);
    waitUntilRead();
    expect(chat().getPrivateChatUserID() != 0, "forgets whom he talks to");
    closeScreen();
    return "one breath between two lines, captain";
}

std::string readPrivate() {
    finger().press("Alone");
    waitToRead("Here! At the second lantern.");
    takePicture("has an answer");
    closeScreen();
    const CChatData answer = chat().getChatData(_ChatPrivate, 0);
    return answer.name + ": " + answer.content;
}

constexpr Deed deeds[] = {
    {Ann, "calls to everybody", sayToAll},        {Bob, "reads the world's chat", readWorld},
    {Bob, "answers in private", answerInPrivate}, {Bob, "is too fast with the next line", hurry},
    {Ann, "reads the first", readPrivate},
};

} // namespace

constinit const std::span<const Deed> chatting = deeds;
