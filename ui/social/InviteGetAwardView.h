#pragma once

#include <vector>

#include "online/CInviteCode.h"
#include "ui/toolkit/Popup.h"

// Here he enters the code of the captain who told him of the game, once, and sees what he will get for it.
class InviteGetAwardView : public Popup {
public:
    InviteGetAwardView();

private:
    void placeAwards();
    bool onGetAwardClicked(const std::string& code);

    const std::vector<INVATEITEMINFO> awards;
};
