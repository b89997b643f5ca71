#pragma once

#include "ui/toolkit/EntitySprite.h"

// A small film of the battle, by its animation list: the flash of guns, a splash, flames. It is hidden until it plays.
class BattleEffect : public EntitySprite {
public:
    explicit BattleEffect(std::string_view list);

    // Once, and again whenever it is called.
    void flash(_Direction heading = _DirectionUp);
    // Once, and then it is gone.
    void playOut();
    void burn();
};
