#pragma once

#include "foundation/Global.h"
#include "ui/battle/BattleEffect.h"
#include "ui/sea/ShipSprite.h"

struct _GameFightShip;

// A ship on the battlefield with her guns, and what is done to her. The node's place is hers on the sea.
class ShipFigure : public engine::Node {
public:
    explicit ShipFigure(const _GameFightShip& ship);

    void sail(engine::Point place, _Direction heading, float mapHeight);
    // Translucent: nobody can reach her, or she isn't really there.
    void setOpacity(uint8_t opacity) override;

    // --- Each is seen once ---
    void fire();
    void burst();
    void board();
    // She is pushed by so many pixels, and comes back.
    void recoil(engine::Point offset);

    // --- A skill's sparks or flames go with her until it is over ---
    void wear(int32_t skillID, const engine::Ref<engine::Node>& effect);
    void shed(int32_t skillID);

private:
    using Flash = engine::Ref<BattleEffect>;
    Flash addFlash(std::string_view list);

    const engine::Ref<ShipSprite> ship;
    // None of the guns that she lacks.
    Flash left, right, bow;
    Flash shellburst, boarders;
};
