/*
 * Plays the comparison of two result boards and then asks whether to go on. Both boards slide in,
 * showNext reveals them piece by piece in step, and showOutcome compares the totals that the
 * constructor has kept. Playing again and leaving are both handed to GameView.
 */
#include "ui/levels/InviteChallengeEndLayer.h"

#include <algorithm>

#include "controller/ChallengeCommands.h"
#include "controller/RivalMessage.h"
#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/TRMessageBox.h"
#include "ui/toolkit/WindowBackground.h"

using namespace engine::actions;
using engine::Point;

namespace {

// Nobody can be invited yet, so a rival has no points and no name.
_GameChallengeResult rivalOf(const _GameChallengeResult& own) {
    _GameChallengeResult rival;
    for (size_t i = 0; i < own.lines.size(); ++i) rival.lines[i].caption = own.lines[i].caption;
    return rival;
}

} // namespace

InviteChallengeEndLayer::InviteChallengeEndLayer(uint32_t id) : id(id) {
    // Where each board starts and stops, in the order of bars: the player's comes from the left,
    // his rival's from the right and a little lower.
    constexpr struct {
        Point from, to;
    } ways[] = {{{-190, 320}, {240, 320}}, {{1150, 280}, {720, 320}}};
    hear({ObserverKind::GameCenterSelf});
    setTouchPriority(-178);
    setTargetShowStyleReverseHide(this, _ShowStyleSwingUp, true);
    addChild(WindowBackground::window());
    placeButton(placeMenu(this, engine::Menu::defaultPriority, 2), "close.png", {908, 586},
                {this, &InviteChallengeEndLayer::onCloseClick});
    placeText(this, BWLocalizedString("STRING_0074"), {240, 64}, fonts::normal, inks::brown);

    const _GameChallengeResult own = challengeDesk().getGamechallengeResult(id), rival = rivalOf(own);
    // The results themselves are gone after the constructor, but showOutcome still needs their
    // sums.
    ownTotal = own.total;
    rivalTotal = rival.total;
    bars = {engine::make<ResultBar>(own), engine::make<ResultBar>(rival)};
    for (size_t i = 0; i < bars.size(); ++i) {
        placeNode(this, bars[i], ways[i].from, 1);
        // The places are in pixels, while the move wants engine units.
        bars[i]->run(ease(engine::Ease::BackOut, moveTo(0.8f, ways[i].to / engine::pixelsPerUnit)));
    }
    // One second outlasts the flight of 0.8, so the boards stand still before the first piece
    // appears.
    run(sequence({wait(1), call({this, &InviteChallengeEndLayer::showNext})}));
}

// Calls itself again through a timed action until step has gone from 0 through all pieces; the
// outcome follows the last pause.
void InviteChallengeEndLayer::showNext() {
    if (step == ResultBar::pieces) return showOutcome();
    // Played once for the pair, not by each board.
    ResultBar::playSound(step);
    float pause = 0;
    // The slower board sets the pace: if a star flies in on one for 0.3 seconds and the other asks
    // for 0.1, both wait 0.3.
    for (const auto& bar : bars) pause = std::max(pause, bar->reveal(step));
    ++step;
    run(sequence({wait(pause), call({this, &InviteChallengeEndLayer::showNext})}));
}

void InviteChallengeEndLayer::showOutcome() {
    // Equal totals have a text of their own, so neither side counts as the winner then.
    const char* outcome = ownTotal > rivalTotal    ? "COM_STRING_1003"
                          : ownTotal == rivalTotal ? "COM_STRING_1004"
                                                   : "COM_STRING_1005";
    TRMessageBox::showFree(BWLocalizedString(outcome), BWLocalizedString("COM_STRING_1014"),
                           BWLocalizedString("COM_STRING_1015"), {this, &InviteChallengeEndLayer::onChallengeAgain},
                           {this, &InviteChallengeEndLayer::onNoMoreChanllenge});
}

void InviteChallengeEndLayer::eventGameCenterInSelf(const MessageInSelf&) {
    FloatMessage::showContent(BWLocalizedString("COM_STRING_1016"));
}

void InviteChallengeEndLayer::onChallengeAgain() { GameView::singleton()->inviteChallengeAgain(id); }

void InviteChallengeEndLayer::onNoMoreChanllenge() {
    FloatMessage::showContent(BWLocalizedString("COM_STRING_1017"));
    onCloseClick();
}

void InviteChallengeEndLayer::onCloseClick() { GameView::singleton()->InviteChallengeEndReturn(); }
