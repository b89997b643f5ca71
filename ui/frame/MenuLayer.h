#pragma once

#include "platform/engine/Texture.h"
#include "ui/toolkit/Button.h"
#include "ui/toolkit/ViewLayer.h"

class HelpView;

// The system menu: back to the game, help, and the way out of it, or out of the level that is being played.
class MenuLayer : public ViewLayer {
public:
    MenuLayer();
    void show() override;

private:
    void onResume();
    void onHelp();
    void onLeave();
    void close();

    engine::Ref<Button> leave;
    engine::Ref<HelpView> help;
};
