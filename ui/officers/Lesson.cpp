/*
 * Builds the frame that lessons for one officer share: his head and name, a list of things to
 * learn from, and a button to begin. A touch on the list stores the choice in thing and previews
 * it; onBegin() hands it to learn() and returns the layer to the state with nothing chosen.
 */
#include "ui/officers/Lesson.h"

#include "controller/AdjutantCommands.h"
#include "controller/ChallengeCommands.h"
#include "foundation/Global.h"
#include "ui/officers/Officer.h"

Lesson::Lesson(int32_t officer, const Words& words, const engine::Callback& onClose,
               const engine::Callback& onStore)
    : officer(officer) {
    setTouchPriority(dialogPriority);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStyleSwingLeft, _HideStyleNone);
    placePicture(this, "train-adjutant-bg.png", {480, 320});

    const _GameAdjutant who = adjutantDesk().gameAdjutantAtIndex(officer);
    placePicture(this, "icon-bar-2.png", {284, 554});
    placePicture(this, officerIcon(who.id), {284, 558}, 1);
    placeText(this, who.name, {350, 562}, fonts::normal, inks::dark, Align::Left, 300)->setColor(who.color);
    const auto heading = [this](const char* key, float y) {
        placePicture(this, "train-item-bar.png", {330, y});
        placeText(this, BWLocalizedString(key), {330, y + 1}, fonts::normal, inks::dark, Align::Center, 164, 1);
    };
    heading(words.now, 480);
    heading(words.after, 294);

    after = placeNode(this, engine::make<engine::Node>(), {}, 1);
    tip = placePicture(this, "train-tip-bar.png", {330, 216});
    placeRichText(tip.get(), BWLocalizedString(words.choose), {90, 50}, 160, fonts::small, inks::umber,
                  Align::Center, 1);

    placeText(this, BWLocalizedString(words.list), {570, 516}, fonts::normal, inks::brown, Align::Center, 260);
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 10);
    begin = placeButton(menu, "common-button-bg-2.png", {336, 104}, {this, &Lesson::onBegin},
                        BWLocalizedString(words.begin));
    store = placePricedButton(menu, "cost-gold-button.png", {570, 340}, onStore, BWLocalizedString("STRING_20596"));
    close = placeButton(menu, "close.png", {710, 580}, onClose);
}

void Lesson::show() {
    // Made at the first show and kept. While the constructor runs, calls to the list's source
    // would not reach a derived class.
    if (!list) list = placeListWithoutFrame(this, this, {432, 160, 280, 340});
    ViewLayer::show();
    showThings();
    showToPleaseChoose();
}

void Lesson::showThings() {
    list->refresh();
    const bool hasThings = numberOfCellsInTableView(list.get()) > 0;
    list->setVisible(hasThings);
    // With an empty list the way to the store appears instead, except in a challenge, where
    // neither is shown.
    store->setVisible(!hasThings && !challengeDesk().isInChallenge());
}

void Lesson::showToPleaseChoose() {
    // -1 stands for no choice, and onBegin() turns back on it.
    thing = -1;
    list->select(std::nullopt);
    tip->setVisible(true);
    after->setVisible(false);
    begin->setEnabled(false);
}

void Lesson::tableCellTouched(XSTableView*, XSTableViewCell* cell) {
    thing = int32_t(cell->objectID());
    // The result of showAfter() decides whether he can begin; the thing stays chosen either way.
    begin->setEnabled(showAfter(thing));
    list->refresh();
    tip->setVisible(false);
    after->setVisible(true);
}

void Lesson::onBegin() {
    if (thing < 0) return;
    BWSetSpriteHighlight(begin->sprite(), false);
    learn(thing);
    // Learning may change the list, so it is read again and the old index dropped.
    showThings();
    showToPleaseChoose();
}
