#pragma once

class Album;

// What a frame costs while the wheel of awards turns, and while the awards for gold scroll.
void measureShops(Album& album);
