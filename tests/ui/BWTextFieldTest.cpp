/*
 * Drives a text field by touches and by the text that the keyboard sends. It covers when the
 * keyboard opens and closes, how input is cut to maxLength, and which end of a long text is
 * visible.
 */
#include "ui/toolkit/BWTextField.h"

#include "tests/ui/GameStage.h"
#include "ui/toolkit/ViewLayer.h"

namespace {

class BWTextFieldTest : public GameStage {
protected:
    BWTextFieldTest() { field->maxLength = 8; }
    const engine::Ref<BWTextField> field =
        show(BWTextField::textFieldWithPlaceHolder({100, 20}, "Name", BWDefaultFontName(), 14), {240, 160});
};

} // namespace

TEST_F(BWTextFieldTest, ATapOpensItAndATapBesideClosesIt) {
    // The cases go on from each other: the third leaves open what the second has opened, since a
    // drag beside the field doesn't close it.
    const struct {
        engine::Point from, to;
        bool isOpen;
    } taps[] = {
        {{200, 160}, {225, 160}, false}, // a drag
        {{200, 160}, {203, 162}, true},
        {{10, 10}, {10, 40}, true},
        {{10, 10}, {10, 10}, false},
    };
    for (const auto& t : taps) {
        director.touchDown(0, t.from);
        director.touchMove(0, t.to);
        director.touchUp(0, t.to);
        EXPECT_EQ(field->isKeyboardOpen(), t.isOpen) << &t - taps;
    }
}

TEST_F(BWTextFieldTest, TakesSoManyCharacters) {
    field->openIME();
    EXPECT_EQ(textsOf(*field), "Name");
    director.insertText("Zoë");
    // The limit is in characters, not bytes: "Zoë 東方 L" is 8 of them in 13 bytes. What doesn't fit
    // is cut off, while the rest is kept.
    director.insertText(" 東方 Long");
    EXPECT_EQ(field->input(), "Zoë 東方 L");
    for (int i = 0; i < 3; ++i) director.deleteBackward();
    EXPECT_EQ(field->input(), "Zoë 東");
    // More than there is to delete just empties the field.
    field->textDeleted(99);
    EXPECT_EQ(field->input(), "");
    field->removeFromParent();
    EXPECT_FALSE(field->isKeyboardOpen()) << "the keyboard closes with its screen";
}

TEST_F(BWTextFieldTest, TheEndOfALongTextStaysInSight) {
    field->maxLength = 80;
    const auto& line = field->children()[0];
    field->setInput("Ann");
    EXPECT_EQ(line->boundingBox().x, 0);
    // Too long for the width of 100, so the line moves left until its right end meets the field's.
    field->setInput("The captain whose name is longer than his ship");
    EXPECT_NEAR(line->boundingBox().x + line->contentSize().width, 100, 3);
}

TEST_F(BWTextFieldTest, ClosesWithItsScreen) {
    const auto screen = show(engine::make<ViewLayer>()), other = show(engine::make<ViewLayer>());
    screen->addChild(field);
    field->openIME();
    other->hide();
    EXPECT_TRUE(field->isKeyboardOpen());
    screen->hide();
    EXPECT_FALSE(field->isKeyboardOpen());
}
