#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "platform/engine/Layer.h"
#include "ui/battle/ShipCard.h"
#include "ui/battle/ShipPanel.h"
#include "ui/toolkit/RichLabel.h"

// What stands around a battle: rounds, the officer's skills, the ships of both sides, and the great button that begins a
// round. While the ships sail, most of it slides out of sight.
class BattleHud : public engine::Layer {
public:
    // A ship's and a skill's button have her slot, or its own, as their tags.
    struct Orders {
        engine::Callback onBegin, onShip, onSkill;
    };
    explicit BattleHud(const Orders& orders);

    // Every frame.
    void followShips();
    // -1 for none.
    void markShip(int32_t slot);
    // The officer's, by its slot; it has been used.
    void disableSkill(int32_t slot);
    void slideOut();
    // A new round: what it changes, and all is back.
    void slideIn();

    // Of a level or an island.
    void showCountdown(int32_t seconds);
    // In a match: how many ships the rival has sunk.
    void showRivalKills(int64_t number);

    const engine::Ref<Button>& beginButton() const { return begin; }

private:
    void placeSkills(const engine::Callback& onSkill);
    void placeCards(const engine::Callback& onShip);
    void placeBoss();
    void placeLevel();
    void showRound();
    void showSkills();
    static void enableSkill(const engine::Ref<Button>& skill, bool on);
    void showKills();
    void followEnemy(int32_t slot);
    void followBoss();

    // It slides so far, in layout points.
    void letSlide(const engine::Ref<engine::Node>& thing, engine::Point way);
    struct Slide {
        engine::Ref<engine::Node> thing;
        engine::Point rest, away;
    };
    std::vector<Slide> slides;
    bool isOut = false;

    const int32_t roundLimit;
    const engine::Ref<engine::Menu> menu;
    engine::Ref<Button> begin;
    engine::Ref<engine::Sprite> roundPanel;
    engine::Ref<RichLabel> round;
    std::vector<engine::Ref<Button>> skills;
    std::vector<engine::Ref<ShipCard>> cards;

    struct EnemyRow {
        uint32_t shipID = 0;
        engine::Ref<ShipPanel> panel;
    };
    std::array<EnemyRow, 3> enemies;

    // Only against the world's boss.
    engine::Ref<engine::Sprite> bossBar;
    engine::Ref<engine::BitmapLabel> bossShare;
    engine::Rect wholeBossBar;
    // Only in some levels.
    engine::Ref<engine::BitmapLabel> countdown, kills, rivalKills;
};
