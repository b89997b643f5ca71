#pragma once

#include <cstdint>
#include <deque>
#include <string>

class Adjutant;
class Ship;

// News of the whole world that scroll across the top bar, one after the other. What the player himself achieves is
// among them: a rare officer, a rare ship, a famous treasure map.
class CFloatMsg {
public:
    static CFloatMsg* singleton();

    void PushFloatMsg(std::string text) { news.push_back(std::move(text)); }
    // False when there are none.
    bool PopFloatMsg(std::string& text);
    int32_t GetFloatMsgAmount() const { return int32_t(news.size()); }
    void Clear() { news.clear(); }

    // Only what is rare becomes news.
    void PushForEnListAdjutant(const Adjutant* adjutant);
    void PushForGetShip(const Ship* ship);
    void PushForGetTreasureMap(uint32_t propID);

private:
    void announce(const char* formatKey, const std::string& thing);

    std::deque<std::string> news;
};
