#pragma once

#include "online/CChatsManager.h"
#include "ui/toolkit/Popup.h"

// The card of somebody who has spoken in the chat: how strong he is, and whether to talk to him alone. It keeps whom it
// shows while new lines arrive.
class UserInfoLayer : public Popup {
public:
    UserInfoLayer(const CChatData& line, const engine::Callback& onPrivateTalk);

private:
    void onPrivateTalkCliked();

    const CChatData who;
    const engine::Callback onPrivateTalk;
};
