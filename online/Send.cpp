#include "online/Send.h"

#include "controller/GameController.h"
#include "foundation/BSDAsyncSocket.h"

void send(int32_t messageClass, int32_t command, const JsonText& message) {
    BSDAsyncSocket::singleton()->writeData(message.text(), messageClass, command);
}

std::string ownRole() { return std::to_string(GameController::singleton()->getPlayerRoleID()); }
int32_t ownRoleNumber() { return int32_t(GameController::singleton()->getPlayerRoleID()); }
bool hasRole() { return GameController::singleton()->getPlayerRoleID() != 0; }
