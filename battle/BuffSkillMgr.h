#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "battle/BuffSkill.h"
#include "foundation/JsonText.h"

// The buffs on offer, which the server lists, and those that the player has bought. Ships ask for what all of them
// add to a value. In a challenge there are none.
class BuffSkillMgr {
public:
    static BuffSkillMgr* singleton();

    // --- What they add ---
    float getAddtionAttack(float base) const { return addition(&BuffSkill::attack, base); }
    float getAddtionDefense(float base) const { return addition(&BuffSkill::defense, base); }
    float getAddtionSpeed(float base) const { return addition(&BuffSkill::speed, base); }
    float getAddtionRange(float base) const { return addition(&BuffSkill::range, base); }

    // --- How they run out: for days the screens are told ---
    void addBattleCount();
    void updateGameDays() { endThoseOf(BuffSkill::gameDays); }
    // Every frame; looks every two seconds.
    void updateRealDays();

    // --- The server's list ---
    void downloadBuffData();
    void downloadBuffDataCallback(const engine::Value& reply);
    bool isListReceived() const { return listReceived; }

    // --- Buying ---
    // On offer now, by id.
    std::vector<int32_t> getBuffIds() const;
    // None when the server doesn't know it.
    const BuffSkill* lookUpBuffById(int32_t id) const;
    // 0 bought; 1 gold, 2 reputation, 3 coins short; 4 there is none.
    int32_t buyBuffSkill(int32_t id);

    // --- The player's record ---
    // For a new game: nothing is bought.
    void clear();
    // A list of what is in effect.
    JsonText saveBuffSkill() const;
    void loadBuffSkill(const engine::Value& saved);

private:
    bool areActing() const;
    float addition(float BuffSkill::*value, float base) const;
    void endThoseOf(BuffSkill::Term term);

    std::map<int32_t, BuffSkill> buffs;
    bool listReceived = false;
    int64_t lastCheck = 0;
};
