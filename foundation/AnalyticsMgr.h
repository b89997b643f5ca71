#pragma once

#include <cstdint>

// Where an analytics service would hear of purchases; this platform has none.
class AnalyticsMgr {
public:
    static AnalyticsMgr* singleton() {
        static AnalyticsMgr manager;
        return &manager;
    }

    void DealWithConsumeLog(int32_t, int32_t) {}
};
