#pragma once

#include "platform/engine/Particles.h"

class Battleground;
class FightShip;
class ShipFigure;
struct _AttackEffect;

// What every attack looks and sounds like: the guns' fire, shells that hit or splash, boarders, and what was lost.
class AttackShow {
public:
    // Flashes lie over the screen's panels.
    AttackShow(Battleground& waters, engine::Node* screen);
    void show(const _AttackEffect& attack);

private:
    void fire(ShipFigure& attacker);
    void hit(const _AttackEffect& attack, FightShip& target);
    void board(FightShip& target);
    void miss(FightShip& target);
    void showLoss(const _AttackEffect& attack, const FightShip& target, float size);

    using Sparks = engine::Ref<engine::ParticleDefinition>;
    Battleground& waters;
    engine::Node* const screen;
    // Read once: every shot makes new ones.
    const Sparks powder, shell, smoke, drops;
};
