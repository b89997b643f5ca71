#include "world/NpcMgr.h"

NpcMgr* NpcMgr::singleton() {
    static NpcMgr manager;
    return &manager;
}

// None have been built yet.
void NpcMgr::generateNpc(const City*) {}
void NpcMgr::crossingRefresh(uint32_t) {}
void NpcMgr::update(float) {}
void NpcMgr::clear() {}
