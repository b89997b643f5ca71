/*
 * Shows the player's VIP level, how far he is from the next, and a page of benefits for each
 * level. The constructor places the parts, and refreshVipLayer fills them in from the shop desk
 * whenever the player changes or a rise has been tried. It also decides which of two buttons in
 * the same spot is seen: the one that leads to the gold store, or the one that claims the next
 * level. While VIP is closed, a notice takes the place of the pages.
 */
#include "ui/shop/VipView.h"

#include <algorithm>

#include "controller/PlayerCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "online/CVipManager.h"
#include "platform/engine/PictureReader.h"
#include "ui/frame/GoldStore.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

constexpr int vipPriority = -178;

const char* wordsFor(int32_t level) {
    // Three texts cover all levels: 1 has its own, 2 and 3 share one, and 4 and up share the last.
    return level == 1 ? "STRING_VIP1_DESC" : level < 4 ? "STRING_VIP23_DESC" : "STRING_VIP456_DESC";
}

} // namespace

VipView::VipView(const engine::Callback& onClose) {
    setTouchPriority(vipPriority);
    setTouchEnabled(true);
    hear({ListenerKind::Player});
    addChild(WindowBackground::window());
    placePicture(this, "vip-biaoti.png", {480, 566});
    placePicture(this, "vip-huanwen.png", {480, 240});
    for (const float y : {70.f, 416.f}) placePicture(this, "vip-fenggexian.png", {480, y});

    star = placePicture(this, "", {150, 514});
    level = placeText(this, "", {150, 446}, fonts::raisedNormal, inks::cream);
    const auto frame = placePicture(this, "vip-jiazhaidikuang.png", {450, 494});
    bar = placePicture(frame.get(), "vip-jindutiao.png", {3, 11});
    // Anchored at the left edge, because refreshVipLayer scales the bar in width and it should
    // grow to the right.
    bar->setAnchor(Align::LowerLeft);
    progress = placeText(frame.get(), "", {212, 22}, fonts::raisedNormal, inks::cream, Align::Center, 0, 1);
    missing = placeText(this, "", {450, 448}, fonts::normal, inks::dark, Align::Center, 430);

    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 80);
    placeButton(menu, "close.png", {908, 586}, onClose);
    recharge = placeButton(menu, "vip-chongzhianniu.png", {790, 484}, {this, &VipView::onBuyGoldClick},
                           BWLocalizedString("STRING_23292"));
    // In the same place as recharge. refreshVipLayer keeps exactly one of them visible.
    rise = placeButton(menu, "vip-chongzhianniu.png", {790, 484}, {this, &VipView::onGetVipClick},
                       BWLocalizedString("STRING_23293"));
    if (shopDesk().isVipOpen()) placePages();
    else
        placeText(this, BWLocalizedString("STRING_VIP_COLSE"), {480, 240}, fonts::normal, inks::dark, Align::Center,
                  700);
}

void VipView::readPicturesAhead() {
    std::vector<std::string> pictures{"vip-biaoti.png",         "vip-huanwen.png",   "vip-fenggexian.png",
                                      "vip-jiazhaidikuang.png", "vip-jindutiao.png", "vip-chongzhianniu.png"};
    // Starts at 0, unlike the pages: the star shows the player's own level, which may be 0.
    for (int32_t each = 0; each <= CVipManager::topLevel; ++each)
        pictures.push_back(StringWithFormat("vip%d.png", each));
    engine::PictureReader::begin(pictures);
}

// --- What the levels bring ---

void VipView::placePages() {
    std::vector<engine::Ref<engine::Layer>> pages;
    for (int32_t each = 1; each <= CVipManager::topLevel; ++each) pages.push_back(makePage(each));
    const auto pager = placePager(this, pages, {120, 76, 720, 336}, 0, 20);
    // Level 0 has no page, so such a player begins with level 1.
    pager->moveToPage3(std::max(1, shopDesk().getPlayerVipLevel()));
    pager->addArrowTo(false, this, 50, {90, 240});
    pager->addArrowTo(true, this, 50, {872, 240});
}

