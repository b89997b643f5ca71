#pragma once

#include <array>
#include <cstdint>

#include "ui/toolkit/EntitySprite.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// The plank along the upper edge, in port and at sea: the date, what the player has, and news of the whole world. What
// he gains is counted up before his eyes. In some levels it also tells how far he is.
class TopBar : public Listening<engine::Layer> {
public:
    TopBar();

    void onEnter() override;
    void onExit() override;

    void updateFromDate(const _GameDate& date) override;
    void updateFromPlayer(const _GamePlayer& player) override;
    void updateFromUnlock() override;
    void eventAccumulationWine(int32_t total) override;
    void eventInviteGameMessage(const _Message& message) override;
    void eventFloatMessageArrived() override;

private:
    struct Field;
    static const std::array<Field, 3> fields;
    struct Counter {
        int64_t value = 0;
        engine::Ref<engine::Label> label;
        engine::Ref<EntitySprite> turning;
    };

    void placeThings();
    void placeCounters();
    void placeTicker();
    void placeLevelScore();
    void showRival(int64_t value);
    void showTips(Button* thing);

    // --- Counting up ---
    void showGetEffects(size_t number, int64_t old, int64_t change);
    void step(float seconds);
    void updateValues();

    // --- News, one after the other ---
    void showFloatingMessage();
    void stopTicker();

    void buyGoldClick();
    void onGoldStoreReturn();

    const engine::Ref<engine::Menu> menu;
    engine::Ref<Button> season, buyGold;
    engine::Ref<engine::Label> date;
    uint32_t shownSeason = 1;

    std::array<Counter, 3> counters;
    // One at a time counts to its new value.
    struct {
        bool isOn = false;
        size_t number = 0;
        double value = 0;
        int64_t target = 0, change = 0;
    } counting;

    engine::Ref<engine::Sprite> newsStrip;
    engine::Ref<engine::Label> news;
    bool tickerRuns = false;
    // What he has delivered in the level that is about wine, and how far his rival is in a match.
    engine::Ref<engine::Label> wine, rival;
    engine::Ref<engine::Node> goldStore;
};
