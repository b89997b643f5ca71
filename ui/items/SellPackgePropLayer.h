#pragma once

#include "controller/BagCommands.h"
#include "ui/items/SellLayer.h"

// Something of the bag: so many of a stack, or the one that it is.
class SellPackgePropLayer : public SellLayer {
public:
    explicit SellPackgePropLayer(const _GameProp& prop);

private:
    void sell(int number) override;

    const uint32_t prop;
};
