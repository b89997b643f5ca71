/*
 * Shows six leaderboards in one window, a tab for each. The boards table drives it: a row holds
 * the ranking type, the tab's look, the columns and the function that turns an entry into texts,
 * and open points kind at the chosen row. Entry 0 of a board is the player's own, drawn by
 * showContent above the list, and the list shows the entries from 1 on. open draws what
 * CLeaderRank already holds and sends a request; eventRankDataArrived draws again when data come.
 */
#include "ui/honours/LeaderBoardView.h"

#include "controller/ActivityCommands.h"
#include "foundation/Global.h"
#include "online/CLeaderRank.h"
#include "ui/frame/ShareBar.h"
#include "ui/honours/AchieveViewLayer.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Point;

namespace {

constexpr int listZ = 1;
constexpr float patience = 5;
constexpr int32_t lastPlace = 100;
// From the middle of one tab to the next.
constexpr float firstTab = 472, tabStep = 70, listX = 330;
constexpr engine::Size rowSize{584, 40};
constexpr Point awardPlace{869, 0};

CLeaderRank* ranks() { return CLeaderRank::singleton(); }

std::string placeOf(const LEADERENTRY& entry) {
    // Places 1 to 100 are written as numbers; 0 or 101 gets the text for being off the board.
    return entry.rank >= 1 && entry.rank <= lastPlace ? std::to_string(entry.rank)
                                                      : BWLocalizedString("LEADER_0001");
}
std::string nameOf(const LEADERENTRY& entry, bool isOwn) {
    return isOwn ? BWLocalizedString("STRING_0074") : entry.name;
}

using Texts = std::vector<std::string>;
// The texts must follow the order of the columns they are paired with in boards, because BoardLine
// matches them by index.
Texts byValue(const LEADERENTRY& entry, bool isOwn) {
    return {placeOf(entry), nameOf(entry, isOwn), FormatNumber(entry.value)};
}
// Points count only among the best.
Texts byHonour(const LEADERENTRY& entry, bool isOwn) {
    // Outside places 1 to 100 the value becomes two dashes, while the other boards still print it.
    const bool isRanked = entry.rank >= 1 && entry.rank <= lastPlace;
    return {placeOf(entry), nameOf(entry, isOwn), isRanked ? FormatNumber(entry.value) : "--"};
}
Texts byForce(const LEADERENTRY& entry, bool isOwn) {
    return {placeOf(entry), nameOf(entry, isOwn), FormatNumber(entry.value), FormatNumber(entry.shipCount)};
}
Texts byOfficer(const LEADERENTRY& entry, bool isOwn) {
    // Here the officer's name takes the second column and the captain moves to the last, so both
    // columns are marked as Names.
    return {placeOf(entry), entry.adjutantName, FormatNumber(entry.value), nameOf(entry, isOwn)};
}

// Four columns, but byHonour gives three texts. BoardLine stops at the shorter of the two, which
// leaves the last column, from 820 to 910, free for the award button at 869.
constexpr BoardColumn honours[] = {{"STRING_0059", 340, 100},
                                   {"STRING_0061", 450, 200, BoardColumn::Names},
                                   {"LEADER_0002", 660, 130},
                                   {"STRING_1107", 820, 90}};
constexpr BoardColumn riches[] = {
    {"STRING_0059", 340, 110}, {"STRING_0061", 480, 210, BoardColumn::Names}, {"STRING_0062", 700, 190}};
constexpr BoardColumn fleets[] = {{"STRING_0059", 340, 90},
                                  {"STRING_0061", 440, 190, BoardColumn::Names},
                                  {"STRING_0063", 640, 160},
                                  {"STRING_0064", 810, 90}};
constexpr BoardColumn challenges[] = {
    {"STRING_0059", 340, 110}, {"STRING_0061", 480, 210, BoardColumn::Names}, {"STRING_0065", 700, 190}};
constexpr BoardColumn officers[] = {{"STRING_0059", 340, 90},
                                    {"STRING_0057", 440, 180, BoardColumn::Names},
                                    {"STRING_0066", 630, 100},
                                    {"STRING_0067", 740, 160, BoardColumn::Names}};
constexpr BoardColumn treasures[] = {
    {"STRING_0059", 340, 110}, {"STRING_0061", 480, 210, BoardColumn::Names}, {"STRING_0068", 700, 190}};

} // namespace

