/*
 * Taps through the toolkit's boxes: the plain MessageBox, the adjutant's TRMessageBox and the
 * pages of the guide. An Ear counts its calls and keeps the last object handed to it, so a test
 * sees which answer a tap has reached. A box takes no answer while it pops up, hence the frames
 * played before the taps. Other tests stack boxes, use hidden ones again, and let an answer or its
 * owner go away while a box is open.
 */
#include "ui/toolkit/MessageBox.h"

#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "tests/ui/GameStage.h"
#include "ui/toolkit/NeophyteLayer.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/RichLabel.h"
#include "ui/toolkit/TRMessageBox.h"

using engine::make;
using engine::Point;

namespace {

class MessageBoxTest : public GameStage {
protected:
    static constexpr int popUp = 14;
    // The middles of the buttons.
    static constexpr Point ok{240, 107}, yes{188, 107}, no{292, 107}, coin{240, 142}, gold{240, 169};

    const engine::Ref<Ear> first = make<Ear>(), second = make<Ear>();
    // Travels with the answer; isShared then tells whether a box still holds on to it.
    const engine::Ref<engine::Object> goods = make<engine::Object>();
};

} // namespace

TEST_F(MessageBoxTest, AnswersOnceItStands) {
    const auto box = MessageBox::showConfirmCancel("Sell?", *first, *second, goods);
    tap(yes);
    EXPECT_EQ(first->calls, 0) << "while it pops up";
    play(popUp);
    tap(no);
    EXPECT_EQ(first->calls, 0);
    EXPECT_EQ(second->calls, 1);
    EXPECT_EQ(second->last, goods.get());
    EXPECT_FALSE(box->isVisible());
    EXPECT_FALSE(goods->isShared()) << "the box forgets it";
    play(1);
    tap(no);
    EXPECT_EQ(second->calls, 1);
}

TEST_F(MessageBoxTest, AQuestionBeneathWaits) {
    constexpr Point spokenYes{340, 80};
    MessageBox::showConfirmCancel("Sell?", *first, *second);
    TRMessageBox::showConfirmCancel("Aye?", *first, *second);
    play(popUp);
    const auto box = MessageBox::showOK("The harbour closes at ten.");
    // Once while the upper box pops up and once when it stands: both times it must keep the taps
    // from the two questions beneath.
    for (const int frames : {0, popUp}) {
        play(frames);
        for (const Point place : {yes, no, spokenYes}) tap(place);
        EXPECT_EQ(first->calls + second->calls, 0);
    }
    box->hide();
    tap(spokenYes);
    EXPECT_EQ(first->calls, 1);
}

TEST_F(MessageBoxTest, EscapeSaysNoWhereThatChangesNothing) {
    // Escape closes a box if nobody would miss the answer: a question without a callback for no,
    // or an OK without any. A box that would have to tell somebody stays open.
    const struct {
        QuestionBox* box;
        bool closes;
    } cases[] = {
        {MessageBox::showConfirmCancel("Sell?", *first), true},
        {MessageBox::showConfirmCancel("Take it?", *first, *second), false},
        {MessageBox::showOK("Full!"), true},
        {MessageBox::showOK("Paid!", *first), false},
        {TRMessageBox::showOK("Aye!"), true},
        {TRMessageBox::showOK("And then?", *first), false},
    };
    play(popUp);
    for (const auto& c : cases) {
        // It lies on top.
        c.box->setZ(1000);
        director.pressBack();
        EXPECT_NE(c.box->isVisible(), c.closes) << textsOf(*c.box);
        // Takes away the ones that stayed, which would otherwise share the top with the next case.
        c.box->hide();
    }
    EXPECT_EQ(first->calls + second->calls, 0);
}

TEST_F(MessageBoxTest, ClosesWhenHeLeavesTheGame) {
    const QuestionBox* const boxes[] = {MessageBox::showConfirmCancel("Sell?", *first, *second),
                                        TRMessageBox::showOK("Aye!", *first)};
    play(popUp);
    GameView::singleton()->exitGame();
    for (const auto* box : boxes) EXPECT_FALSE(box->isVisible());
    EXPECT_EQ(first->calls + second->calls, 0);
}

// Whoever posts it has no more use for the box.
TEST_F(MessageBoxTest, ABoxLeavesWithItsMessage) {
    // These Refs keep the box alive after it has left the layer, so that its parent can still be
    // asked for.
    const engine::Ref<engine::Node> box = MessageBox::showOK("Full!"), other = MessageBox::showOK("Empty!");
    BWPostMessage(messageMsgBoxHidden, box);
    // A message that names no box must leave the other one where it is.
    BWPostMessage(messageMsgBoxHidden);
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(box->parent(), nullptr);
    EXPECT_EQ(other->parent(), layer.get());
}

TEST_F(MessageBoxTest, AHiddenBoxAsksTheNextQuestion) {
    const auto box = MessageBox::showOK("Full!", nullptr, nullptr, "Oh");
    EXPECT_EQ(textsOf(*box), "Full!Oh");
    // The first box is still open, so this question needs another one.
    const auto other = MessageBox::showOK("Empty!");
    EXPECT_NE(other, box);
    play(popUp);
    tap(ok); // the later one lies on top
    EXPECT_TRUE(box->isVisible());
    EXPECT_FALSE(other->isVisible());
    // The later box is hidden by now and is used again, while the open one keeps its question.
    EXPECT_EQ(MessageBox::showOK("Again!"), other);
    play(popUp);
    tap(ok);
    // The first tap closes the box on top, the second the one beneath it.
    tap(ok);
    EXPECT_EQ(MessageBox::showConfirmCancel("Really?", nullptr), other);
    // A box that is used again must show nothing of its earlier text or its single button.
    EXPECT_EQ(textsOf(*other), "Really?YesNo");
}

