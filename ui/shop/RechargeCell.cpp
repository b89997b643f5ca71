/*
 * Fills a list cell with one recharge activity: its terms, how far the player has come, its awards
 * and a button to claim them. The constructor places the parts, and updateRecharge() writes the
 * values of a row over whatever the cell showed before. A press goes through onGetClick(), which
 * checks the bag and may ask a question, to onGoGet(), which sends the claim. The button takes its
 * row from objectID(), so that has to be the row last shown.
 */
#include "ui/shop/RechargeCell.h"

#include <algorithm>

#include "controller/ActivityCommands.h"
#include "controller/AdjutantCommands.h"
#include "controller/BagCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "foundation/Lookup.h"
#include "online/RechargeMgr.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

using engine::Point;

namespace {

// Down the first column, then the second. awards is laid out by the same index, so it may have
// four entries at most.
constexpr Point awardPlaces[] = {{630, 76}, {630, 28}, {744, 76}, {744, 28}};

constexpr std::array<const char*, 5> pictures{
    "gui-activity-rechargefirst.png", "gui-activity-rechargesinglemon.png", "gui-activity-rechargesinleday.png",
    "gui-activity-rechargetotal.png", "gui-activity-rechargesinleday.png"};

// What the button says and does.
struct Look {
    const char* caption;
    bool canTake, isNew;
};
// A state that is neither due nor taken has the same caption as a due one, but locked and with the
// [New] sign.
Look lookOf(_actType state) {
    if (state == _actDue) return {"STRING_0022", true, false};
    if (state == _actTaken) return {"STRING_01060", false, false};
    return {"STRING_0022", false, true};
}

std::string dateText(int32_t seconds) {
    const std::tm date = BWLocalTime(seconds);
    return StringWithFormat(BWLocalizedString("STRING_2326"), date.tm_year, date.tm_mon, date.tm_mday);
}

} // namespace

const char* rechargePicture(int32_t kind) {
    const auto* picture = elementAt(pictures, kind);
    return picture ? picture : "";
}
// The kind is the last digit of the key: 3 gives STRING_23243.
std::string rechargeTitle(int32_t kind) { return BWLocalizedString(StringWithFormat("STRING_2324%d", kind)); }

RechargeCell::RechargeCell() {
    placePicture(this, "gui-activity-rechargebg.png", {428, 75});
    picture = placePicture(this, "", {84, 76});
    title = placeText(this, "", {160, 122}, fonts::normal, inks::dark, Align::Left, 240);
    progress = placeText(this, "", {410, 122}, fonts::normal, inks::darkGreen, Align::Left, 190);
    condition = placeRichText(this, "", {160, 98}, 420, fonts::small, inks::dark);
    period = placeText(this, "", {160, 28}, fonts::small, inks::dark, Align::Left, 420);
    for (size_t i = 0; i < awards.size(); ++i) {
        awards[i] = {placePicture(this, "gui-activity-rechargerect.png", awardPlaces[i]),
                     placePicture(this, "", awardPlaces[i]),
                     placeText(this, "", awardPlaces[i] + Point{30, 0}, fonts::small, inks::dark, Align::Left, 54)};
    }
    get = placeButton(placeMenu(this), "common-button-bg-1.png", {766, 122}, {this, &RechargeCell::onGetClick});
    fresh = placeText(this, "[New]", {130, 132}, fonts::large, inks::cream, Align::Center, 0, 100);
    fresh->setColor(signals::red);
    fresh->setRotation(-30);
}

void RechargeCell::updateRecharge(int32_t row) {
    const _rechargeType kind = activityDesk().GetRechargeType(row);
    if (kind == _rechargeNone) return;
    const _rechCondition terms = activityDesk().GetRechCondition(row);
    const _actType state = activityDesk().getActType(row);
    picture->setPicture(rechargePicture(kind));
    title->setText(rechargeTitle(kind));
    const std::string words = BWLocalizedString(StringWithFormat("STRING_2325%d", kind));
    condition->setText(BWLocalizedString("STRING_2327") + ": " +
                       StringWithFormat(words, FormatNumber(terms.rechGold)));
    const bool isReached = state == _actDue || state == _actTaken;
    const int64_t sofar = terms.rechedGold, needed = terms.rechGold;
    // Once reached, the full amount is shown even if more was paid: 730 paid of 500 reads 500 and
    // 500. A first recharge not yet reached shows 0, and the other kinds show the sum so far.
    const int64_t done = isReached ? needed : kind == _rechargeFirst ? 0 : sofar;
    progress->setText(StringWithFormat(BWLocalizedString("STRING_2331"), FormatNumber(done), FormatNumber(needed)));
    period->setText(BWLocalizedString("STRING_2328") + ": " + dateText(terms.begDate) + " -- " +
                    dateText(terms.endDate));

    const std::vector<_GameAward> brings = activityDesk().GetRechargeAward(row);
    for (size_t i = 0; i < awards.size(); ++i) {
        // Places beyond the awards get an empty one and are hidden; awards beyond the places are
        // not shown.
        const _GameAward award = i < brings.size() ? brings[i] : _GameAward();
        const bool isThere = award.type != _AwardTypeNone;
        awards[i].frame->setVisible(isThere);
        awards[i].icon->setVisible(isThere);
        awards[i].number->setText(isThere ? FormatNumber(award.number) : "");
        if (!isThere) continue;
        awards[i].icon->setPicture(awardPicture(award));
        // Measured after the picture is set, as the scale depends on the new one's height: 72 high
        // gives 0.5.
        awards[i].icon->setScale(36 / awards[i].icon->contentSizeInPixels().height);
    }

    const Look look = lookOf(state);
    get->setCaption(BWLocalizedString(look.caption));
    get->setEnabled(look.canTake);
    BWSetSpriteHighlight(get->sprite(), look.canTake);
    fresh->setVisible(look.isNew);
}

void RechargeCell::onGetClick() {
    const std::vector<_GameAward> brings = activityDesk().GetRechargeAward(int32_t(objectID()));
    // The bag is checked for all the awards together, before any question is asked.
    if (!bagDesk().canHoldGameAward(brings)) return (void)MessageBox::showOK(BWLocalizedString("STRING_8066"));
    // An award of experience while the player has no adjutant needs a confirmation; other claims
    // go on at once.
    const bool teaches = std::ranges::find(brings, _AwardTypeExperience, &_GameAward::type) != brings.end();
    if (!teaches || adjutantDesk().numOfMyAdjutant() > 0) return onGoGet();
    MessageBox::showConfirmCancel(BWLocalizedString("STRING_4074"), {this, &RechargeCell::onGoGet});
}

void RechargeCell::onGoGet() {
    // Tested at the last step, so it also covers the time that the question was open.
    if (!RechargeMgr::singleton()->isClaimReady())
        return FloatMessage::showContent(BWLocalizedString("STRING_2333"));
    activityDesk().RechargeGet(int32_t(objectID()));
}
