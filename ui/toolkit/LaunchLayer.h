#pragma once

#include "controller/GameListener.h"
#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"

// The launch screen: the open sea, the game's name, and how the login goes.
class LaunchLayer : public engine::Layer, public GameListener {
public:
    LaunchLayer();

    void eventPlaydeckLoginComplete(bool succeeded) override;
    void eventDealNeedUpdate(const _updataInfo& update) override;
    void eventBeginLoadRecord() override;

private:
    engine::Ref<engine::Label> answer;
};
