#pragma once

#include <cstdint>
#include <vector>

#include "foundation/Lookup.h"
#include "model/Award.h"

namespace engine {
class Value;
}

// One thing for others.
struct ExchangeItem {
    uint32_t id = 0;
    _GameAward award;
    // What the player hands over.
    std::vector<_GameAward> items;
};

// What the server exchanges today. It is asked for again after some minutes.
class ExchangeActivity {
public:
    static ExchangeActivity* singleton();

    bool needDownloadItems() const;
    void downloadItems();
    void onDownloadItemsCompleted(const engine::Value& reply);

    int32_t numOfItems() const { return int32_t(offers.size()); }
    const ExchangeItem* getItemAtIndex(int32_t index) const { return elementAt(offers, index); }
    const ExchangeItem* getItemWithID(uint32_t id) const;

private:
    std::vector<ExchangeItem> offers;
    int64_t downloadTime = 0;
};
