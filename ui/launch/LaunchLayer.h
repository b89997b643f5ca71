#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"
#include "ui/toolkit/Listening.h"

// The launch screen: a ship on the morning sea, the game's name, and what the server answers.
class LaunchLayer : public Listening<engine::Layer> {
public:
    LaunchLayer();
    static std::vector<std::string> pictures();

    void update(float seconds) override;

    void eventPlaydeckLoginComplete(bool succeeded) override;
    void eventDealNeedUpdate(const _updataInfo& update) override;
    void eventBeginLoadRecord() override;

private:
    void addSea();
    void addTexts();
    // Asks whether this version may play; the login follows by itself.
    void hail();
    void onSilence();
    void say(const std::string& text);

    // The layers of the picture, from the back to the front.
    std::vector<engine::Ref<engine::Node>> sea;
    float time = 0;
    engine::Ref<engine::Label> answer;
};
