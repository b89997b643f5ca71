/*
 * Shows messages and questions in a panel over a veil. Each static function takes a box, sets its
 * captions first and then hands text, area and callbacks to ask(). A lottery question also shows
 * two bars for the kind of payment, and its first button is held back until one of them is chosen.
 * When the box has gone, onHidden() takes away the veil and the bars, so that the next question
 * starts without them.
 */
#include "ui/toolkit/MessageBox.h"

#include "foundation/Global.h"
#include "online/Lottery.h"
#include "ui/toolkit/AvailableBox.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Veil.h"

using engine::Callback;
using engine::make;
using engine::Point;
using engine::Ref;

namespace {

constexpr int boxZ = 90, shadeZ = 10, frameZ = 10;
constexpr float frameHeight = 360;
constexpr Point panelPlace{220, 140};

// Both end at the same height, 112 + 224 and 230 + 106 being 336, but the lottery text starts
// higher to leave room for the two payment bars below it.
constexpr engine::Rect plainArea{60, 112, 400, 224}, lotteryArea{60, 230, 400, 106};

Ref<MessageBox> takeBox() { return availableBox<MessageBox>(boxZ); }

} // namespace

MessageBox::MessageBox() : QuestionBox(fonts::normal, inks::leather) {
    setTouchPriority(dialogPriority);
    const auto frame = DialogBackground::dialogWithHeight(frameHeight);
    frame->setPosition({0, 0});
    // Has to precede makeChoice(), which places each bar by the panel's size.
    panel->setContentSize(frame->contentSize());
    panel->setPositionInPixels(panelPlace);
    panel->addChild(frame, frameZ);

    gold = makeChoice("gold-icon-ani-0.png", Lottery::gold, 0.55f, {this, &MessageBox::onGoldClicked});
    coin = makeChoice("coin-icon-ani-0.png", Lottery::coins, 0.4f, {this, &MessageBox::onCoinClicked});
    // The buttons work once the box has popped up.
    addManagedLayerWithTouchEnabled(menu, false);
    setTargetShowHideStyle(panel.get(), _ShowStylePopUp, _HideStyleNone);
}

// A bar with the kind of payment and its price; it lights up when chosen.
Ref<engine::ToggleItem> MessageBox::makeChoice(const char* icon, int64_t price, float height,
                                               const Callback& onPress) {
    // The order of the two pictures matters: state 0 is the bar not chosen and state 1 the chosen
    // one, as onFirstClicked() and choose() assume.
    const auto state = [](const char* picture) { return engine::MenuItem::create(picture, "", "", nullptr); };
    const auto choice = make<engine::ToggleItem>(
        std::vector{state("lottery-coinbar-weixuanzhong.png"), state("lottery-coinbar-xuanzhong.png")}, onPress);
    placePicture(choice.get(), icon, {25, 25}, 1);
    placeText(choice.get(), FormatNumber(price), {56, 25}, fonts::normal, inks::yellow, Align::Left, 0, 1);
    choice->setScale(0.9f);
    const engine::Size size = panel->contentSize();
    choice->setPosition({size.width / 2, size.height * height});
    // Hidden from the start; showLotteryMsg() brings the bars out.
    choice->setVisible(false);
    menu->addChild(choice);
    return choice;
}

MessageBox* MessageBox::showOK(const std::string& text, const Callback& onOK, const Ref<engine::Object>& userObject,
                               const std::string& caption) {
    const auto box = takeBox();
    // The empty second caption marks a box with one button, which setButtons() then puts in the
    // middle.
    box->setButtons(caption.empty() ? BWLocalizedString("STRING_0001") : caption, "");
    box->ask(text, {plainArea}, onOK, nullptr, userObject);
    return box.get();
}

MessageBox* MessageBox::showConfirmCancel(const std::string& text, const Callback& onConfirm,
                                          const Callback& onCancel, const Ref<engine::Object>& userObject) {
    return showFree(text, BWLocalizedString("STRING_0002"), BWLocalizedString("STRING_0003"), onConfirm, onCancel,
                    userObject);
}

MessageBox* MessageBox::showFree(const std::string& text, const std::string& caption1, const std::string& caption2,
                                 const Callback& onFirst, const Callback& onSecond,
                                 const Ref<engine::Object>& userObject) {
    const auto box = takeBox();
    box->setButtons(caption1, caption2);
    box->ask(text, {plainArea}, onFirst, onSecond, userObject);
    return box.get();
}

MessageBox* MessageBox::showLotteryMsg(const std::string& text, const Callback& onConfirm, const Callback& onCancel,
                                       const Callback& onChooseCoin, const Callback& onChooseGold,
                                       const Ref<engine::Object>& userObject) {
    const auto box = takeBox();
    box->setButtons(BWLocalizedString("STRING_0002"), BWLocalizedString("STRING_0003"));
    box->onChooseCoin = onChooseCoin;
    box->onChooseGold = onChooseGold;
    for (const auto& choice : {box->coin, box->gold}) {
        // Both bars go back to unchosen, so a choice made in an earlier question can't count for
        // this one.
        choice->setState(0);
        choice->setVisible(true);
    }
    box->ask(text, {lotteryArea}, onConfirm, onCancel, userObject);
    return box.get();
}

void MessageBox::setButtons(const std::string& caption1, const std::string& caption2) {
    QuestionBox::setButtons(caption1, caption2);
    const engine::Size size = panel->contentSize();
    // One button stands in the middle, two stand at 0.3 and 0.7 of the width: on a panel 500 wide
    // that is 250, or 150 and 350. The second keeps its place even when its caption is empty.
    first->setPosition({size.width * (caption2.empty() ? 0.5f : 0.3f), size.height * 0.2f});
    second->setPosition({size.width * 0.7f, size.height * 0.2f});
}

void MessageBox::show() {
    QuestionBox::show();
    Veil::singleton()->showBackVeilWithParent(this, shadeZ);
}

void MessageBox::onHidden() {
    QuestionBox::onHidden();
    Veil::singleton()->hideBackVeil(this);
    // Their visibility is also what onFirstClicked() takes as the sign of a lottery, so bars left
    // visible would make a plain message demand a choice.
    coin->setVisible(false);
    gold->setVisible(false);
}

void MessageBox::onFirstClicked() {
    // Only a lottery has choices.
    if (coin->isVisible() && !coin->state() && !gold->state())
        return void(showOK(BWLocalizedString("Please Choose Use Gold Or Sliver")));
    QuestionBox::onFirstClicked();
}

void MessageBox::choose(const Ref<engine::ToggleItem>& choice, const Callback& callback) {
    // Both states are set from the bar that was pressed, whatever they were before, so exactly one
    // is lit. The callback is told afterwards and finds the choice already made.
    coin->setState(choice == coin);
    gold->setState(choice == gold);
    tell(callback);
}
