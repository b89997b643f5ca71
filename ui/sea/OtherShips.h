#pragma once

#include <set>
#include <vector>

#include "controller/SeaCommands.h"
#include "platform/engine/Menu.h"
#include "ui/sea/SeaShip.h"

// All other fleets of one kind, as far as they are in view.
class OtherShips : public engine::Menu {
public:
    // The game's list of them, and what the player shall know of each at a glance.
    struct Kind {
        int32_t (SeaCommands::*count)() const;
        _NpcShip (SeaCommands::*at)(int32_t slot) const;
        void (*describe)(SeaShip& ship, const _NpcShip& fleet, int32_t slot);
    };
    static const Kind pirates, bosses, merchants;

    // The callback gets the ship, whose tag is her slot.
    OtherShips(const Kind& kind, const engine::Callback& onTap) : kind(kind), onTap(onTap) {}
    // Where they are now.
    void follow(const engine::Rect& view, float mapHeight);

private:
    struct Seen {
        _NpcShip fleet;
        engine::Ref<SeaShip> ship;
    };
    void expect(uint32_t shipTypeID);
    void show(Seen& seen, const _NpcShip& fleet, int32_t slot);

    const Kind& kind;
    const engine::Callback onTap;
    std::vector<Seen> slots;
    // Types whose sheets are read already, or will be when they come into view.
    std::set<uint32_t> expected;
};
