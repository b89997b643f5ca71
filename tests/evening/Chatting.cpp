#include "online/CChatsManager.h"
#include "online/PackSend.h"
#include "tests/evening/Deed.h"

namespace {

CChatsManager& chat() { return *CChatsManager::singleton(); }

std::string sayToAll() {
    chat().sendWorldChatData("Is anybody out there?");
    return "";
}

std::string readWorld() {
    PackSend::singleton()->requestWorldChatsData();
    waitUntil([] { return chat().getChatsDataNumWithType(_ChatWorld) > 0; });
    const CChatData line = chat().getChatData(_ChatWorld, 0);
    // Whom he wants to answer.
    chat().setPrivateChatUser(line.roleID, line.name);
    return line.name + ": " + line.content;
}

std::string answerInPrivate() {
    chat().sendPrivateChatData("Here! At the second lantern.", 0);
    return "to " + chat().getPrivateChatUserName();
}

std::string hurry() {
    chat().sendPrivateChatData("Hurry!", 0);
    play(0.5f);
    expect(chat().getPrivateChatUserID() != 0, "forgets whom he talks to");
    return "one breath between two lines, captain";
}

std::string readPrivate() {
    PackSend::singleton()->requestPrivateChatsData();
    waitUntil([] { return chat().getChatsDataNumWithType(_ChatPrivate) > 0; });
    const CChatData line = chat().getChatData(_ChatPrivate, 0);
    return line.name + ": " + line.content;
}

constexpr Deed deeds[] = {
    {Ann, "calls to everybody", sayToAll},        {Bob, "reads the world's chat", readWorld},
    {Bob, "answers in private", answerInPrivate}, {Bob, "is too fast with the next line", hurry},
    {Ann, "reads the first", readPrivate},
};

} // namespace

constinit const std::span<const Deed> chatting = deeds;
