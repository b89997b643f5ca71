#pragma once

#include <string>

#include "tests/album/Album.h"

// Pictures of both games go there, if anywhere.
extern std::string pictureFolder;

// A captain's eyes and his finger, inside his game: he presses what he reads.
Album& finger();
// Presses it as soon as it is there to be read.
void pressWhenThere(const std::string& words);
// The server's answer has come onto the screen.
void waitToRead(const std::string& words);
// Of what he sees now, once it has come to rest.
void takePicture(const std::string& name);
// Into the line that is there to be written, and off it goes.
void write(const std::string& text);

// From the port through that door; into the chat, onto one of its pages; and back.
void openDoor(const std::string& name);
void openChat(const std::string& page);
void closeScreen();