namespace {

// Its answer closes the box and asks on.
struct Curious : engine::Object {
    void ask() { box = MessageBox::showOK("First", {this, &Curious::askOn}); }
    // Runs within the box's own answer. Once hidden, the box is free, so the second question lands
    // in the same one.
    void askOn() {
        box->hide();
        MessageBox::showOK("Second", *answered);
    }
    MessageBox* box = nullptr;
    engine::Ref<Ear> answered = make<Ear>();
};

} // namespace

TEST_F(MessageBoxTest, AnAnswerMayHideTheBoxAndAskAnew) {
    const auto curious = make<Curious>();
    curious->ask();
    play(popUp);
    tap(ok);
    // What the box still does after its first answer must not hide the question that it has just
    // been given.
    EXPECT_TRUE(curious->box->isVisible());
    play(popUp);
    tap(ok);
    EXPECT_EQ(curious->answered->calls, 1);
    EXPECT_FALSE(curious->box->isVisible());
}

TEST_F(MessageBoxTest, ClosesForAScreenThatHasGone) {
    auto screen = make<Ear>();
    const auto box = MessageBox::showOK("Hello?", *screen);
    // The test gives up its Ref while the question is open; the OK must close the box all the
    // same.
    screen = nullptr;
    play(popUp);
    tap(ok);
    EXPECT_FALSE(box->isVisible());
}

// The server writes some of them.
TEST_F(MessageBoxTest, LongTextsStayAboveTheButtons) {
    // Shows a text of so many words and returns the height of its RichLabel, found among the parts
    // of the box's last child. Without such a label the result is 0.
    const auto heightOf = [this](size_t words) {
        std::string text;
        while (words-- > 0) text += "pirates ";
        const auto box = MessageBox::showOK(text);
        play(popUp);
        float height = 0;
        for (const auto& part : box->children().back()->children())
            if (dynamic_cast<RichLabel*>(part.get())) height = part->boundingBox().height;
        box->hide();
        return height;
    };
    const float line = heightOf(1);
    // If ten words were no higher than one, the limit below would say nothing about wrapped lines.
    EXPECT_GT(heightOf(10), line);
    for (const size_t words : {30, 60, 100}) EXPECT_LE(heightOf(words), 112) << words;
    // A hundred words were shown just before, and whatever made them fit must not shrink this
    // text.
    EXPECT_EQ(heightOf(1), line) << "the next one is as large as ever";
}

// Page arrows have the same priority as the box.
TEST_F(MessageBoxTest, WhatLiesBeneathWaits) {
    const auto menu = placeMenu(layer.get(), -228, 50);
    placeButton(menu, "arrow-right.png", {480, 380}, *first);
    const auto box = MessageBox::showOK("Read this first.");
    play(popUp);
    // The arrow was placed at {480, 380}; a tap counts in halves of that.
    tap({240, 190});
    EXPECT_EQ(first->calls, 0);
    box->hide();
    tap({240, 190});
    EXPECT_EQ(first->calls, 1);
}

TEST_F(MessageBoxTest, ALotteryWantsAChoice) {
    const auto chosen = make<Ear>();
    const auto box = MessageBox::showLotteryMsg("Once more?", *first, *second, *chosen, nullptr);
    play(popUp);
    // A yes before the choice brings a warning on top, and closing the warning leaves the question
    // open.
    tap(yes);
    EXPECT_EQ(first->calls, 0);
    play(popUp);
    tap(ok); // the warning
    EXPECT_TRUE(box->isVisible());
    // Gold doesn't call this ear, coin does; after that the yes is accepted.
    tap(gold);
    EXPECT_EQ(chosen->calls, 0);
    tap(coin);
    EXPECT_EQ(chosen->calls, 1);
    tap(yes);
    EXPECT_EQ(first->calls, 1);
    EXPECT_FALSE(box->isVisible());

    // A box that has served the lottery may be used again here, and must have dropped its demand
    // for a choice.
    MessageBox::showConfirmCancel("And now?", *first);
    play(popUp);
    tap(yes);
    EXPECT_EQ(first->calls, 2) << "other questions want no choice";
}

TEST_F(MessageBoxTest, ATapAnywhereEndsWhatTheAdjutantSays) {
    const auto box = TRMessageBox::showOK("Land in sight!", *first, goods);
    tap({400, 300});
    EXPECT_EQ(first->calls, 0) << "while he comes";
    play(popUp);
    tap({400, 300});
    EXPECT_EQ(first->last, goods.get());
    EXPECT_FALSE(box->isVisible());

    EXPECT_EQ(TRMessageBox::showFreeWithNpc("Fight?", "Yes!", "Run", "nobody.png", *first, *second), box);
    play(popUp);
    // The same place ended the adjutant's OK above. With two answers to choose from, a tap beside
    // the buttons means nothing.
    tap({400, 300});
    EXPECT_TRUE(box->isVisible()) << "a question wants an answer";
    tap({430, 80});
    EXPECT_EQ(second->calls, 1);
}

TEST_F(MessageBoxTest, ATapTurnsAPageOfTheGuide) {
    NeophyteLayer::show(_NeophyteCity, *first, goods);
    play(popUp);
    tap({10, 10});
    EXPECT_EQ(first->last, goods.get());
    play(popUp);
    EXPECT_FALSE(layer->children()[0]->isVisible());
    // An unknown page calls back at once, without a tap, so whoever waits for the guide can go on.
    // The first call came from the page above.
    NeophyteLayer::show(77, *first);
    EXPECT_EQ(first->calls, 2) << "no such page";
}
