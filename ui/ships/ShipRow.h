#pragma once

#include <array>

#include "ui/toolkit/Place.h"

struct _GameShip;

// A ship in a list from which the player chooses: her picture, her stars, what she carries and how she fights.
class ShipRow : public XSTableViewCell {
public:
    static constexpr engine::Size size{484, 184};

    ShipRow();
    // Chosen ones have a tick, the touched one has a bright frame.
    void show(const _GameShip& ship, bool chosen, bool touched);

private:
    const engine::Ref<FrameBackground> frame;
    const engine::Ref<engine::Label> name;
    std::array<engine::Ref<engine::Label>, 7> numbers;
    const engine::Ref<engine::Sprite> tick;
    engine::Ref<engine::Node> picture, stars;
};
