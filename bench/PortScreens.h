#pragma once

class Album;

// How long the longest frame is on the way into each house of a port and back, and while each of its windows opens for
// the first time; then what the port and its market cost when there is much to see.
void measurePortScreens(Album& album);
