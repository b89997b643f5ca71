#pragma once

#include <array>
#include <optional>
#include <vector>

#include "ui/battle/HeadingKeys.h"

class Battleground;
struct _GameFightShip;

// The orders for the next round. The player chooses a ship, drags her ghost to where she shall be, and chooses how she
// shall head there; meanwhile only her own guns' reach is shown. All places are those of the sea map.
class BattleOrders {
public:
    explicit BattleOrders(Battleground& waters);

    // After every round the ghosts are back on their ships.
    void begin();
    // Ships without an order of the player turn as he chose last.
    void give();
    // Nothing but the ships is left on the water.
    void hide();

    // Nothing for a ship that takes no orders.
    void select(int32_t slot);
    // -1 for none.
    int32_t selected() const { return ship; }
    bool isDragging() const { return dragging; }

    // False for a finger that meant none of this.
    bool touchBegan(engine::Point place);
    void touchMoved(engine::Point place);
    void touchEnded();

private:
    struct Order {
        // None for a ship that isn't there.
        engine::Ref<engine::Sprite> ghost;
        int32_t imageID = 0;
        _Direction heading = _DirectionUp;
    };

    bool isOnKeys(engine::Point place) const;
    bool isOnGhost(engine::Point place) const;
    // Than the chosen one.
    std::optional<int32_t> otherShipUnder(engine::Point place) const;
    void turn(Order& order, _Direction heading);
    void moveGhost(engine::Point place);
    void showWay(engine::Point from, engine::Point to, engine::Point reach);
    void clearWay();

    Battleground& waters;
    std::array<Order, 3> orders;
    const engine::Ref<HeadingKeys> keys;
    std::vector<engine::Ref<engine::Sprite>> marks;
    int32_t ship = -1;
    bool dragging = false;
};
