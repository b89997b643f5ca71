#pragma once

#include "controller/ChallengeCommands.h"
#include "ui/levels/AwardWheel.h"
#include "ui/levels/ResultBar.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Waiting.h"

class PackageLayer;
class PrizeShowLayer;

// The result of a level that the player has won: his points and stars, then a wheel of awards. He turns it once for
// nothing and again for gold, and takes what it has stopped at.
class ChallengeEndLayer : public Listening<ViewLayer> {
public:
    explicit ChallengeEndLayer(uint32_t id);
    ~ChallengeEndLayer() override;

    void updateFromPlayer(const _GamePlayer& player) override;
    void onDownloadChallengeAwardFinish() override;

private:
    // A star has to be earned for it, and the awards must have come.
    bool hasWheel() const { return result.level > 0 && result.awardDataReady; }
    void onBuyGoldClick();
    void showDoors(bool on);
    // The awards are there, or won't come any more.
    void onAnswered();
    // The show: the board's pieces, the awards, the wheel.
    void showNext();
    void showWhatFollows();
    void showNextAward();
    void showWheel();

    void onErnieBeginClick();
    void turnWheel();
    void showPrizeDes(int place);
    void onWheelStopped();
    void onAgainClick();
    void onSureAgainClick();
    void allowPrize(bool on);

    void onGetPrizeClick();
    void onSureGetAward();
    void openBag();
    void onPackageClose();
    void onPrizeClick(int place);
    void onCloseClick();
    void leave();

    const Sheets pictures{"gui-challenge"};
    const uint32_t id;
    _GameChallengeResult result;
    engine::Ref<ResultBar> bar;
    engine::Ref<AwardWheel> wheel;
    engine::Ref<GoldBar> gold;
    engine::Ref<Button> close, buyGold, spin, take, again;
    engine::Ref<engine::Label> prizeName;
    engine::Ref<RichLabel> prizeText;
    engine::Ref<PrizeShowLayer> details;
    engine::Ref<PackageLayer> bag;
    Waiting answer{Waiting::Wheel};
    // The next piece of the show, the award that the wheel has drawn, and how often he has paid for another turn.
    int32_t step = 0, drawn = 0, paidTurns = 0;
    bool pointsShown = false, taken = false;
};
