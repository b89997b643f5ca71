#pragma once

#include <array>
#include <cstdint>

#include "foundation/Global.h"
#include "platform/engine/Geometry.h"

// What is special about a ship in battle; a ship has any of them.
enum _BattleShipFlag : uint16_t {
    _SailsInLine = 0x01, // straight ahead, every turn
    _Protected = 0x02,
    _HuntsProtected = 0x04, // attacks the protected ship first
    _TakesNoOrders = 0x08,  // or it has fled
    _Anchored = 0x10,
};

// The battlefield of a challenge.
struct _ChallenAreaData {
    struct Place {
        // None for a place that is filled later, and for the player's ships.
        uint32_t shipID = 0;
        // From the centre; (0, 0) is no place.
        engine::Point offset;
        _Direction direction = _DirectionUp;
        uint16_t flags = 0;
    };

    uint32_t mapID = 0;
    // It joins the player's fleet; 0 for none.
    uint32_t escortShipID = 0;
    engine::Size size;
    engine::Point center;
    // Places that the screen shows before the battle begins.
    engine::Point viewPoint1, viewPoint2;
    // And then the battlefield's middle, unless its captain shall find it himself.
    bool showsMiddle = true;
    std::array<Place, 3> ownEntries, enemyEntries;

    engine::Rect field() const {
        return {center.x - size.width / 2, center.y - size.height / 2, size.width, size.height};
    }
};
