#pragma once

#include <cstdint>
#include <string>

class Database;
struct MessageFrame;

// The player at the other end of a connection.
struct Visitor {
    Database& database;
    // 0 until he has shown that it is his.
    int64_t role = 0;
};

// The frame to send back; empty for a message that gets no answer.
std::string answerMessage(Visitor& visitor, const MessageFrame& message);
