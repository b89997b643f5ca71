/*
 * Lets the player walk a digger across a grid of fields and reports what each step brings. A touch
 * becomes a field, the dig desk says whether it can be entered, and then the digger walks there,
 * sometimes after a question or a blast. The move counts for the desk when the walk has ended, in
 * adjutantMoveEnd, which also decides whether the dig goes on. The path shares "here", "there" and
 * "busy": while "busy" is set, touches and buttons are ignored, so the goal cannot change under a
 * walking digger. Labels and pictures are refreshed separately, from the update and event methods.
 */
#include "ui/items/ExcavateLayer.h"

#include <cmath>
#include <cstdlib>

#include "controller/AdjutantCommands.h"
#include "controller/BagCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/DigCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/RivalMessage.h"
#include "controller/ShipCommands.h"
#include "controller/TreasureCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "foundation/SoundManager.h"
#include "model/Property.h"
#include "online/AchieveStatistics.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/Touch.h"
#include "script/ScriptMgr.h"
#include "ui/frame/ChallengeIcon.h"
#include "ui/frame/GoldStore.h"
#include "ui/frame/RoundButton.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Veil.h"

using engine::Callback;
using engine::make;
using engine::Point;
using namespace engine::actions;

namespace {

// The blast lies below the digger, so he walks in over it, and the red flash of a trap lies above
// both.
constexpr int beachPriority = -178, blastZ = 2, diggerZ = 3, flashZ = 20;
constexpr int64_t mostBombs = 3;

// The lower left corner of the first field.
constexpr Point ground{285, 55};
// In pixels, like the points around it. What is handed to the engine as a plain position or action
// must first be divided by pixelsPerUnit.
constexpr float square = 100;
constexpr Point middle{50, 50}, feet{50, 66};

// By the kind of the field; from its lower left corner to the picture's.
constexpr struct {
    // The desk's field kind is the index into this table, so the order must follow the values that
    // GameDigDataAtColRow returns. An entry with an empty picture name hides its field.
    const char* picture;
    Point place;
} looks[] = {{"", {}},
             {"treasure-box-icon.png", {5, 0}},
             {"box-icon.png", {5, 10}},
             {"stone-icon.png", {5, 5}},
             {"trap-icon.png", {10, 10}},
             {"passed-icon.png", {0, 0}}};

constexpr const char *gull = "sd-waterdroplets-01.wav", *wave = "sd-waterdroplets-00.wav";

void play(const std::string& sound) { SoundManager::singleton()->SoundPlay(sound); }
// Rows count upwards from the bottom: column 2, row 1 gives 285 + 200 and 55 + 100, that is (485,
// 155).
Point cornerOf(int32_t column, int32_t row) { return ground + Point{float(column), float(row)} * square; }
std::string text(const char* key) { return BWLocalizedString(key); }

} // namespace

ExcavateLayer::ExcavateLayer(const Callback& onEnd) : onEnd(onEnd) {
    setTouchPriority(beachPriority);
    setTargetShowHideStyle(this, _ShowStyleSlideRight, _HideStyleNone);
    hear({ListenerKind::Excavation, ListenerKind::Player, ObserverKind::Countdown, ObserverKind::GameCenterSelf});
    placePicture(this, "excavation-bg-1.jpg", {0, 128})->setAnchor(Align::LowerLeft);
    placePicture(this, "excavation-bg-2.jpg", {0, 0})->setAnchor(Align::LowerLeft);
    // The sprites are made once, row by row, and later only change picture, place and visibility.
    // The offsets in the table of looks count from the lower left corner, hence the anchor.
    for (auto& field : fields) (field = placePicture(this, "", {}))->setAnchor(Align::LowerLeft);
    placeDigger();
    placeCounters();
    const auto menu = placeMenu(this);
    placeRoundButton(menu, "leave-button.png", {70, 50}, {this, &ExcavateLayer::onLeaveClick}, text("STRING_1020"));
    moreBombs = placeButton(menu, "add-bomb-button.png", {193, 343}, {this, &ExcavateLayer::onBuyBombClick});
    gold = placeNode(this, make<GoldBar>(GoldBar::Big), {735, 587});
    // Either the level's labels or the reputation bar is made, never both. What is not made stays
    // null, and the update methods test for that.
    if (challengeDesk().isInChallenge()) placeLevel();
    else reputation = placeNode(this, make<ReputationBar>(ReputationBar::Big), {570, 587});
}

void ExcavateLayer::readPicturesAhead() {
    engine::PictureReader::begin({"gui-excavation.png", "excavation-bg-1.jpg", "excavation-bg-2.jpg"});
}

