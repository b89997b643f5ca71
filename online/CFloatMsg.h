#pragma once

#include <cstdint>
#include <deque>
#include <string>

class Adjutant;
class BossShip;
class Ship;

enum _AwardType : int32_t;

// News of the whole world that scroll across the top bar, one after the other. What the player himself achieves is
// among them, and goes out to the other captains: a rare officer, a rare ship, a famous boss or treasure map.
class CFloatMsg {
public:
    static CFloatMsg* singleton();

    void PushFloatMsg(std::string text) { news.push_back(std::move(text)); }
    // False when there are none.
    bool PopFloatMsg(std::string& text);
    int32_t GetFloatMsgAmount() const { return int32_t(news.size()); }
    void Clear() { news.clear(); }

    // Of another captain. He sent the keys of two texts: what happened, and with what thing.
    void PushForFloatMsgFromServer(const std::string& formatKey, const std::string& name,
                                   const std::string& thingsKey);

    // --- What the player has done: only what is rare becomes news ---
    void PushForEnListAdjutant(const Adjutant* adjutant);
    void PushForTreasureBox(_AwardType type, uint32_t id, int64_t number);
    void PushForKillBoss(const BossShip* boss);
    void PushForGetShip(const Ship* ship);
    void PushForGetTreasureMap(uint32_t propID);

private:
    // The player reads the thing's name, the others its key in their own language.
    void announce(const char* formatKey, const std::string& thing, const std::string& thingsKey);

    std::deque<std::string> news;
};
