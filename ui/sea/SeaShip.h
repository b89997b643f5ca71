#pragma once

#include "platform/engine/Menu.h"
#include "ui/sea/ShipSprite.h"

// A fleet on the sea's map: its flagship under sail, who she is above her masts, and the place where a finger finds her.
class SeaShip : public engine::MenuItem {
public:
    // The touch takes so many layout points around her.
    SeaShip(int32_t imageID, float reach, const engine::Callback& onTap);

    void sailTo(engine::Point place, _Direction heading, float mapHeight);
    const engine::Ref<ShipSprite> sprite;

    // Line by line, from her masts upwards.
    void addStars(int64_t level);
    void addHonour(const std::string& title);
    void addName(const std::string& name, engine::Color color);
    // With the ribbon of those whom the company favours.
    void addCaptain(const std::string& name, bool vip);

private:
    engine::Point nextLine(float height);

    float top = 0;
};
