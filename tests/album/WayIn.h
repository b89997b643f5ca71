#pragma once

class Album;

// The launch screen, with a harbour that knows the player and has no record of his: he can begin.
void comeIn(Album& album);
