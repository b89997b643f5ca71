#pragma once

#include <string>
#include <vector>

#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"
#include "platform/engine/Texture.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Waiting.h"

class LaunchContainer;
class ReConnectLayer;

// The launch screen: the morning sea, the way into the game, and what the game's server, "the harbour", says. It asks
// by itself, counts the seconds meanwhile, and always leaves the player a way on.
class LaunchLayer : public Listening<engine::Layer> {
public:
    explicit LaunchLayer(LaunchContainer* container);
    // What it shows first.
    static std::vector<std::string> pictures();

    void onEnter() override;
    void update(float seconds) override;
    bool touchBegan(engine::Touch& touch) override;
    void onBackKey() override;

    // The leaderboards of the phone's game centre.
    void showGooglePlayGameDialog();
    void closeGooglePlayGameDialog();

    void eventWaitPlaydeckLoginComplete() override;
    void eventPlaydeckLoginComplete(bool succeeded) override;
    void eventConnectCountdown(float dt) override;
    void eventDealNeedUpdate(const _updataInfo& update) override;
    void eventBeginLoadRecord() override;
    void eventLoadRecordCountdown(float dt) override;
    void eventFinishLoadRecord(bool loaded) override;
    void eventStopProcess() override;
    void eventRectifyGold(const engine::Value& text) override;

private:
    // For what it waits: nothing, the player's account, the harbour, his answer about a new version, his record, or
    // his word that the harbour shall be asked once more.
    enum class State : uint8_t { Rest, Account, Asking, Update, Fetching, Silence };
    void enter(State next);

    void addLeftMenus();
    void addrightMenus();
    void addStrip();

    void startCount();
    // True once a second.
    bool count(float dt);
    void showCount();
    void onOnceAgainClicked();
    void exitGameAndUpdate();
    void onLaterUpdate();

    LaunchContainer* const container;
    const std::vector<engine::Ref<engine::Texture>> sheets;
    State state = State::Rest;
    Waiting account{Waiting::Veil}, answer;
    engine::Ref<engine::Layer> offline;
    engine::Ref<engine::Layer> strip;
    engine::Ref<engine::Label> stripText;
    int32_t secondsLeft;
    float elapsed = 0;
    engine::Ref<ReConnectLayer> reconnect;
    engine::Ref<engine::Layer> boards;
    std::string updateAddress;
    int nextFinger = 0;
};
