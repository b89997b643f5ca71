#pragma once

#include <string>

#include "tests/album/Album.h"

// A captain's eyes and his finger, inside his game: he presses what he reads.
Album& finger();
// Presses it as soon as it is there to be read.
void pressWhenThere(const std::string& words);
// The server's answer has come onto the screen.
void waitToRead(const std::string& words);
// Of what he sees now, once it has come to rest.
void takePicture(const std::string& name);
// Touches a field and writes.
void writeInto(engine::Point field, const std::string& text);

// From the port into the chat, onto one of its pages, and back.
void openChat(const std::string& page);
void closeChat();
