#pragma once

#include "controller/MineCommands.h"
#include "platform/engine/Object.h"

// The battles that a captain may fight for mine islands: why he may not begin one, and how he buys more of them.
class MineBattles : public engine::Object {
public:
    // By the codes of MineCommands::onOccupyPreDeal and onGrabPreDeal.
    static void refuse(int32_t code);
    // Tells him the price first.
    static void offer();

private:
    static MineBattles* singleton();
    // The question names the price, and how many battles he gets for it.
    static void ask(const char* question, const char* yes);
    void buy();
};
