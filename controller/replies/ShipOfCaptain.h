#pragma once

#include "model/AttributesText.h"
#include "platform/engine/Value.h"
#include "world/OtherPlayers.h"

// Another captain's ship, as the server shows it.
inline _aPlayerShip shipOfCaptain(const engine::Value& ship) {
    return {
        .id = ship["ID"].toUnsigned(),
        .forgeLevel = ship["ForgeLevel"].toInt(),
        .attributes = attributesFromRow(ship["AppendAttrib"], recordAttributes),
    };
}
