#include "online/Send.h"

#include "controller/GameController.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/JsonObject.h"

void send(int32_t messageClass, int32_t command, const JsonText& message) {
    BSDAsyncSocket::singleton()->writeData(message.text(), messageClass, command);
}

void send(const JsonObject& message, int32_t messageClass, int32_t command) {
    BSDAsyncSocket::singleton()->writeData(message.generateJsonString(), messageClass, command);
}

std::string ownRole() { return std::to_string(GameController::singleton()->getPlayerRoleID()); }
int32_t ownRoleNumber() { return int32_t(GameController::singleton()->getPlayerRoleID()); }
