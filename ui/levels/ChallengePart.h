#pragma once

#include "platform/engine/Sprite.h"

struct _GameChallenge;

// Battles are red, trade is yellow, voyages are blue.
engine::Color levelColor(int32_t type);

// A level's notice on the wall: what it is about, and the stars that the player has earned in it. A locked one is still
// rolled up. Its middle stands at the node's place.
class ChallengePart : public engine::Node {
public:
    explicit ChallengePart(const _GameChallenge& level);
    // The one that the player reads has a golden frame.
    void setChosen(bool on);

private:
    engine::Ref<engine::Sprite> frame;
};
