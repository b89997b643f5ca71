#pragma once

#include "platform/engine/Object.h"

// One more place for a ship, for gold, up to the most that a captain may own. The yard's windows offer it.
class ShipPlace : public engine::Object {
public:
    static void offer();

private:
    void buy();
};
