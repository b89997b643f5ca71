#pragma once

#include <cstdint>
#include <map>

namespace engine {
class Value;
}

// What a fund costs and gives back, both in gold. On each day but the first it returns a share, the rate in percent; the
// first day returns the rest.
struct SailFund {
    int32_t price = 0, totalReturn = 0, rate = 0, days = 0;

    int32_t firstReturn() const;
    int32_t dailyReturn() const;
};

// The sail funds 1 to 3. The player buys one of them, once; its gold comes by mail on each of the next days.
class SailFundActivity {
public:
    static SailFundActivity* singleton();

    void readFundList(const engine::Value& list);
    bool getIsOpen() const { return open; }
    // None for an unknown kind.
    const SailFund* getFundInfo(int32_t kind) const;

    // Counts the funds from 0.
    void buySailFund(int32_t index);

    // --- The player's record ---
    bool getIsBuyed() const { return bought; }
    void setIsBuyed(bool on) { bought = on; }
    void clearSailFundRecordInSave() { bought = false; }

private:
    std::map<int32_t, SailFund> funds;
    bool open = false, bought = false;
};
