/*
 * Lists captains by the damage they did, with the player's own line above the list. On entering,
 * the layer starts a wait and asks activityDesk for the heroes; onDowonloadHeroFinish ends the
 * wait and builds the content anew, or puts a sentence there if nobody is listed. The headers, the
 * own line and the rows share one column table, which keeps them aligned.
 */
#include "ui/honours/HeroLeaderboardLayer.h"

#include "controller/ActivityCommands.h"
#include "foundation/Global.h"
#include "online/ProtectActivityMgr.h"
#include "ui/toolkit/DialogBackground.h"

using engine::Point;

namespace {

constexpr float patience = 10, listX = 262;
constexpr engine::Size rowSize{430, 40};
constexpr BoardColumn columns[] = {
    {"STRING_0059", 278, 64}, {"STRING_0061", 348, 186, BoardColumn::Names}, {"STRING_DEFEND_10019", 542, 146}};

class HeroRankCell : public XSTableViewCell {
public:
    void show(const _GameHeroContent& hero) {
        // The columns are given in screen positions while the cell starts at the list's edge, so
        // listX is taken off: the first column lands at 278 - 262 = 16.
        line->show(columns, {std::to_string(hero.rank), hero.name, FormatNumber(hero.damage)}, inks::dark, listX);
    }

private:
    const engine::Ref<BoardLine> line = placeNode(this, engine::make<BoardLine>(), {0, rowSize.height / 2});
};

} // namespace

HeroLeaderboardLayer::HeroLeaderboardLayer(const engine::Callback& onClose) {
    setTouchPriority(dialogPriority);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    hear({ObserverKind::Battle});
    addChild(DialogBackground::dialogWithHeight(520));
    placeFrame(this, {250, 135, 460, 360});
    placeText(this, BWLocalizedString("STRING_DEFEND_10018"), {480, 535}, fonts::raisedLarge, inks::cream,
              Align::Center, 380);
    time = placeText(this, "", {480, 105}, fonts::normal, inks::dark, Align::Center, 420);
    placeButton(placeMenu(this), "close.png", {706, 554}, onClose);
}

void HeroLeaderboardLayer::onEnter() {
    Listening::onEnter();
    // The wait begins before the request, so even an immediate answer would find it running and
    // end it.
    answer.begin(patience);
    activityDesk().requestDowanloadHero();
}

void HeroLeaderboardLayer::onDowonloadHeroFinish() {
    answer.end();
    if (content) {
        // The list hangs on this layer and not on content, so removing content would leave it
        // behind. It is null if the last answer held no heroes.
        if (list) removeManagedLayerWithTouchEnabled(list.get());
        content->removeFromParent();
        list = nullptr;
    }
    addChild(content = engine::make<engine::Layer>(), 1);
    if (activityDesk().numOfHeroOnLeaderboard() > 0) return updateContent();
    placeRichText(content.get(), BWLocalizedString("STRING_DEFEND_10022"), {480, 320}, 380, fonts::normal,
                  inks::leather, Align::Center);
}

void HeroLeaderboardLayer::updateContent() {
    placeHeaders(content.get(), columns, 468);
    placeFrame(content.get(), {256, 408, 448, 42}, true);
    const _GameHeroContent own = activityDesk().getMyInfoOnLeaderboard();
    // A rank of 0 or less means no place, and a text stands there instead of a number.
    const std::string place = own.rank > 0 ? std::to_string(own.rank) : BWLocalizedString("LEADER_0001");
    // This line starts at the screen's left edge, so it needs no offset, unlike the rows in the
    // list.
    placeNode(content.get(), engine::make<BoardLine>(), {0, 429}, 1)
        ->show(columns, {place, BWLocalizedString("STRING_0074"), FormatNumber(own.damage)}, 9);
    const std::tm day = activityDesk().getHeroLeaderboardTime();
    time->setText(StringWithFormat(BWLocalizedString("STRING_DEFEND_10020"), day.tm_year, day.tm_mon, day.tm_mday));
    list = placeListWithoutFrame(this, this, {listX, 144, rowSize.width, 256}, 2);
    list->setCellHighlight(false);
}

// --- The list ---

engine::Size HeroLeaderboardLayer::cellSizeForTable(XSTableView*) { return rowSize; }
uint32_t HeroLeaderboardLayer::numberOfCellsInTableView(XSTableView*) {
    // The limit at 0 matters for an empty board: 0 - 1 cast to unsigned would ask for 4294967295
    // rows.
    return uint32_t(std::max(0, activityDesk().numOfHeroOnLeaderboard() - 1));
}

engine::Ref<XSTableViewCell> HeroLeaderboardLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<HeroRankCell>();
    cell->show(activityDesk().getGameHeroContentByIndex(int32_t(index)));
    return cell;
}