engine::Ref<engine::Layer> VipView::makePage(int32_t of) {
    const auto page = engine::make<engine::Layer>();
    const VipLevelData brings = shopDesk().getPlayerVipData(of);
    placePicture(page.get(), StringWithFormat("vip%d.png", of), {120, 190});
    placeText(page.get(), StringWithFormat(BWLocalizedString("STRING_VIP_DESC_TITLE"), of), {120, 110},
              fonts::normal, inks::dark);
    placeRichText(page.get(),
                  StringWithFormat(BWLocalizedString(wordsFor(of)), brings.storeDiscount,
                                   brings.refreshAdjutantDiscount, brings.tradeScale - 100, brings.shipMakeDiscount,
                                   brings.expScale - 100, FormatNumber(brings.dailyCoins)),
                  {270, 290}, 430, fonts::normal, inks::dark);
    return page;
}

// --- The player's own ---

void VipView::updateFromPlayer(const _GamePlayer&) { refreshVipLayer(); }

void VipView::refreshVipLayer() {
    const int32_t own = shopDesk().getPlayerVipLevel();
    const VipLevelData next = shopDesk().getPlayerVipData(own);
    // The data of his own level describes the step to the next one. With a step of 500 and 200
    // still needed, 300 are done: the bar stands at 0.6 and the text says 300/500.
    const int32_t done = next.goldStep - next.goldNeeded;
    const bool isHighest = own >= CVipManager::topLevel, isOpen = shopDesk().isVipOpen();
    // Nothing more is needed, but the level has not been claimed yet.
    const bool canRise = isOpen && !isHighest && next.goldNeeded == 0;
    star->setPicture(StringWithFormat("vip%d.png", own));
    level->setText(StringWithFormat(BWLocalizedString("STRING_VIP_DESC_TITLE"), own));
    missing->setText(isHighest
                         ? BWLocalizedString("STRING_VIP_HIGHEST")
                         : StringWithFormat(BWLocalizedString("STRING_VIP_DIFFER"), next.goldNeeded, own + 1));
    // Hidden when he can rise, as nothing is missing then. On the highest level it stays, with the
    // words for that.
    missing->setVisible(isOpen && !canRise);
    bar->parent()->setVisible(isOpen);
    // The highest level has no next step and counts as full. A step of 0 gives an empty bar
    // instead of a division by zero, and the clamp keeps the bar within its frame.
    const float share = isHighest           ? 1
                        : next.goldStep > 0 ? std::clamp(float(done) / float(next.goldStep), 0.f, 1.f)
                                            : 0;
    bar->setScale(share, 1);
    bar->setVisible(share > 0);
    progress->setText(isHighest || !isOpen ? "" : StringWithFormat("%d/%d", done, next.goldStep));
    recharge->setVisible(!canRise);
    rise->setVisible(canRise);
}

void VipView::onBuyGoldClick() { GoldStore::open(); }

void VipView::onGetVipClick() {
    // Worked out before the call below, which may already raise the level. Read afterwards, a rise
    // from 2 to 3 would be announced as 4.
    const int32_t risen = shopDesk().getPlayerVipLevel() + 1;
    switch (shopDesk().getVipQualification()) {
    case vipAnswers::risen:
        MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_VIP_LEVEL_UP"), risen));
        break;
    case vipAnswers::goldShort: MessageBox::showOK(BWLocalizedString("STRING_VIP_NEED_GOLD")); break;
    case vipAnswers::highest: MessageBox::showOK(BWLocalizedString("STRING_VIP_HIGHEST")); break;
    default: MessageBox::showOK(BWLocalizedString("STRING_VIP_COLSE")); break;
    }
    // Done after every answer, so that star, bar and buttons match the level the desk now holds.
    refreshVipLayer();
}
