/*
 * Shows the levels of one kind on pages of three, with the chosen one's texts below and the
 * leaderboard's head above. updateChallengeWithType rebuilds the pages whenever the kind changes,
 * and updateImfor moves the choice and fills the texts. A level is known by its index within the
 * current kind, which has to be the same in the desk, in the notices and in the pager's taps. The
 * set-up is a child layer, of which there is one at most.
 */
#include "ui/levels/ChallengeSelectLayer.h"

#include "controller/ActivityCommands.h"
#include "controller/ChallengeCommands.h"
#include "foundation/Global.h"
#include "online/CLeaderRank.h"
#include "platform/engine/PictureReader.h"
#include "script/ScriptMgr.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/ShareBar.h"
#include "ui/levels/ChallengeInitLayer.h"
#include "ui/toolkit/Pages.h"

namespace {

// Kinds run from 0 to 3, and the filter button goes round them.
constexpr int32_t perPage = 3, kindsOfLevels = 4;
// Before the first level ends, the last one is none.
constexpr int32_t firstLast = 5;
// The arrows lie at 11, between the notices and the buttons; the set-up covers everything else.
constexpr int noticeZ = 10, buttonZ = 12, shareZ = 100, setupZ = 110;

std::string points(int64_t number) {
    return StringWithFormat(BWLocalizedString("STRING_01039"), FormatNumber(number));
}

} // namespace

ChallengeSelectLayer::ChallengeSelectLayer(CityContainer& hub) {
    setTouchPriority(-148);
    setTouchEnabled(true);
    setTargetShowHideStyle(this, _ShowStyleSwingUp, _HideStyleSwingDown);
    hear({ListenerKind::GCChallengeInfo});
    placePicture(this, "challenge-bg-1.jpg", {480, 384});
    placePicture(this, "challenge-bg-2.jpg", {480, 64});
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, buttonZ);
    placeButton(menu, "close.png", {908, 586}, {&hub, &CityContainer::onChallengeSelectReturn});
    filter = placeButton(menu, "button-bg-6.png", {780, 586}, {this, &ChallengeSelectLayer::onFilterClick});
    placeBoard();
    name = placeText(this, "", {60, 116}, fonts::large, inks::cream, Align::Left, 560);
    score = placeText(this, "", {900, 116}, fonts::large, inks::straw, Align::Right, 260);
    description = placeRichText(this, "", {60, 68}, 840, fonts::normal, inks::cream);
    // Ends in updateImfor, so the filter button and the three texts must exist by now. showLast in
    // turn needs the notices and the pager that are made here.
    updateChallengeWithType(0);
    showLast();
    addChild(engine::make<ShareBar>(touchPriority()), shareZ);
}

ChallengeSelectLayer::~ChallengeSelectLayer() = default;

void ChallengeSelectLayer::readPicturesAhead() {
    std::vector<std::string> names{"gui-challenge.png",    "challenge-bg-1.jpg", "challenge-bg-2.jpg",
                                   "unlock-challenge.png", "lock-challenge.png", "challenge-icon-bg.png"};
    // A locked notice shows no icon, so only those of the open levels are read.
    for (int32_t i = 0; i < challengeDesk().numOfChallengeTotalWithType(0); ++i)
        if (const _GameChallenge level = challengeDesk().gameChallengeAtIndexWithType(0, i); !level.isLocked)
            names.push_back(StringWithFormat("challenge-icon-%u.png", level.id));
    engine::PictureReader::begin(names);
}

// --- The best captain, and the player's place ---

void ChallengeSelectLayer::placeBoard() {
    constexpr float upper = 598, lower = 562;
    laurel = placePicture(this, "first-icon.png", {170, upper});
    bestName = placeWords(this, "", {200, upper}, 250, sizes::normal, inks::straw);
    bestScore = placeText(this, "", {470, upper}, fonts::normal, inks::straw, Align::Left, 210);
    own = placeText(this, "", {200, lower}, fonts::normal, inks::cream, Align::Left, 90);
    ownRank = placeText(this, "", {300, lower}, fonts::normal, inks::cream, Align::Left, 160);
    ownScore = placeText(this, "", {470, lower}, fonts::normal, inks::cream, Align::Left, 210);
}

// The standings are asked for each time the layer comes on, not just once when it is made.
void ChallengeSelectLayer::onEnter() {
    Listening::onEnter();
    activityDesk().SendRankeRequeset(_RankeCompetition);
}

void ChallengeSelectLayer::updateFromGCChallengeInfo(const _GCChallengeInfo& info) {
    // An empty name means that there is no such entry. The two lines are judged apart from each
    // other, and each label is set either way, so nothing of an earlier answer remains.
    const bool hasBest = !info.bestName.empty(), isListed = !info.ownName.empty();
    laurel->setVisible(hasBest);
    bestName->setText(hasBest ? info.bestName : BWLocalizedString("STRING_01051"));
    bestScore->setText(hasBest ? points(info.bestScore) : "");
    own->setText(isListed ? BWLocalizedString("STRING_0074") : "");
    ownScore->setText(isListed ? points(info.ownScore) : "");
    // A player can be listed without a rank; then 0 or less leaves this place blank while his
    // points still show.
    ownRank->setText(
        isListed && info.ownRank > 0 ? StringWithFormat(BWLocalizedString("STRING_01040"), info.ownRank) : "");
}

