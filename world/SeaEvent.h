#pragma once

#include <cstdint>
#include <string>

#include "model/Award.h"
#include "platform/engine/Geometry.h"

// Whom or what the captain meets. An event's id begins with this number: 501 is a storm.
enum _SeaEventType : int32_t {
    _SeaEventNone,
    _SeaEventCastaway,
    _SeaEventWreck,
    _SeaEventBox,
    _SeaEventMermaid,
    _SeaEventStorm,
    _SeaEventSeaGod,
};

// A mark on the sea. What it brings shows when the captain reaches it.
struct SeaEvent {
    static constexpr float reach = 100;

    _SeaEventType type = _SeaEventNone;
    engine::Point position;
    // By which scripts take it away.
    int32_t tag = 0;
    // A script has put it there.
    bool scripted = false;

    bool isEncounter(engine::Point ship) const { return (ship - position).length() < reach; }
};

// What came of it.
struct SeaEventOutcome {
    enum Mood : int32_t { gain, loss, nothing };

    Mood mood = nothing;
    // What the captain reads.
    std::string text = "NULL";
    // What he has gained, for the picture.
    _AwardType award = _AwardTypeNone;
    uint32_t id = 0;
    int32_t amount = 0;
};

// Which event a mark of this type brings, by the state of hold, bag and crew; 0 for none.
uint32_t generateEventID(_SeaEventType type);
// Lets it happen: it changes the player's state.
SeaEventOutcome HandleSeaEvent(uint32_t id);
