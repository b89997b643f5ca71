#pragma once

#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"
#include "ui/toolkit/Ending.h"

class RichLabel;

// The picture that covers the change from one screen to the next. It names one of the captains whom everybody talks
// about.
class LoadingLayer : public engine::ColorLayer {
public:
    static LoadingLayer* singleton();
    static void cleanupSingleton();
    LoadingLayer();

    // The callback comes once the picture is on the screen: what it does may take long.
    void showWithDelegate(const engine::Callback& onShown, const engine::Ref<engine::Object>& object = nullptr);
    void hide() { setVisible(false); }

private:
    void nameCaptain();
    void onDrawn() { ending.call(); }

    Ending ending;
    engine::Ref<RichLabel> title;
    engine::Ref<engine::SystemLabel> name;
};
