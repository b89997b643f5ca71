#include "world/NpcMgr.h"

NpcMgr* NpcMgr::singleton() {
    static NpcMgr manager;
    return &manager;
}

// None have been built yet.
void NpcMgr::generateNpc(const City*) {}
void NpcMgr::update(float) {}
