/*
 * Carries a purchase from the question to its outcome. askToBuy() wraps the purchase in an object
 * that the box keeps until the answer, and a yes leads to buyNow(), which runs the command. An
 * answer of 0 saves the log and then calls onBought; any other goes to showRefusal(), which looks
 * it up in the table of the purchase.
 */
#include "ui/frame/Purchase.h"

#include <algorithm>

#include "controller/RecordCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "ui/frame/GoldStore.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

namespace {

// A question that waits for its answer. The box holds it.
class OpenPurchase : public engine::Object {
public:
    OpenPurchase(engine::Object* screen, const Purchase& purchase) : screen(screen), purchase(purchase) {}
    void onConfirm() {
        // The lock keeps the screen alive during the whole purchase, since command and onBought
        // may point into it.
        if (const auto hold = screen.lock()) buyNow(purchase);
    }

private:
    const engine::WeakObject screen;
    const Purchase purchase;
};

} // namespace

void showRefusal(std::span<const Refusal> refusals, int32_t answer, int64_t price) {
    const auto refusal = std::ranges::find(refusals, answer, &Refusal::answer);
    // An answer that isn't in the table shows nothing.
    if (refusal == refusals.end()) return;
    const std::string text = StringWithFormat(BWLocalizedString(refusal->text), price);
    switch (refusal->kind) {
    case Refusal::Notice: return (void)MessageBox::showOK(text);
    case Refusal::Passing: return FloatMessage::showContent(text);
    case Refusal::GoldShort: return GoldStore::offer(text);
    }
}

void buyNow(const Purchase& purchase) {
    const int32_t answer = purchase.command();
    if (answer != 0) return showRefusal(purchase.refusals, answer, purchase.price);
    // The price and the thing are on the same page of his log.
    recordDesk().savePackageOnly();
    purchase.onBought();
}

void askToBuy(engine::Object* screen, const Purchase& purchase) {
    const auto open = engine::make<OpenPurchase>(screen, purchase);
    // There is no callback for a refusal by the player, so a cancel changes nothing.
    MessageBox::showConfirmCancel(purchase.question, {open.get(), &OpenPurchase::onConfirm}, nullptr, open);
}

std::string vipPriceLine(float discount) {
    const int32_t level = shopDesk().getPlayerVipLevel();
    // Level 3 and a factor of 0.8 put 3 and 8 into the text; below level 1 the line is empty.
    return level < 1 ? "" : StringWithFormat(BWLocalizedString("STRING_02018"), level, discount * 10);
}