void ExcavateLayer::placeCounters() {
    placePicture(this, "dig-board.png", {28, 222})->setAnchor(Align::LowerLeft);
    // The pointers to members let one loop create five different labels. Each text stands 10
    // pixels above the foot of its picture, so the one for treasures is at 500.
    const struct {
        const char* picture;
        float y;
        engine::Ref<engine::Label> ExcavateLayer::*label;
    } counters[] = {{"treasure-box-icon-small.png", 490, &ExcavateLayer::treasures},
                    {"box-icon-small.png", 435, &ExcavateLayer::boxes},
                    {"trap-icon-small.png", 380, &ExcavateLayer::traps},
                    {"bomb-icon.png", 320, &ExcavateLayer::bombs},
                    {"adj-icon.png", 240, &ExcavateLayer::sailors}};
    for (const auto& counter : counters) {
        placePicture(this, counter.picture, {50, counter.y})->setAnchor(Align::LowerLeft);
        this->*counter.label =
            placeText(this, "", {120, counter.y + 10}, fonts::normal, inks::cream, Align::LowerLeft, 110);
    }
}

void ExcavateLayer::placeLevel() {
    placeNode(this, make<ChallengeIcon>(), {130, -10});
    const _GameChallenge level = challengeDesk().getCurrentChallenge();
    // In a challenge that is no dig, the countdown and the target stay null; outside a match the
    // rival's label does too.
    if (!level.traits.isDig) return;
    countdown = placeText(this, "", {135, 180}, fonts::large, inks::brown);
    target = placeText(this, "", {270, 590}, fonts::raisedNormal, inks::cream);
    if (!level.inMatch) return;
    rival = placeText(this, "", {470, 590}, fonts::raisedNormal, inks::cream);
    // Starts with the number the desk remembers, since a message from the rival may not come for a
    // while.
    rival->setText(StringWithFormat(text("STRING_5034"), challengeDesk().getFindTrNumByFriend()));
}

void ExcavateLayer::placeDigger() {
    // The first field, which is also where "here" starts by default. The two must agree, because
    // every step is an offset from "here".
    digger = placeNode(this, make<EntitySprite>(), cornerOf(0, 0) + feet, diggerZ);
    digger->animations.addAnimationFromFile("adjutant-walk.amt.plist", "play");
    digger->setDirection(_DirectionUpRight);
    digger->setAnimation("play");
}

// --- It stands, and goes ---

void ExcavateLayer::show() {
    ViewLayer::show();
    ScriptMgr::singleton()->onExcavationBegin();
}

void ExcavateLayer::onEnter() {
    Listening<ViewLayer>::onEnter();
    schedule({this, &ExcavateLayer::onSoundTimer}, 1);
    if (!challengeDesk().isInChallenge()) AchieveStatistics::singleton()->AddStatisticsDigTreasure();
}

void ExcavateLayer::onExit() {
    // The question calls back into this layer, so it is taken down without an animation before the
    // layer leaves.
    if (question) question->hideWithStyle(_HideStyleNone);
    question = nullptr;
    for (const char* sound : {wave, gull}) SoundManager::singleton()->SoundStop(sound);
    Listening<ViewLayer>::onExit();
}

void ExcavateLayer::onSoundTimer() {
    // Runs once a second. The wave sounds at 2, 5, 8 and so on, the gull at 1, 11, 21; at 11 both
    // are heard.
    ++seconds;
    if (seconds % 3 == 2) play(wave);
    if (seconds % 10 == 1) play(gull);
}

// --- What it shows ---

void ExcavateLayer::updateFromExcavation() {
    // Turns the running number back into column and row: number columns + 1 is column 1 of row 1.
    // blast uses the reverse formula, so both must keep the same order.
    for (int32_t i = 0; i < int32_t(fields.size()); ++i) {
        const int32_t column = i % Excavation::columns, row = i / Excavation::columns;
        const auto& look = looks[digDesk().GameDigDataAtColRow(column, row)];
        const auto& field = fields[size_t(i)];
        field->setVisible(*look.picture);
        if (*look.picture) field->setPicture(look.picture);
        // Set anew on each update, because the offset depends on the picture and a field may have
        // changed its kind.
        field->setPositionInPixels(cornerOf(column, row) + look.place);
    }
    const _GameDigTotal total = digDesk().GameDigDataTotalInExcavate();
    treasures->setText(StringWithFormat("X %d", total.treasures));
    boxes->setText(StringWithFormat("X %d", total.boxes));
    traps->setText(StringWithFormat("X %d", total.traps));
    bombs->setText(StringWithFormat("X %d", total.bombs));
    // The offer to buy goes away at three bombs and comes back once one is used.
    moreBombs->setVisible(total.bombs < mostBombs);
    sailors->setText(std::to_string(shipDesk().gameFleet().sailor));
    if (target) target->setText(StringWithFormat(text("STRING_5033"), total.foundInChallenge));
}