// What sets one board apart from another. The columns are a view into the constant arrays above,
// so an array given here has to outlive the table.
struct BoardKind {
    RANKETYPE board;
    const char *caption, *sign;
    float signScale;
    std::span<const BoardColumn> columns;
    Texts (*texts)(const LEADERENTRY& entry, bool isOwn);
};

namespace {

// The order is that of the tabs, since open uses the tab's number as an index here. A new board
// needs a row with columns and a text function that agree.
constexpr BoardKind boards[] = {
    {_RankeAchieve, "STRING_01055-2", "achieve-button.png", 0.7f, honours, byHonour},
    {_RankeFortune, "STRING_0054", "ranke_riches.png", 0.8f, riches, byValue},
    {_RankeForce, "STRING_0055", "ranke_fleet_power.png", 0.8f, fleets, byForce},
    {_RankeChallenge, "STRING_0056", "ranke_challenge.png", 0.8f, challenges, byValue},
    {_RankeAdjutant, "STRING_0057", "ranke_adjutant.png", 0.8f, officers, byOfficer},
    {_RankeTreasure, "STRING_0058", "ranke_treasure.png", 0.8f, treasures, byValue},
};

// On the honours' board a button tells what the place brings.
class RankContentCell : public XSTableViewCell {
public:
    void show(const BoardKind& kind, const LEADERENTRY& entry, const engine::Callback& onAward) {
        constexpr float middle = rowSize.height / 2;
        // An entry without a name counts as empty: no texts are passed, which hides the labels,
        // and the button is hidden below.
        line->show(kind.columns, entry.name.empty() ? Texts() : kind.texts(entry, false), 2, listX);
        line->setPositionInPixels({0, middle});
        award->setVisible(kind.board == _RankeAchieve && !entry.name.empty());
        award->setCallback(onAward);
        // The rows share one callback, so the tag tells onViewClick which place was tapped. It
        // must be set again whenever the cell shows another entry.
        award->setTag(entry.rank);
    }

private:
    const engine::Ref<BoardLine> line = placeNode(this, engine::make<BoardLine>(), {});
    // At 869 - 330 = 539 within the cell, the button stands right below the one on the player's
    // own line.
    const engine::Ref<Button> award =
        placeButton(placeMenu(this), "achieve-award-icon.png", {awardPlace.x - listX, rowSize.height / 2}, nullptr);
};

} // namespace

LeaderBoardView::LeaderBoardView(const engine::Callback& onClose) {
    setTouchPriority(-138);
    hear({ObserverKind::RankDataArrived});
    addChild(WindowBackground::window());
    placeFrame(this, {310, 70, 604, 445}, true);
    placePicture(this, "ranke_btback.png", {615, 478});
    placePicture(this, "ranke_ranke.png", {405, 566});
    placeText(this, BWLocalizedString("STRING_0053"), {455, 566}, fonts::raisedLarge, inks::cream, Align::Left,
              400);
    own = placeNode(this, engine::make<BoardLine>(), {0, 434}, listZ);
    change = placeRichText(this, "", {610, 54}, 300, fonts::small, inks::brown, Align::Left);
    silence = placeRichText(this, "", {612, 300}, 440, fonts::normal, inks::brown, Align::Center);

    const auto menu = placeMenu(this, engine::Menu::defaultPriority, listZ);
    // The tabs get empty texts, as many as there are boards. The captions are placed on them
    // separately, so that open can recolour them.
    tabs = placeTabs(menu, "ranke_button2.png", {176, firstTab}, {0, -tabStep}, {this, &LeaderBoardView::open},
                     std::vector<std::string>(std::size(boards)));
    for (int32_t i = 0; i < int32_t(std::size(boards)); ++i) {
        constexpr float middle = 32;
        placePicture(tabs->button(i), boards[i].sign, {42, middle}, 1)->setScale(boards[i].signScale);
        captions[size_t(i)] = placeText(tabs->button(i), BWLocalizedString(boards[i].caption), {156, middle + 1},
                                        fonts::normal, inks::dark, Align::Center, 148, 1);
    }
    // Its tag and visibility are set in showContent, once the player's own place has been read.
    award = placeButton(menu, "achieve-award-icon.png", {awardPlace.x, 434}, {this, &LeaderBoardView::onViewClick});
    placeButton(menu, "close.png", {908, 586}, onClose);
    addChild(engine::make<ShareBar>(dialogPriority));
}

