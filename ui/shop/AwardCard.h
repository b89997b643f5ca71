#pragma once

#include "model/Award.h"
#include "ui/toolkit/PrizeShowLayer.h"

// Explains an award that the player has touched. An award box shows its own card, on the same screen.
class AwardCard : public PrizeShowLayer {
public:
    void explain(const _GameAward& award);
};
