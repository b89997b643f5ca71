/*
 * Lets the player look through officers for hire, a page for each, and hire one or pay for a new
 * set. updateEnlistAdjutant() builds the pager from the guest list; turning a page runs
 * onShowPage(), which fills the shared texts from the guest at chosen(). Hiring and refreshing
 * both run through confirm boxes, with the way of payment held in payment or refreshing between
 * the steps and the purse checked in the last one. After either, the pages are built again,
 * because the list behind the indexes has changed.
 */
#include "ui/officers/EnlistLayer.h"

#include "controller/AdjutantCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/Player.h"
#include "model/Property.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GoldStore.h"
#include "ui/frame/Purchase.h"
#include "ui/officers/Officer.h"
#include "ui/toolkit/AdjutantSprite.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/ValueBackground.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

// A guest of quality 3 or more has a coloured name and a number of days, and causes a warning
// before a refresh. Quality 4 is paid in gold or medals, the others in coins.
constexpr int32_t heroQuality = 4, rareQuality = 3;

// Medals are an item in the player's package, unlike coins and gold, which come with _GamePlayer.
int64_t medals() { return player().getPackage().countOfPropertyWithID(things::medal); }

} // namespace

// Places the fixed pieces once. What depends on a guest stays empty until show() reads the list.
EnlistLayer::EnlistLayer() {
    setTouchPriority(-158);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStyleSlideUp, _HideStyleNone);
    hear({ListenerKind::Player});

    addChild(WindowBackground::window());
    placeText(this, BWLocalizedString("STRING_6001"), {480, 530}, fonts::large, inks::brown, Align::Center, 420);
    placePicture(this, "hire-adjutant-bar.png", {480, 300});
    placeNumbers();
    placePrices();
    coins = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {110, 560});
    gold = placeNode(this, engine::make<GoldBar>(GoldBar::Big), {325, 560});

    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 30);
    placeButton(menu, "close.png", {900, 575}, {this, &EnlistLayer::onClose});
    // Kept in a member, unlike the medal button next to it, since setHighlight() and
    // onRefreshByGold() switch its light.
    refreshByGold = placePricedButton(menu, "cost-gold-button.png", {600, 575},
                                      {this, &EnlistLayer::onRefreshByGold}, BWLocalizedString("STRING_6002"));
    placePricedButton(menu, "medal-refresh-button.png", {760, 575}, {this, &EnlistLayer::onRefreshByMedals},
                      BWLocalizedString("STRING_6002"));
    // Stands at 730, between the other two at 670 and 845. They can share the space because
    // showPrice() shows either this one or the pair.
    forCoins = placeButton(menu, "common-button-bg-2.png", {730, 70}, {this, &EnlistLayer::onEnlistItemClickByCoin},
                           BWLocalizedString("STRING_6009"));
    forGold = placeButton(menu, "common-button-bg-2.png", {670, 70}, {this, &EnlistLayer::onEnlistItemClickByGold},
                          BWLocalizedString("STRING_6009_1"));
    forMedals = placeButton(menu, "common-button-bg-2.png", {845, 70},
                            {this, &EnlistLayer::onEnlistItemClickByMedal}, BWLocalizedString("STRING_6009_2"));
}

void EnlistLayer::placeNumbers() {
    constexpr const char* captions[] = {"STRING_6004", "STRING_6005", "STRING_6006"};
    days = placeText(this, "", {250, 478}, fonts::normal, inks::red, Align::Center, 280, 1);
    crew = placeText(this, "", {80, 50}, fonts::normal, inks::dark, Align::LowerLeft, 260, 1);
    name = placeText(this, "", {250, 442}, fonts::normal, inks::dark, Align::Center, 220, 1);
    level = placeText(this, "", {250, 406}, fonts::normal, inks::dark, Align::Center, 200, 1);
    for (size_t i = 0; i < abilities.size(); ++i) {
        // Rows at 362, 322 and 282. The captions and the values in onShowPage() must share one
        // order.
        const float y = 362 - 40 * float(i);
        placeText(this, BWLocalizedString(captions[i]), {190, y}, fonts::normal, inks::dark, Align::Center, 190, 1);
        abilities[i] = placeText(this, "", {320, y}, fonts::normal, inks::leather, Align::Left, 90, 1);
    }
    placeText(this, BWLocalizedString("STRING_6007"), {190, 240}, fonts::normal, inks::dark, Align::Center, 190, 1);
    placePicture(this, "icon-bar-2.png", {190, 165}, 1);
    skillIcon = placePicture(this, "", {190, 168}, 2);
    skillFlag = placePicture(this, "skill-flag.png", {345, 210}, 1);
    skillName = placeText(this, "", {340, 212}, fonts::small, inks::cream, Align::Center, 140, 2);
    skillText = placeRichText(this, "", {258, 186}, 180, fonts::small, inks::dark, Align::UpperLeft, 2);
    page = placeText(this, "", {840, 474}, fonts::normal, inks::dark, Align::Center, 0, 1);
    flag = placePicture(this, "", {100, 442}, 2);
}

