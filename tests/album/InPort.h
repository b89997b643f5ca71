#pragma once

class Album;

// What the rooms in a port share.

// A captain who has seen something of the world, and to whom everything is open.
void makeCaptain();
// The house of that name, from the port, and back.
void enter(Album& album, const char* house);
void leave(Album& album);
