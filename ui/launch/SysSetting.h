#pragma once

#include "foundation/Settings.h"
#include "platform/engine/Texture.h"
#include "ui/toolkit/Button.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/ViewLayer.h"

class LaunchContainer;

// The settings: switches for what the player hears and sees, his account among friends, and a fresh start.
class SysSetting : public Listening<ViewLayer>, public Settings {
public:
    explicit SysSetting(LaunchContainer* container);

    void onEnter() override;
    void eventBindSocailIdReq(bool bound) override;
    void dealwithLoginFacebook() override;
    void dealwithBackFacebookID() override;

private:
    void addSwitches();
    void addAccount(const engine::Ref<engine::Menu>& menu, LaunchContainer* container);
    // Without a name he is nobody there yet.
    void showAccount(bool bound, const std::string& name);

    void onFacebookClick();
    void onCancleBingClick();
    void onResetGameClick();
    void onConfirmReset();
    void onAboveClick();
    void onAboveCloseClick();

    const engine::Ref<engine::Texture> sheet;
    engine::Ref<Button> account;
    engine::Ref<engine::Label> nickname;
    engine::Ref<ViewLayer> about;
};