// One price in coins, or two from which he may choose.
void EnlistLayer::placePrices() {
    // Each kind of price hangs on a node of its own, so showPrice() can switch bars, icons and
    // numbers together.
    const auto group = [this] { return placeNode(this, engine::make<engine::Node>(), {}, 1); };
    // Draws one bar with its icon and hands back the label for the amount.
    const auto line = [](engine::Node* on, const char* icon, float scale, float y) {
        placeNode(on, ValueBackground::valueBarWithWidth(120), {424, y - 13});
        placePicture(on, icon, {410, y}, 1)->setScale(scale);
        return placeText(on, "", {438, y}, fonts::normal, inks::leather, Align::Left, 100, 1);
    };
    coinPrice = group();
    // This label is kept because the coin price differs from guest to guest. The two hero prices
    // are constants of AdjutantMgr and are written once.
    price = line(coinPrice.get(), "coin-icon-small.png", 1, 102);
    heroPrice = group();
    line(heroPrice.get(), "gold-icon-small.png", 1, 106)->setText(FormatNumber(AdjutantMgr::enlistGold));
    line(heroPrice.get(), "property-icon-5101.png", 0.4f, 72)->setText(FormatNumber(AdjutantMgr::enlistMedals));
}

bool EnlistLayer::setHighlight(std::string_view key) {
    if (key != "refreshAdjutant") return false;
    BWSetSpriteHighlight(refreshByGold->sprite(), true);
    return true;
}

void EnlistLayer::updateFromPlayer(const _GamePlayer& player) {
    coins->updateCoins(player.coins, true);
    gold->updateGolds(player.gold, true);
}

void EnlistLayer::show() {
    ViewLayer::show();
    // updateFromPlayer() covers just the purse, so crew and guests are read afresh at each
    // showing.
    updateMyAdjutantNum();
    updateEnlistAdjutant();
}

void EnlistLayer::updateMyAdjutantNum() {
    crew->setText(StringWithFormat(BWLocalizedString("STRING_6008"), adjutantDesk().numOfMyAdjutant(),
                                   adjutantDesk().maxOfAdjutant()));
}

void EnlistLayer::onClose() {
    hide();
    ScriptMgr::singleton()->onFinishEnlist();
    ScriptMgr::singleton()->onCloseEnlistView();
}

// --- The guests ---

int32_t EnlistLayer::chosen() const { return pager ? pager->getCurrentPage() - 1 : -1; }

// Throws the old pager away and builds one from the present list. Without guests pager stays null,
// and chosen() then gives -1.
void EnlistLayer::updateEnlistAdjutant() {
    if (pager) {
        // Taken off the managed touch layers while the pointer is still there to name it.
        removeManagedLayerWithTouchEnabled(pager.get());
        pager->removeFromParent();
        pager = nullptr;
    }
    std::vector<engine::Ref<engine::Layer>> pages;
    for (int32_t i = 0; i < adjutantDesk().numOfEnlistAdjutant(); ++i) {
        const auto guest = engine::make<engine::Layer>();
        const auto portrait = AdjutantSprite::spriteWithAdjutant(adjutantDesk().gameEnlistAdjutantAtIndex(i).id);
        // A guest without a portrait still gets his page, an empty one, because the page number is
        // what gives his index.
        if (portrait) placeNode(guest.get(), portrait, {185, 230});
        pages.push_back(guest);
    }
    if (pages.empty()) return showNobody();
    pager = placePager(this, pages, {500, 100, 370, 400}, 0, 20);
    pager->setPageShownCallback({this, &EnlistLayer::onShowPage});
    pager->addArrowTo(false, this, 50, {490, 340});
    pager->addArrowTo(true, this, 50, {880, 340});
    // The callback answers later page turns; this call fills in the page that is open from the
    // start.
    onShowPage();
}

bool EnlistLayer::wheelTurned(engine::Point, float steps) {
    // Without pages nothing turns, but the wheel still counts as handled.
    if (pager) pager->turnWheel(steps);
    return true;
}

