#include "world/PirateShipMgr.h"

PirateShipMgr::PirateShipMgr() = default;
PirateShipMgr::~PirateShipMgr() = default;

PirateShipMgr* PirateShipMgr::singleton() {
    static PirateShipMgr manager;
    return &manager;
}

// There are none yet.
void PirateShipMgr::refreshPirates() {}
void PirateShipMgr::bossRefresh() {}
void PirateShipMgr::update(float) {}
