#pragma once

#include "ui/toolkit/ViewLayer.h"

class LaunchContainer;

// Asks whether the record that is bound to the player's social account shall take the place of the game on board.
class DownLoadRecordLayer : public ViewLayer {
public:
    explicit DownLoadRecordLayer(LaunchContainer* container);
    void onBackKey() override;

private:
    LaunchContainer* const container;
};