void EnlistLayer::showNobody() {
    for (const auto& text : {name, level, days, skillName, skillText, abilities[0], abilities[1], abilities[2]})
        text->setText("");
    page->setText("0 / 0");
    // Refs of different kinds become Refs to Node so that one list can hold them. The coin price
    // keeps its text, since its group is hidden, and showPrice() brings the right group back for
    // the next guest.
    for (const engine::Ref<engine::Node>& piece :
         {engine::Ref<engine::Node>(skillIcon), engine::Ref<engine::Node>(skillFlag),
          engine::Ref<engine::Node>(flag), coinPrice, heroPrice, engine::Ref<engine::Node>(forCoins),
          engine::Ref<engine::Node>(forGold), engine::Ref<engine::Node>(forMedals)})
        piece->setVisible(false);
}

void EnlistLayer::onShowPage() {
    // Needs a pager. chosen() turns its pages, counted from 1, into list indexes, counted from 0,
    // so page 3 shows guest 2.
    const _GameAdjutant guest = adjutantDesk().gameEnlistAdjutantAtIndex(chosen());
    page->setText(StringWithFormat("%d / %d", pager->getCurrentPage(), pager->getPageCount()));
    name->setText(guest.name);
    name->setColor(guest.quality < rareQuality ? BWForegroundColor(inks::dark) : guest.color);
    level->setText(StringWithFormat("Lv %d", guest.level));
    const int64_t values[] = {guest.military, guest.trade, guest.explore};
    for (size_t i = 0; i < abilities.size(); ++i) abilities[i]->setText(StringWithFormat("%d", values[i]));

    const _AdjutantSkill skill = adjutantDesk().gameSkillByID(guest.skills[0]);
    // Of his skills the first is shown. An id of 0 there means none, and then icon and flag are
    // hidden and both texts emptied, so that nothing of the guest before remains.
    const bool hasSkill = guest.skills[0] != 0;
    skillIcon->setVisible(hasSkill);
    skillFlag->setVisible(hasSkill);
    if (hasSkill) skillIcon->setPicture(skill.icon);
    skillName->setText(hasSkill ? skill.name : "");
    skillText->setText(hasSkill ? skill.attribute : "");
    showQuality(flag, guest.quality);
    // The empty text for lower qualities also wipes the days of a guest shown before.
    days->setText(
        guest.quality < rareQuality ? "" : StringWithFormat(BWLocalizedString("STRING_6025"), guest.retainDays));
    showPrice(guest);
}

void EnlistLayer::showPrice(const _GameAdjutant& guest) {
    // Quality 3 counts as rare elsewhere but still costs coins. All the pieces are set in both
    // cases, since the page before may have been of the other kind.
    const bool isHero = guest.quality == heroQuality;
    price->setText(FormatNumber(guest.price));
    coinPrice->setVisible(!isHero);
    forCoins->setVisible(!isHero);
    heroPrice->setVisible(isHero);
    forGold->setVisible(isHero);
    forMedals->setVisible(isHero);
}

// --- To hire one ---

void EnlistLayer::onEnlistItemClickByCoin() { onBuyClick(_AdjutantEnlistCoins); }
void EnlistLayer::onEnlistItemClickByGold() { onBuyClick(_AdjutantEnlistGold); }
void EnlistLayer::onEnlistItemClickByMedal() { onBuyClick(_AdjutantEnlistMedals); }

void EnlistLayer::onBuyClick(_AdjutantEnlistCostType kind) {
    // The script is asked first and may keep the click for itself, and then no question appears.
    // chosen() is below 0 when there are no guests.
    if (ScriptMgr::singleton()->onClickedEnlist() || chosen() < 0) return;
    TrackMgr::singleton()->addTrackAction(_TrackPubEmploy);
    // The confirm box calls back without the kind, so it waits here for onSureBuyClick().
    payment = kind;
    const _GameAdjutant guest = adjutantDesk().gameEnlistAdjutantAtIndex(chosen());
    const std::string who = markedName(guest);
    // The amount goes in first and the name second, so the three question texts need their places
    // in that order.
    const auto ask = [&](const char* question, int64_t wage) {
        MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString(question), FormatNumber(wage), who),
                                      {this, &EnlistLayer::onSureBuyClick});
    };
    switch (kind) {
    case _AdjutantEnlistCoins: return ask("STRING_6011", guest.price);
    case _AdjutantEnlistGold: return ask("STRING_6011_1", AdjutantMgr::enlistGold);
    case _AdjutantEnlistMedals: return ask("STRING_6011_2", AdjutantMgr::enlistMedals);
    }
}

