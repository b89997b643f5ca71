/*
 * Shows the end of a challenge in steps: the result bar reveals its pieces, then, if there is a
 * wheel, the awards appear, the light runs, and the player takes the prize or pays for another
 * turn. The steps are chained by timed actions that call the next method. The awards may arrive
 * during the first step, so showWhatFollows waits for both the points and the answer. The number
 * drawn is fixed before the light starts, and the same number decides which award is asked about
 * and announced.
 */
#include "ui/levels/ChallengeEndLayer.h"

#include <algorithm>

#include "battle/Challenge.h"
#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/PartCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "model/Property.h"
#include "platform/engine/Action.h"
#include "ui/frame/GameView.h"
#include "ui/frame/GoldStore.h"
#include "ui/items/PackageLayer.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/BurstingIcon.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/PartNumbers.h"
#include "ui/toolkit/PrizeShowLayer.h"
#include "ui/toolkit/WindowBackground.h"

using namespace engine::actions;
using engine::Point;

namespace {

// The buttons lie above the wheel, because spin, take and again stand on its board. The bag lies
// above the other popups.
constexpr int barZ = 1, wheelZ = 2, buttonZ = 3, popupZ = 50, bagZ = 60;
constexpr float patience = 10;
constexpr Point barAtFirst{480, 290}, barAtLast{202, 300};

// What is only an amount: what it says on the wheel, and the question whether he wants it.
constexpr struct {
    _AwardType type;
    const char *words, *question;
} riches[] = {{_AwardTypeCoin, "STRING_01021", "STRING_01023"}, {_AwardTypeGold, "STRING_01020", "STRING_01022"}};

// Both the name and the number of an award are read through namedAward, so that the texts here
// agree with the picture on the wheel.
std::string nameOf(const _Award& award) {
    const _GameAward named = namedAward(award);
    return awardDesk().nameWithAward(named.type, named.subID);
}

// The plus in the format writes the sign of gains too, and the comma comes only from the second
// number on: two numbers A and B of 5 and -2 give "A +5, B -2".
std::string whatItAdds(const _GamePart& part) {
    std::string all;
    for (const PartNumber& number : partNumbers(part.append))
        all += StringWithFormat(all.empty() ? "%s %+d" : ", %s %+d", number.name, number.value);
    return all;
}

// Where a map leads, nobody knows yet.
std::string descriptionOf(const _Award& award) {
    // Amounts are looked up first, as they have a sentence of their own instead of a description.
    // Parts list what they add, properties bring their own text, and other types give an empty
    // one.
    for (const auto& row : riches)
        if (row.type == award.type)
            return StringWithFormat(BWLocalizedString(row.words), FormatNumber(namedAward(award).number));
    if (award.type == _AwardTypePart) return whatItAdds(partDesk().gamePartWithID(award.partID));
    if (award.type != _AwardTypeProp) return "";
    const _GameProp prop = bagDesk().gamePropertyWithID(award.propID);
    return prop.kind == _PropertyTreasureMap ? "" : prop.description;
}

std::string questionFor(const _Award& award) {
    for (const auto& row : riches)
        if (row.type == award.type)
            return StringWithFormat(BWLocalizedString(row.question), FormatNumber(namedAward(award).number));
    return StringWithFormat(BWLocalizedString("STRING_01014"), nameOf(award));
}

// One piece is named without a number; from two on, the sentence has the amount as well.
std::string newsOf(const _Award& award) {
    const int64_t amount = namedAward(award).number;
    return amount > 1 ? StringWithFormat(BWLocalizedString("STRING_01024"), nameOf(award), FormatNumber(amount))
                      : StringWithFormat(BWLocalizedString("STRING_01015"), nameOf(award));
}

} // namespace

