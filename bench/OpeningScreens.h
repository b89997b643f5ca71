#pragma once

class Album;

// How long the longest frame is while a screen opens for the first time, and what the bars cost that stand around every
// screen. The game has just started.
void measureOpeningScreens(Album& album);
