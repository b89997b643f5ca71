/*
 * Leads through the story's pages by taps and starts the game after the last. A tap fades the
 * current picture out, and the end of that fade calls showNextPage, which fades the next page in.
 * isLeaving tells that the current page's fade out has begun.
 */
#include "ui/launch/GameStoryView.h"

#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/Place.h"

using namespace engine::actions;

namespace {

constexpr float fadeSeconds = 1;
constexpr const char* texts[] = {"STORY_1000", "STORY_1001", "STORY_1002"};

} // namespace

GameStoryView::GameStoryView() {
    setTouchEnabled(true);
    for (size_t i = 0; i < pageCount; ++i) {
        pictures[i] = placePicture(this, StringWithFormat("story-%d.jpg", int32_t(i + 1)), {480, 320});
        pictures[i]->setVisible(false);
    }
    // In the middle of the pictures' dark foot, however many lines it has.
    const auto label = engine::make<engine::SystemLabel>("", BWDefaultBoldFontName(), 16, engine::Size{440, 0},
                                                         engine::SystemLabel::Align::Center);
    label->setAnchor(Align::Center);
    text = placeNode(this, label, {480, 80});
    showPage(0);
}

void GameStoryView::showPage(size_t number) {
    page = number;
    pictures[page]->setVisible(true);
    text->setText(BWLocalizedString(texts[page]));
}

// A tap during a fade finishes that page and begins to leave the next, so each tap counts as one
// page. Once the last page fades, further taps are dropped, or the game would be started twice.
void GameStoryView::fadeOutCurPage() {
    if (isLeaving && page + 1 == pageCount) return;
    if (isLeaving) showNextPage();
    isLeaving = true;
    text->stopActions();
    // The stopped fade in may have left the text half transparent.
    text->setOpacity(255);
    pictures[page]->stopActions();
    pictures[page]->run(sequence({fadeOut(fadeSeconds), call({this, &GameStoryView::showNextPage})}));
}

void GameStoryView::showNextPage() {
    if (page + 1 == pageCount) {
        // The line may have broken during the last fade.
        if (playerDesk().getGameState() == 1) GameView::singleton()->startNewGame();
        return;
    }
    isLeaving = false;
    // When a tap cuts the fade short, its pending call must go too, or it would turn one page
    // more.
    pictures[page]->stopActions();
    pictures[page]->setVisible(false);
    showPage(page + 1);
    pictures[page]->run(fadeIn(fadeSeconds));
    text->run(fadeIn(fadeSeconds));
}