// --- The notices ---

void ChallengeSelectLayer::updateChallengeWithType(int32_t kind) {
    type = kind;
    // Kind 0 takes STRING_01001, and kind 3 takes STRING_01004.
    filter->setCaption(BWLocalizedString(StringWithFormat("STRING_0100%d", kind + 1)));
    // The old pager must leave both the touch handling and the layer before another takes its
    // place. On the call from the constructor there is none yet.
    if (pager) {
        removeManagedLayerWithTouchEnabled(pager.get());
        pager->removeFromParent();
    }
    // Emptied first, so that notices[i] is again level i of the new kind. Each notice is then held
    // both here and by its page.
    notices.clear();
    const auto pages =
        pagesOf(size_t(challengeDesk().numOfChallengeTotalWithType(type)), perPage, {960, 400}, [this](size_t i) {
            const _GameChallenge level = challengeDesk().gameChallengeAtIndexWithType(type, int32_t(i));
            return notices.emplace_back(engine::make<ChallengePart>(level));
        });
    // A notice is what a finger finds.
    if (!pages.empty()) pages.front()->setContentSize(engine::Size{960 / perPage, 400} / engine::pixelsPerUnit);
    pager = placePager(this, pages, {0, 140, 960, 400}, 0, noticeZ);
    pager->setPageChangeCallback({this, &ChallengeSelectLayer::onPageChange});
    pager->setItemTapCallback({this, &ChallengeSelectLayer::onPageSelect});
    pager->addArrowTo(false, this, noticeZ + 1, {44, 340});
    pager->addArrowTo(true, this, noticeZ + 1, {916, 340});
    // The old selection meant a level of the former kind, so the choice starts again at the first
    // notice.
    updateImfor(0);
}

// Exactly the notice at this index keeps its frame. For a locked level the texts tell how to
// unlock it instead of what it is about and what was scored.
void ChallengeSelectLayer::updateImfor(int32_t index) {
    selection = index;
    for (size_t i = 0; i < notices.size(); ++i) notices[i]->setChosen(int32_t(i) == index);
    const _GameChallenge level = challengeDesk().gameChallengeAtIndexWithType(type, index);
    name->setText(level.name);
    description->setText(level.isLocked ? StringWithFormat(BWLocalizedString("STRING_01027"), level.unlockCondition)
                                        : level.description);
    score->setText(level.isLocked ? BWLocalizedString("STRING_01050") : points(level.score));
}

// He finds the wall as he left it for the last level.
void ChallengeSelectLayer::showLast() {
    // The number counts from firstLast: 9 means index 4, and anything below 5 means that there is
    // nothing to show.
    const int32_t index = challengeDesk().getLastChallenge() - firstLast;
    if (index < 0 || index >= int32_t(notices.size())) return;
    // Pages count from 1, so index 4 lies on page 4 / 3 + 1 = 2.
    pager->moveToPage3(index / perPage + 1);
    // Chosen after the move, because a page change by itself picks the first notice of the page,
    // which would be 3 in place of 4.
    updateImfor(index);
}

void ChallengeSelectLayer::onFilterClick() { updateChallengeWithType((type + 1) % kindsOfLevels); }
// Page 2 begins with index 3.
void ChallengeSelectLayer::onPageChange(int page) { updateImfor((page - 1) * perPage); }

void ChallengeSelectLayer::onPageSelect(int index) {
    // The last page may have empty places: with four levels, a tap on the place of index 5 finds
    // nothing.
    if (index >= int32_t(notices.size())) return;
    if (index != selection) return updateImfor(index);
    const _GameChallenge level = challengeDesk().gameChallengeAtIndexWithType(type, index);
    // A second tap on a locked level does nothing, nor does one while a set-up is open.
    if (level.isLocked || setup) return;
    openSetup(index);
    ScriptMgr::singleton()->onOpenChallengeDetail(level.id);
}

// --- The set-up ---

void ChallengeSelectLayer::showChallengeInitLayer(uint32_t id) {
    // Searches only the kind that hangs on the wall; an id that isn't among its levels opens
    // nothing.
    for (int32_t i = 0; i < int32_t(notices.size()); ++i)
        if (challengeDesk().gameChallengeAtIndexWithType(type, i).id == id) return openSetup(i);
}

void ChallengeSelectLayer::openSetup(int32_t index) {
    // Takes away an earlier set-up, so that two never lie on top of each other.
    challengeInitReturn();
    setup = engine::make<ChallengeInitLayer>(challengeDesk().gameChallengeAtIndexWithType(type, index),
                                             engine::Callback{this, &ChallengeSelectLayer::challengeInitReturn});
    addChild(setup, setupZ);
    setup->show();
}

// Serves both as the set-up's return callback and as the clearing step of openSetup, hence the
// check for none. Setting it to null is what lets onPageSelect open the next one.
void ChallengeSelectLayer::challengeInitReturn() {
    if (setup) setup->removeFromParent();
    setup = nullptr;
}
