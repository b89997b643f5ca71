#pragma once

#include <cstdint>
#include <string>

#include "foundation/JsonText.h"

// Queues a message to the game server. Its class and command also number the answer.
//
//     send(15, 8, {{"roleid", ownRole()}});
void send(int32_t messageClass, int32_t command, const JsonText& message);

// Who speaks: messages carry the role as a text, since it has 64 bits.
std::string ownRole();
// Some carry only its lower half, as a number.
int32_t ownRoleNumber();
// Not before the first login of all.
bool hasRole();