// The checks run after the player has agreed, so they see the purse of that moment. A full crew is
// refused first, whatever he pays with: 5 officers of 5 ends here. Too little gold leads to an
// offer from the store, too few coins or medals to a plain message.
void EnlistLayer::onSureBuyClick() {
    const auto refuse = [](const char* reason) { MessageBox::showOK(BWLocalizedString(reason)); };
    const _GamePlayer purse = playerDesk().gamePlayer();
    if (adjutantDesk().numOfMyAdjutant() >= adjutantDesk().maxOfAdjutant()) return refuse("STRING_6015");
    if (payment == _AdjutantEnlistCoins && purse.coins < adjutantDesk().gameEnlistAdjutantAtIndex(chosen()).price)
        return refuse("STRING_6012");
    if (payment == _AdjutantEnlistGold && purse.gold < AdjutantMgr::enlistGold)
        return GoldStore::offer(StringWithFormat(BWLocalizedString("STRING_6014"), AdjutantMgr::enlistGold));
    if (payment == _AdjutantEnlistMedals && medals() < AdjutantMgr::enlistMedals) return refuse("STRING_6028");
    // chosen() has to be read before updateEnlistAdjutant() replaces the pager it comes from.
    adjutantDesk().doEnlistAdjutant(chosen(), payment);
    updateMyAdjutantNum();
    updateEnlistAdjutant();
    ScriptMgr::singleton()->onEnlistAdjutant();
}

// --- New faces ---

void EnlistLayer::onRefreshByGold() {
    // Set first, as the following steps are shared with the medals and read the kind from here.
    refreshing = _AdjutantRefreshGold;
    BWSetSpriteHighlight(refreshByGold->sprite(), false);
    onHeroAdjExistWarning();
}

void EnlistLayer::onRefreshByMedals() {
    refreshing = _AdjutantRefreshMedals;
    onHeroAdjExistWarning();
}

// A rare one would go with the others.
void EnlistLayer::onHeroAdjExistWarning() {
    for (int32_t i = 0; i < adjutantDesk().numOfEnlistAdjutant(); ++i) {
        // One guest of quality 3 or more is enough: qualities 1, 2, 3 stop at the third and ask.
        // The return leaves onRenovateClick() to that box; without such a guest the price question
        // comes at once.
        if (adjutantDesk().gameEnlistAdjutantAtIndex(i).quality < rareQuality) continue;
        MessageBox::showConfirmCancel(BWLocalizedString("STRING_6027"), {this, &EnlistLayer::onRenovateClick});
        return;
    }
    onRenovateClick();
}

void EnlistLayer::onRenovateClick() {
    // Recorded when the price is asked, so also for a player who then declines.
    TrackMgr::singleton()->addTrackAction(_TrackRenewAdjutant);
    const bool byGold = refreshing == _AdjutantRefreshGold;
    std::string question =
        byGold ? StringWithFormat(BWLocalizedString("STRING_6013"), shopDesk().numOfRenovateEnlistGold())
               : StringWithFormat(BWLocalizedString("STRING_6013_1"), shopDesk().numOfRenovateEnlistMedals());
    // What vipPriceLine() makes of the discount goes after the price, for gold and medals alike.
    question += vipPriceLine(shopDesk().getRefreshAdjutantDiscount());
    MessageBox::showConfirmCancel(question, {this, &EnlistLayer::onSureRenovateClick});
}

void EnlistLayer::onSureRenovateClick() {
    const bool byGold = refreshing == _AdjutantRefreshGold;
    // The price is read again and compared before anything is refreshed; having exactly that much
    // is enough.
    if (byGold && playerDesk().gamePlayer().gold < shopDesk().numOfRenovateEnlistGold())
        return GoldStore::offer(
            StringWithFormat(BWLocalizedString("STRING_6014"), shopDesk().numOfRenovateEnlistGold()));
    if (!byGold && medals() < shopDesk().numOfRenovateEnlistMedals())
        return (void)MessageBox::showOK(BWLocalizedString("STRING_6028"));
    adjutantDesk().AdjutantManualRefresh(refreshing);
    // Has to follow the refresh, or the pages would still show the guests from before it.
    updateEnlistAdjutant();
    ScriptMgr::singleton()->onRefreshConfirm();
    recordDesk().saveGoldOnly();
    recordDesk().sendGoldOnly();
}
