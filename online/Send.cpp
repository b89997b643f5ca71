#include "online/Send.h"

#include "foundation/BSDAsyncSocket.h"
#include "foundation/JsonObject.h"

void send(const JsonObject& message, int32_t messageClass, int32_t command) {
    BSDAsyncSocket::singleton()->writeData(message.generateJsonString(), messageClass, command);
}