void LeaderBoardView::onEnter() {
    Listening::onEnter();
    // What the places bring.
    activityDesk().sendQueryAchieve();
    // Tab 0 is the honours' board, the first row of boards.
    tabs->choose(0);
}

// --- The list ---

engine::Size LeaderBoardView::cellSizeForTable(XSTableView*) { return rowSize; }
uint32_t LeaderBoardView::numberOfCellsInTableView(XSTableView*) {
    // The player's own entry has its line above the list and is left out: 101 entries make 100
    // rows. An empty board stays at 0 instead of wrapping to a huge unsigned number.
    return uint32_t(std::max(0, ranks()->GetRankeCount(kind->board) - 1));
}

engine::Ref<XSTableViewCell> LeaderBoardView::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<RankContentCell>();
    // Skips entry 0, the player's own, so row 0 shows entry 1.
    cell->show(*kind, ranks()->GetRanke(kind->board, int32_t(index) + 1), {this, &LeaderBoardView::onViewClick});
    return cell;
}

// --- A board ---

void LeaderBoardView::open(int32_t number) {
    // Comes first because the table methods, showContent and showChange read the board from kind,
    // and the list made below may ask for its rows.
    kind = &boards[number];
    for (size_t i = 0; i < captions.size(); ++i)
        captions[i]->setColor(BWForegroundColor(int32_t(i) == number ? inks::cream : inks::dark));
    if (headers) headers->removeFromParent();
    headers = placeHeaders(this, kind->columns, 478);
    // One list serves the six boards; it is made on the first call and later just reloaded.
    if (!list) {
        list = placeListWithoutFrame(this, this, {listX, 75, rowSize.width, 340}, listZ);
        list->setCellHighlight(false);
    }
    silence->setText("");
    activityDesk().SendRankeRequeset(kind->board);
    // The wait starts when nothing is held for this board yet. Entries from an earlier answer are
    // shown at once, while the new request is on its way.
    if (ranks()->GetRankeCount(kind->board) == 0) answer.begin(patience, {this, &LeaderBoardView::onSilence});
    showContent();
    list->reloadData();
}

void LeaderBoardView::eventRankDataArrived() {
    answer.end();
    // An answer may come after the wait ran out, so the notice from onSilence is taken away here.
    silence->setText("");
    showContent();
    list->refresh();
}

void LeaderBoardView::onSilence() { silence->setText(BWLocalizedString("STRING_0075")); }

void LeaderBoardView::showContent() {
    const LEADERENTRY entry = ranks()->GetRanke(kind->board, 0);
    const bool isThere = ranks()->GetRankeCount(kind->board) > 0;
    // While the board is empty no texts are passed, and the player's line stays blank.
    own->show(kind->columns, isThere ? kind->texts(entry, true) : Texts(), 9);
    // The button needs the honours' board and a place from 1 to 100; its tag then carries that
    // place to onViewClick.
    award->setVisible(isThere && kind->board == _RankeAchieve && entry.rank >= 1 && entry.rank <= lastPlace);
    award->setTag(entry.rank);
    showChange();
}

// Since he last looked. A smaller number is a better place.
void LeaderBoardView::showChange() {
    const int32_t now = ranks()->GetNowRanke(kind->board), last = ranks()->GetLastRanke(kind->board);
    // From place 12 to 9 the step is 3 and the sign points up; from 9 to 12 it is -3, shown as 3
    // with the sign for down. Without an earlier place, last is below 1 and the step counts as 0,
    // so a first place does not look like a jump.
    const int32_t step = last < 1 ? 0 : last - now;
    const char* sign = step == 0  ? "<sprite=ranke_equal.png>"
                       : step < 0 ? "<sprite=ranke_down.png>"
                                  : "<sprite=ranke-up.png>";
    change->setText(StringWithFormat(BWLocalizedString("STRING_0073"), sign, FormatNumber(std::abs(step))));
}

// Serves the player's own button and those in the rows; the tag holds the place, counted from 1 as
// Show expects.
void LeaderBoardView::onViewClick(engine::MenuItem* place) { AchieveViewLayer::Show(int32_t(place->tag())); }
