#pragma once

#include <string>

#include "platform/engine/Callback.h"

class BuyGoldLayer;

// The way to the gold dialog and back to where the player was. It lies over everything, and there is one at the most.
class GoldStore : public engine::Object {
public:
    static void open();
    // He lacks gold for something: asks whether he wants to buy some.
    static void offer(const std::string& question);

private:
    static GoldStore* singleton();
    void show();
    void close();

    engine::Ref<BuyGoldLayer> dialog;
};
