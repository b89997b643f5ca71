#pragma once

#include <cstdint>
#include <map>

#include "platform/engine/Layer.h"
#include "ui/toolkit/EntitySprite.h"
#include "ui/toolkit/Listening.h"
#include "world/SeaEvent.h"

// Castaways, wrecks and storms on the water. When the ship runs into one, her captain hears what comes of it.
class SeaMarks : public Listening<engine::Layer> {
public:
    SeaMarks();

    // The ship is there.
    void meet(engine::Point ship);

    void eventAddSeaEvent(int32_t slot) override;
    void eventRemoveSeaEvent(int32_t slot) override;

private:
    void onEventOccur();
    void onEventSureClick();

    std::map<int32_t, engine::Ref<EntitySprite>> marks;
    // The one in which the ship is.
    int32_t met = -1;
    SeaEventOutcome outcome;
};