void ExcavateLayer::updateFromPlayer(const _GamePlayer& player) {
    gold->updateGolds(player.gold, true);
    if (reputation) reputation->updateReputation(player.reputation);
}

void ExcavateLayer::eventExcavationCountdown(int32_t left) {
    // 125 seconds are shown as 02:05.
    if (countdown) countdown->setText(StringWithFormat("%02d:%02d", left / 60, left % 60));
}

void ExcavateLayer::eventInviteGameMessage(const _Message& message) {
    if (rival) rival->setText(StringWithFormat(text("STRING_5034"), message.value));
    // Kept at the desk even without a label here, as placeLevel reads it when the next beach is
    // built.
    challengeDesk().SetFindTrNumByFriend(int32_t(message.value));
}

// --- Where he goes ---

void ExcavateLayer::touchEnded(engine::Touch& touch) {
    // From engine units to pixels, then to fields: pixel (510, 170) becomes (2.25, 1.15), which is
    // column 2, row 1. Rounding down with floor matters left of and below the beach, where -0.5
    // must give -1; a plain cast would give field 0.
    const Point point = (toNodeSpace(touch.location()) * engine::pixelsPerUnit - ground) / square;
    const Field field{int32_t(std::floor(point.x)), int32_t(std::floor(point.y))};
    if (!busy && !isShowing()) onLumpClick(field);
}

void ExcavateLayer::onLumpClick(Field field) {
    there = field;
    const auto price = FormatNumber(DigCommands::costForBuyBomb());
    // This asks what the step would meet, while the step itself is made in adjutantMoveEnd. A trap
    // is entered like a free field, without a warning. Fields too far away or off the beach are
    // not sorted out here: an answer not listed below leaves the digger where he is.
    switch (digDesk().digTryToMoveOffsetColRow(there.column - here.column, there.row - here.row)) {
    case stepAnswers::free:
    case stepAnswers::trap: return moveAdjutant();
    case stepAnswers::rock:
        return ask(StringWithFormat(text("STRING_5015"), digDesk().GameDigDataTotalInExcavate().bombs),
                   &ExcavateLayer::blast);
    case stepAnswers::rockWithoutBomb:
        // A yes buys the bomb and no more. To blast the rock, the player has to touch it again.
        return ask(StringWithFormat(text("STRING_5016"), price), &ExcavateLayer::buyBomb);
    default: return;
    }
}

void ExcavateLayer::ask(const std::string& words, void (ExcavateLayer::*onYes)()) {
    // Blocks other touches until the answer. All questions share onAgreed and onDeclined, and
    // "agreed" holds the step that follows a yes, so one question at a time can be open.
    busy = true;
    agreed = onYes;
    question =
        MessageBox::showConfirmCancel(words, {this, &ExcavateLayer::onAgreed}, {this, &ExcavateLayer::onDeclined});
}

void ExcavateLayer::onAgreed() {
    // The question must be cleared before the step runs. blast sets "busy" again, and clearing it
    // afterwards would let touches through while the digger is under way.
    onDeclined();
    (this->*agreed)();
}

void ExcavateLayer::onDeclined() {
    question = nullptr;
    busy = false;
}

void ExcavateLayer::blast() {
    busy = true;
    play("sd-bomb-00.wav");
    // Only the picture goes here; the desk learns of the step when the digger arrives.
    fields[size_t(there.row * Excavation::columns + there.column)]->setVisible(false);
    // The last explosion has hidden itself but is still a child of the layer, so it is removed
    // before a new one takes its place.
    if (explosion) explosion->removeFromParent();
    explosion = placeNode(this, make<EntitySprite>(), cornerOf(there.column, there.row) + middle, blastZ);
    explosion->animations.addAnimationFromFile("break-stone.amt.plist", "play");
    explosion->setAnimationAutoHide("play");
    // The digger sets out half a second later, and "busy" stays set through the wait and the walk.
    run(sequence({wait(0.5f), call({this, &ExcavateLayer::moveAdjutant})}));
}

void ExcavateLayer::moveAdjutant() {
    busy = true;
    play(StringWithFormat("sd-walk-%02d.wav", randomIntBetween(0, 3)));
    const int32_t columns = there.column - here.column;
    // He looks where he goes.
    if (columns != 0) digger->setScale(columns > 0 ? 1 : -1, 1);
    digger->setDirection(_DirectionUp);
    const Point goal = cornerOf(there.column, there.row) + feet;
    // The goal is reckoned in pixels, but the action moves in engine units.
    digger->run(
        sequence({moveTo(0.4f, goal / engine::pixelsPerUnit), call({this, &ExcavateLayer::adjutantMoveEnd})}));
}

// --- What he finds there ---