ChallengeEndLayer::ChallengeEndLayer(uint32_t id) : id(id) {
    setTouchPriority(-178);
    setTargetShowStyleReverseHide(this, _ShowStyleSwingUp, true);
    hear({ListenerKind::Player, ObserverKind::Challenge});
    addChild(WindowBackground::window());
    gold = placeNode(this, engine::make<GoldBar>(GoldBar::Small, 100), {430, 566});
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, buttonZ);
    // These three belong to later steps, so they are made hidden: spin appears with the full ring,
    // take and again when the light has stopped.
    const auto button = [&](const char* picture, Point place, void (ChallengeEndLayer::*press)(),
                            const char* caption) {
        const auto made = placeButton(menu, picture, place, {this, press}, BWLocalizedString(caption));
        made->setVisible(false);
        return made;
    };
    close = placeButton(menu, "close.png", {908, 586}, {this, &ChallengeEndLayer::onCloseClick});
    // Closing stays off until the show has come to its end, in showWhatFollows without a wheel or
    // in showNextAward with one.
    close->setEnabled(false);
    buyGold = placePricedButton(menu, "cost-gold-button.png", {690, 580},
                                {this, &ChallengeEndLayer::onBuyGoldClick}, BWLocalizedString("STRING_1011"));
    spin = button("ernie-begin-button.png", {636, 306}, &ChallengeEndLayer::onErnieBeginClick, "STRING_01009");
    take = button("ernie-button-bg-3.png", {562, 244}, &ChallengeEndLayer::onGetPrizeClick, "STRING_01010");
    again = button("ernie-button-bg-2.png", {710, 244}, &ChallengeEndLayer::onAgainClick, "STRING_01011");
    prizeName = placeText(this, "", {636, 380}, fonts::normal, inks::straw, Align::Center, 270, buttonZ);
    prizeText = placeRichText(this, "", {500, 368}, 272, fonts::small, inks::cream, Align::UpperLeft, buttonZ);

    result = challengeDesk().getGamechallengeResult(id);
    // Without the awards the show starts all the same. onAnswered is called when they arrive or
    // when patience runs out, so the player is not held here by a missing answer.
    if (!result.awardDataReady) {
        showDoors(false);
        answer.begin(patience, {this, &ChallengeEndLayer::onAnswered});
        challengeDesk().requestChallengeAwardData(id);
    }
    // The bar is built from the result as it is now and is not built again when the awards arrive
    // later.
    bar = placeNode(this, engine::make<ResultBar>(result), barAtFirst, barZ);
    bar->setScale(5);
    // The bar drops from five times its size to g_scale, a little past it and back. The first
    // piece is revealed only after that.
    bar->run(sequence({ease(engine::Ease::BackOut, scaleTo(0.7f, g_scale)), wait(0.2f),
                       call({this, &ChallengeEndLayer::showNext})}));
}

ChallengeEndLayer::~ChallengeEndLayer() = default;

void ChallengeEndLayer::updateFromPlayer(const _GamePlayer& player) { gold->updateGolds(player.gold); }
void ChallengeEndLayer::onBuyGoldClick() { GoldStore::open(); }

// --- The awards may still be on their way while he reads his points ---

void ChallengeEndLayer::showDoors(bool on) {
    close->setVisible(on);
    buyGold->setVisible(on);
}

void ChallengeEndLayer::onDownloadChallengeAwardFinish() {
    const _GameChallengeResult now = challengeDesk().getGamechallengeResult(id);
    // An answer after the wait has ended is ignored, so the result cannot change under a show that
    // has gone on without it. News while the awards are still not ready leaves the wait running.
    if (!answer.isOn() || !now.awardDataReady) return;
    answer.end();
    result = now;
    onAnswered();
}

// Whichever comes later, the answer or the last of the points, calls showWhatFollows. If the
// points are still running, showNext finds the wait over and goes on by itself.
void ChallengeEndLayer::onAnswered() {
    showDoors(true);
    if (pointsShown) showWhatFollows();
}

// --- The show ---

void ChallengeEndLayer::showNext() {
    if (step < ResultBar::pieces) {
        ResultBar::playSound(step);
        // The bar itself says how long each piece needs, and the next one waits for that. The
        // sound is chosen with the same step, so it must be played before the step is raised.
        const float pause = bar->reveal(step++);
        return run(sequence({wait(pause), call({this, &ChallengeEndLayer::showNext})}));
    }
    pointsShown = true;
    if (!answer.isOn()) showWhatFollows();
}

void ChallengeEndLayer::showWhatFollows() {
    if (hasWheel()) {
        // Actions move in engine units, while barAtLast is in layout pixels like all places here.
        // The wheel comes only when the bar has cleared its place.
        bar->run(sequence({ease(engine::Ease::BackInOut, moveTo(0.3f, barAtLast / engine::pixelsPerUnit)),
                           wait(0.5f), call({this, &ChallengeEndLayer::showWheel})}));
        return;
    }
    if (result.level == 0) FloatMessage::showContent(BWLocalizedString("STRING_01033"));
    close->setEnabled(true);
}

void ChallengeEndLayer::showWheel() {
    placeNode(this, FrameBackground::dark({555, 447}), {356, 82}, barZ);
    wheel = engine::make<AwardWheel>(result.awards, engine::Callback{this, &ChallengeEndLayer::onPrizeClick});
    addChild(wheel, wheelZ);
    // The step that counted the pieces of the bar now counts the awards. Without the reset, some
    // or all of them would stay hidden.
    step = 0;
    run(sequence({wait(0.3f), call({this, &ChallengeEndLayer::showNextAward})}));
}

void ChallengeEndLayer::showNextAward() {
    // The 14 awards appear 0.02 seconds apart, about 0.3 seconds for the ring. Spinning and
    // closing are possible only after the last one.
    if (step < AwardWheel::places) {
        wheel->showAward(step++);
        return run(sequence({wait(0.02f), call({this, &ChallengeEndLayer::showNextAward})}));
    }
    wheel->showBoard();
    spin->setVisible(true);
    close->setEnabled(true);
}

