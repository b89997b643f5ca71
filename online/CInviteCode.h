#pragma once

#include <cstdint>
#include <string>
#include <vector>

// One thing that an invitation code can give, as the server names it.
struct INVATEITEMINFO {
    std::string type;
    int32_t number = 0;
    int32_t itemID = 0;
};

// What a captain can get who enters another one's invitation code: the server sends the pool at the login, and a few
// things are drawn from it.
class CInviteCode {
public:
    static CInviteCode* singleton();

    void Clear() { pool.clear(); }
    void AddAwardColl(INVATEITEMINFO award) { pool.push_back(std::move(award)); }
    // Different ones; all, in their order, when there are no more.
    std::vector<INVATEITEMINFO> GetRandAward(int32_t number) const;

private:
    std::vector<INVATEITEMINFO> pool;
};