void ExcavateLayer::adjutantMoveEnd() {
    // Cleared first, because end may set it again further down and that must last.
    busy = false;
    digger->setDirection(_DirectionUpRight);
    // Now the desk makes the move. The offset needs the old "here", so "here" may follow only
    // afterwards.
    const Excavation::Move found = digDesk().digMoveOffsetColRow(there.column - here.column, there.row - here.row);
    here = there;
    const int32_t finish = digDesk().checkExcavationFinish();
    if (finish == digAnswers::noDig) return;
    // Also where it was the last step.
    if (found.kind == Excavation::box) showFind(found);
    if (found.kind == Excavation::trap) showLoss(found);
    // The order decides: lost sailors come before a blocked way, and both before a treasure. When
    // the challenge desk answers true, it carries on with the level, and the dig does not end
    // here.
    if (finish == digAnswers::noSailors) {
        if (!challengeDesk().onNoSailor()) end(text("STRING_5029"));
    } else if (finish == digAnswers::noWayOn) {
        // With true, the player gets a note and the layer stays; with false, the note closes the
        // dig.
        if (challengeDesk().onRefreshExcavate(false)) MessageBox::showOK(text("STRING_5031"));
        else end(text("STRING_5030"));
    } else if (found.kind == Excavation::treasure) {
        play("sd-getiteams-00.wav");
        if (!challengeDesk().onRefreshExcavate(true)) showTreasure(found);
    }
}

void ExcavateLayer::showFind(const Excavation::Move& found) {
    play("sd-getiteams-01.wav");
    // A find with an id is reported by id and amount alone. Without one, its value is the id of a
    // property in the bag, and only treasure maps and skills get a message.
    if (found.id != 0)
        return FloatMessage::showContent(StringWithFormat(text("STRING_5021"), found.id, found.amount));
    const _GameProp prop = bagDesk().gamePropertyWithID(uint32_t(found.value));
    if (prop.kind == _PropertyTreasureMap)
        FloatMessage::showContent(StringWithFormat(text("STRING_5022"), prop.icon, prop.name, found.amount));
    if (prop.kind == _PropertySkill)
        FloatMessage::showContent(StringWithFormat(text("STRING_5023"), prop.icon, prop.name));
}

void ExcavateLayer::showLoss(const Excavation::Move& trap) {
    constexpr int32_t firstStory = 5017, lastStory = 5020;
    play("sd-hit-01.wav");
    // A trap with an id names the officer and spares the red flash.
    if (trap.id != 0)
        return FloatMessage::showContent(
            StringWithFormat(text("STRING_5028"), adjutantDesk().gameAdjutantInFleet().name));
    // The number drawn becomes part of the key, 5018 giving STRING_5018. The texts must therefore
    // stay numbered without gaps, and each must suit trap.value.
    const std::string story = StringWithFormat("STRING_%d", randomIntBetween(firstStory, lastStory));
    FloatMessage::showContent(StringWithFormat(BWLocalizedString(story), trap.value));
    Veil::singleton()->brightVeilWithParentAndColor(this, flashZ, signals::red);
}

void ExcavateLayer::showTreasure(const Excavation::Move& found) {
    const _GameTreasure treasure = treasureDesk().gameTreasureWithID(uint32_t(found.id));
    const std::string officer = adjutantDesk().gameAdjutantInFleet().name;
    // Both texts get the same five values in the same order, even when there is no officer to
    // name.
    end(StringWithFormat(text(officer.empty() ? "STRING_5024_ALONE" : "STRING_5024"), treasure.icon, treasure.name,
                         found.amount, officer, found.value));
}

// He has read it, and goes back on board.
void ExcavateLayer::end(const std::string& words) {
    // Nothing clears this again: the box is not kept in "question" and does not answer through
    // onDeclined. The beach stays still until onEnd is called.
    busy = true;
    MessageBox::showOK(words, onEnd);
}

// Not between two fields: what he finds there would come behind the question.
void ExcavateLayer::onLeaveClick() {
    if (busy) return;
    ask(text(challengeDesk().isInChallenge() ? "DIG_LEAVE_CHALLENGE" : "STRING_5025"), &ExcavateLayer::leave);
}

// --- Bombs ---

void ExcavateLayer::onBuyBombClick() {
    if (busy) return;
    ask(StringWithFormat(text("STRING_5032"), FormatNumber(DigCommands::costForBuyBomb())),
        &ExcavateLayer::buyBomb);
}

void ExcavateLayer::buyBomb() {
    // Every other answer is treated as too little money. In a challenge a short message says so;
    // elsewhere the gold store is offered.
    if (digDesk().BuyBombInExcavation() == bombAnswers::bought) return;
    if (challengeDesk().isInChallenge()) FloatMessage::showContent(text("STRING_05005"));
    else GoldStore::offer(text("STRING_02008"));
}
