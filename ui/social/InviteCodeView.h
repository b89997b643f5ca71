#pragma once

#include "ui/toolkit/Popup.h"

// The player's own code. Whoever comes with it gets something.
class InviteCodeView : public Popup {
public:
    InviteCodeView();
};
