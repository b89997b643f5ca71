/*
 * Gives a ValueBar the pictures for reputation and hands values on to it, or none at all through
 * setReputationNull().
 */
#pragma once

#include "ui/toolkit/ValueBar.h"

// The player's reputation.
class ReputationBar : public ValueBar {
public:
    explicit ReputationBar(int32_t style, float width = 0)
        : ValueBar({"reputation-bar.png", "reputation-icon-small.png", "repu_turning.amt.plist", false}, style,
                   width) {}

    void updateReputation(int64_t reputation) { updateValue(reputation, true); }
    void setReputationNull() { setValueNull(); }
};
