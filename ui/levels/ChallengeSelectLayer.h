#pragma once

#include <vector>

#include "controller/ChallengeCommands.h"
#include "ui/levels/ChallengePart.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"

class CityContainer;
class ChallengeInitLayer;

// The wall in port where the notices of all levels hang. The first touch reads one, the second one opens its set-up.
class ChallengeSelectLayer : public Listening<ViewLayer> {
public:
    explicit ChallengeSelectLayer(CityContainer& hub);
    ~ChallengeSelectLayer() override;
    // He has opened the door.
    static void readPicturesAhead();

    // Opens the set-up of that level.
    void showChallengeInitLayer(uint32_t id);

    void onEnter() override;
    void updateFromGCChallengeInfo(const _GCChallengeInfo& info) override;

private:
    void placeBoard();
    // The kinds are those of ChallengeCommands::numOfChallengeTotalWithType.
    void updateChallengeWithType(int32_t type);
    void updateImfor(int32_t index);
    void showLast();
    void onFilterClick();
    void onPageChange(int page);
    void onPageSelect(int index);
    void openSetup(int32_t index);
    void challengeInitReturn();

    const Sheets pictures{"gui-challenge"};
    int32_t type = 0, selection = 0;
    std::vector<engine::Ref<ChallengePart>> notices;
    engine::Ref<PagedScrollLayer> pager;
    engine::Ref<Button> filter;
    engine::Ref<engine::Label> name, score;
    engine::Ref<RichLabel> description;
    // The head of the leaderboard: the best captain, and the player's own place.
    engine::Ref<engine::Sprite> laurel;
    engine::Ref<engine::Label> bestName, bestScore, own, ownScore, ownRank;
    engine::Ref<ChallengeInitLayer> setup;
};