// --- The wheel turns ---

void ChallengeEndLayer::onErnieBeginClick() {
    // The first turn has this button for itself; further ones go through again and its question
    // about the price.
    spin->setVisible(false);
    turnWheel();
}

// paidTurns tells which draw is meant: 0 for the first turn, 1 after one more was bought. Take and
// again are hidden while the light runs, since drawn is already the new award and a press would
// give away or skip what the player has not yet seen.
void ChallengeEndLayer::turnWheel() {
    // Without a draw it is the first one.
    drawn = std::max(0, challengeDesk().getChallengeAwardResult(id, paidTurns));
    allowPrize(false);
    wheel->turn(drawn, {this, &ChallengeEndLayer::showPrizeDes}, {this, &ChallengeEndLayer::onWheelStopped});
}

// The wheel calls this at each place, so name and text run along with the light. The last call is
// for the drawn place, and its text stays when the light stops.
void ChallengeEndLayer::showPrizeDes(int place) {
    const _Award& award = result.awards[size_t(place)];
    prizeName->setText(nameOf(award));
    prizeText->setText(descriptionOf(award));
}

void ChallengeEndLayer::onWheelStopped() {
    allowPrize(true);
    SoundManager::singleton()->SoundPlay("sd-levelup-00.wav");
}

void ChallengeEndLayer::allowPrize(bool on) {
    for (const auto& button : {take, again}) button->setVisible(on);
}

void ChallengeEndLayer::onAgainClick() {
    MessageBox::showConfirmCancel(
        StringWithFormat(BWLocalizedString("STRING_01016"), FormatNumber(challengeDesk().numofLotteryAgainGlod())),
        {this, &ChallengeEndLayer::onSureAgainClick});
}

void ChallengeEndLayer::onSureAgainClick() {
    // The gold is checked after the player has agreed, against what he has at that moment. Too
    // little leaves paidTurns as it was, so the drawn award stays and can still be taken.
    if (playerDesk().gamePlayer().gold < challengeDesk().numofLotteryAgainGlod())
        return GoldStore::offer(BWLocalizedString("STRING_01012"));
    ++paidTurns;
    turnWheel();
}

// --- He takes his prize ---

void ChallengeEndLayer::onPrizeClick(int place) {
    // The popup is made at the first touch and used again, with its content changed before each
    // showing.
    if (!details) addChild(details = engine::make<PrizeShowLayer>(), popupZ);
    details->updatePropShow(result.awards[size_t(place)]);
    details->show();
}

void ChallengeEndLayer::onGetPrizeClick() {
    MessageBox::showConfirmCancel(questionFor(result.awards[size_t(drawn)]),
                                  {this, &ChallengeEndLayer::onSureGetAward});
}

void ChallengeEndLayer::onSureGetAward() {
    // A prize is taken once, even if the question is answered again. The mark is set only after
    // getAward has succeeded; when it fails, the player may look into his bag and take the prize
    // afterwards, with the same award still drawn.
    if (taken) return;
    if (!challengeDesk().getAward(id))
        return (void)MessageBox::showConfirmCancel(BWLocalizedString("STRING_01034"),
                                                   {this, &ChallengeEndLayer::openBag});
    taken = true;
    const _Award& award = result.awards[size_t(drawn)];
    FloatMessage::showContent(newsOf(award));
    take->setEnabled(false);
    again->setEnabled(false);
    // The way out is the callback of the bursting icon, so the picture of the prize is seen before
    // the screen is left.
    addChild(engine::make<BurstingIcon>(awardPicture(namedAward(award)), 0.5f, 0.8f,
                                        engine::Callback{this, &ChallengeEndLayer::leave}),
             popupZ);
}

void ChallengeEndLayer::openBag() {
    addChild(bag = engine::make<PackageLayer>(engine::Callback{this, &ChallengeEndLayer::onPackageClose}), bagZ);
    bag->show();
}

void ChallengeEndLayer::onPackageClose() {
    // The bag is taken off the screen before the reference is given up. The wheel and its drawn
    // award stay as they were, and take can be pressed again.
    if (bag) bag->removeFromParent();
    bag = nullptr;
}

void ChallengeEndLayer::onCloseClick() {
    // The question is asked only where there is a prize to lose: with a wheel, and before the
    // prize was taken.
    if (taken || !hasWheel()) return leave();
    MessageBox::showConfirmCancel(BWLocalizedString("STRING_01017"), {this, &ChallengeEndLayer::leave});
}

void ChallengeEndLayer::leave() { GameView::singleton()->ChallengeEndReturn2(id); }
