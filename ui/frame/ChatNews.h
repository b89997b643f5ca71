#pragma once

#include <cstdint>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// Beside the chat's button, in port and at sea: what somebody has just said to the whole world, and how many letters wait.
// It is there when the button is.
class ChatNews : public Listening<engine::Node> {
public:
    // The lower left corner of the line, and the middle of the letter, in layout points.
    ChatNews(engine::Point line, engine::Point letter);

    // Whether the player chats at all: not before the story has told him, and in no level.
    static bool hasChat();

    void updateFromUnlock() override;
    void receiveMsgNum(const engine::Value&) override { updateFromUnlock(); }
    void eventDownloadChatsDataFinish() override;

private:
    engine::Ref<FrameBackground> field;
    engine::Ref<engine::Label> news, unread;
    engine::Ref<engine::Sprite> envelope;
};
