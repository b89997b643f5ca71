#pragma once

// The dialog in which the player buys gold. Nobody waits for a purchase yet.
class BuyGoldLayer {
public:
    // The purchase is over, however it went.
    static void RequestionReturn() {}
};
