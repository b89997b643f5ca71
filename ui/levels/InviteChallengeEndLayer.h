#pragma once

#include <array>

#include "ui/levels/ResultBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/ViewLayer.h"

// The result of a competition: the player's board beside that of his rival. Then he plays again, or has had enough.
class InviteChallengeEndLayer : public Listening<ViewLayer> {
public:
    explicit InviteChallengeEndLayer(uint32_t id);

    void eventGameCenterInSelf(const MessageInSelf& message) override;

private:
    void showNext();
    void showOutcome();
    void onChallengeAgain();
    void onNoMoreChanllenge();
    void onCloseClick();

    const Sheets pictures{"gui-challenge"};
    const uint32_t id;
    int64_t ownTotal = 0, rivalTotal = 0;
    std::array<engine::Ref<ResultBar>, 2> bars;
    int32_t step = 0;
};
