/*
 * Passes messages on to the socket as text, and gives the player's role in the forms that messages
 * need.
 */
#include "online/Send.h"

#include "controller/PlayerCommands.h"
#include "foundation/BSDAsyncSocket.h"

void send(int32_t messageClass, int32_t command, const JsonText& message) {
    BSDAsyncSocket::singleton()->writeData(message.text(), messageClass, command);
}

std::string ownRole() { return std::to_string(playerDesk().getPlayerRoleID()); }
// The cast drops the upper 32 bits, so two roles can share this number.
int32_t ownRoleNumber() { return int32_t(playerDesk().getPlayerRoleID()); }
bool hasRole() { return playerDesk().getPlayerRoleID() != 0; }
