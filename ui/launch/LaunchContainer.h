#pragma once

#include <string_view>

#include "platform/engine/Layer.h"
#include "ui/toolkit/Listening.h"

class DownLoadRecordLayer;
class LaunchLayer;

// The way into the game: the launch screen, and the screens that open from there and lead back to it. Their buttons are
// here. Nearly all wait until the player's record has been loaded.
class LaunchContainer : public Listening<engine::Layer> {
public:
    LaunchContainer();

    // "showroom", "setting" or "leaderboard" takes the place of the launch screen.
    void hideLaunchWithNext(std::string_view name);
    void hideViewWithLaunch();
    // None unless that one is open.
    engine::Layer* findViewByString(std::string_view name) const;

    // --- The launch screen's buttons ---
    // Of the menu with "Play".
    static constexpr int64_t wayInTag = 100;
    void onGoogleplayGameClicked();
    void onGoogleplayGameSelectClicked(engine::Node* item);
    void onFeedbackClicked();
    void onShowroomClicked();
    void onTopClicked();
    void onSetClicked();
    void onStroyClicked();
    void onPlaydeckChangeUser();

    // --- The record that is bound to the social account takes the place of the one on board ---
    void onSelectDownloadRecordClicked();
    void onDownLoadClicked();
    void onRecordClosed();

    void dealwithLoginFacebook() override;
    void eventAfterBindPlatform() override;
    void dealwithBackFacebookID() override;
    void eventRespondUpCheckHaveRecord(const engine::Value& reply) override;
    void eventRespondDownCheckHaveRecord(const engine::Value& reply) override;

private:
    void showLaunch();
    void closeDownload();
    void onCoverLocal();

    // His game is there.
    static bool isReady();

    engine::Ref<LaunchLayer> launch;
    engine::Ref<engine::Layer> view;
    std::string_view viewName;
    engine::Ref<DownLoadRecordLayer> download;
    // From the dialog's button on. Who binds his account elsewhere keeps his game.
    bool wantsRecord = false;
};
