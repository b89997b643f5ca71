/*
 * Lists what the server offers as presents and sends an order for the chosen one, as a gift or as
 * a request, depending on asks. show() orders the list, eventGetPresentList() turns the answer
 * into buttons, and OK sends choice with the friend's ID. The answer comes back as one of two
 * events, and tell() closes the dialog with a message. Both trips to the server share one wait,
 * which the handler of an accepted answer ends.
 */
#include "ui/social/PresentView.h"

#include "controller/AwardCommands.h"
#include "controller/GameListener.h"
#include "foundation/Global.h"
#include "model/Award.h"
#include "online/PackSend.h"
#include "ui/social/Connection.h"
#include "ui/toolkit/ItemSlot.h"
#include "ui/toolkit/MessageBox.h"

using engine::Value;

namespace {

constexpr float patience = 10;
constexpr engine::Point firstSlot{328, 355}, step{152, 0};
// As many as the dialog has room for.
constexpr size_t mostGoods = 3;

// Sent; already today; and everything else.
constexpr const char* answers[2][3] = {{"STRING_8054", "STRING_8055", "STRING_8056"},
                                       {"STRING_8057", "STRING_8058", "STRING_8059"}};

// An answer without a result is no success.
size_t resultOf(const Value& reply) {
    // Any other code, such as "7", lands in the last column of answers, so the index stays within
    // the table.
    const std::string& result = reply["result"].text();
    return result == "0" ? 0 : result == "1" ? 1 : 2;
}

} // namespace

PresentView::PresentView(const std::string& friendID, bool asks) : Popup(420), friendID(friendID), asks(asks) {
    hear({ObserverKind::Social});
    placeText(this, BWLocalizedString(asks ? "STRING_8032" : "STRING_8031"), {480, 462}, fonts::large, inks::brown,
              Align::Center, 400);
    goods = placeMenu(this);
    // The tick belongs to the dialog and not to the goods menu, so clearing that menu for a new
    // list leaves it in place.
    tick = placePicture(this, "social_goods_select.png", {}, 1);
    tick->setVisible(false);
    ok = placeButton(menu, "common-button-bg-2.png", {480, 190}, {this, &PresentView::onOKClick},
                     BWLocalizedString("STRING_0001"));
    ok->setEnabled(false);
}

void PresentView::show() {
    PackSend::singleton()->sendRequestPresentGoods();
    server.begin(patience);
    Popup::show();
}

void PresentView::eventGetPresentList(const Value& reply) {
    server.end();
    if (reply["result"].toInt() == 0) placeGoods(reply["presents"]);
}

void PresentView::placeGoods(const Value& presents) {
    goods->removeAllChildren();
    engine::Point place = firstSlot;
    Button* first = nullptr;
    for (const Value& present : presents.list()) {
        const _AwardType type = AwardCommands::awardStringToType(present["type"].text());
        const uint32_t id = present["id"].toUnsigned();
        const std::string name = awardDesk().nameWithAward(type, id),
                          file = awardDesk().iconFileNameWithAward(type, id);
        const std::string icon = file.empty() ? awardDesk().iconFrameNameWithAward(type, id) : file;
        const int32_t record = present["record"].toInt();
        // A skipped entry does not move place on, so no gap is left: the buttons stand at x 328,
        // 480 and 632 whatever was dropped between them. Record 0 is refused because choice uses
        // it for none.
        if (name.empty() || icon.empty() || record <= 0) continue;
        const auto button = placeButton(goods, "icon-bar.png", place, {this, &PresentView::onGoodsClick});
        const engine::Size size = button->contentSizeInPixels();
        const auto slot =
            placeNode(button.get(), engine::make<ItemSlot>(icon), {size.width / 2, size.height / 2}, 1);
        slot->setLine(name);
        button->setTag(record);
        if (!first) first = button.get();
        place += step;
        if (goods->children().size() == mostGoods) break;
    }
    choice = 0;
    tick->setVisible(first);
    ok->setEnabled(first);
    // The first present is chosen as if clicked, so OK is not enabled while choice is still 0.
    if (first) onGoodsClick(first);
}

void PresentView::onGoodsClick(Button* button) {
    choice = int32_t(button->tag());
    tick->setPositionInPixels(button->positionInPixels());
}

void PresentView::onOKClick() {
    if (!isConnected()) return;
    if (asks) PackSend::singleton()->sendDemandGoodsForfriend({friendID}, choice);
    else PackSend::singleton()->sendPresentGoodsTofriend({friendID}, choice);
    sends = true;
    server.begin(patience);
}

void PresentView::eventGivePresent(const Value& reply) {
    // asks is tested first, so an event of the other kind leaves sends alone. The exchange then
    // reads and clears it, so one order gives one message, and an answer that comes without an
    // order is passed over.
    if (asks || !std::exchange(sends, false)) return;
    const size_t result = resultOf(reply);
    tell(StringWithFormat(BWLocalizedString(answers[0][result]), "<sprite=reputation-icon.png>1"));
}

void PresentView::eventRequirePresent(const Value& reply) {
    if (!asks || !std::exchange(sends, false)) return;
    tell(BWLocalizedString(answers[1][resultOf(reply)]));
}

void PresentView::tell(const std::string& text) {
    server.end();
    hide();
    MessageBox::showOK(text);
}
