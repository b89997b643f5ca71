/*
 * Shows what an award box may hold: up to two ranges of amounts side by side, and below them the
 * papers with their numbers. The constructor places what is known at once; the contents wait for
 * the box data, and are drawn in onEnter() if it is already loaded, otherwise when
 * eventGetMohoDataFinish() comes. Either button hides the card and then calls the callback that
 * was given for it.
 */
#include "ui/shop/MohoDetailLayer.h"

#include <array>

#include "controller/BagCommands.h"
#include "controller/BoxCommands.h"
#include "controller/GameListener.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "platform/engine/PictureReader.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr float height = 516;

// A box brings the first of each pair that it holds.
using Scope = std::string (BoxCommands::*)(int32_t) const;
using Most = int64_t (BoxCommands::*)(int32_t) const;
// most tells whether the box brings this at all, text gives the range to show. Both are member
// functions of BoxCommands, called with the box's id.
struct Range {
    const char* picture;
    Most most;
    Scope text;
};
constexpr std::array<std::array<Range, 2>, 2> ranges{{
    {{{"reputation-icon.png", &BoxCommands::getMaxRepuByMohoId, &BoxCommands::getRepuScopeByMohoId},
      {"coin-icon.png", &BoxCommands::getMaxMoneyByMohoId, &BoxCommands::getMoneyScopeByMohoId}}},
    {{{"property-icon-5101.png", &BoxCommands::getMaxXunzhangByMohoId, &BoxCommands::getXunzhangScopeByMohoId},
      {"property-icon-5004.png", &BoxCommands::getMaxMojByMohoId, &BoxCommands::getMojScopeByMohoId}}},
}};

} // namespace

MohoDetailLayer::MohoDetailLayer(int32_t box, const engine::Callback& onOpen, const engine::Callback& onSell)
    : Popup(height), box(box), openIt(onOpen), sellIt(onSell) {
    hear({ObserverKind::Moho});
    placePicture(this, "icon-bar.png", {310, 470});
    placePicture(this, StringWithFormat("property-icon-%d.png", box), {310, 470});
    placeText(this, bagDesk().gamePropertyWithID(uint32_t(box)).name, {378, 490}, fonts::normal, inks::dark,
              Align::Left, 290);
    placeText(this, BWLocalizedString("STRING_02004-3"), {378, 450}, fonts::small, inks::dark, Align::Left, 290);
    if (onOpen) {
        // He will want to see the wheel next.
        engine::PictureReader::begin({"gui-moho.png", "gui-moho-lunpan.png"});
        placeButton(menu, "common-button-bg-2.png", {372, 116}, {this, &MohoDetailLayer::onOpenClick},
                    BWLocalizedString("STRING_02004-1"));
    }
    if (onSell)
        placeButton(menu, "common-button-bg-2.png", {588, 116}, {this, &MohoDetailLayer::onSellClicked},
                    BWLocalizedString("STRING_5011"));
}

void MohoDetailLayer::onEnter() {
    Popup::onEnter();
    if (boxDesk().getIsDownloadMohoData()) placeContents();
    else contents.order([] { boxDesk().requestMohoData(); });
}

void MohoDetailLayer::eventGetMohoDataFinish() {
    if (contents.arrive()) placeContents();
}

void MohoDetailLayer::placeContents() {
    for (size_t i = 0; i < ranges.size(); ++i) {
        for (const Range& range : ranges[i]) {
            const int64_t most = (boxDesk().*range.most)(box);
            // Nothing of this kind, so the second of the pair is tried. The break below ends the
            // column at the first that is there: a column shows one range or none.
            if (most < 1) continue;
            const std::string number = std::to_string(most), text = (boxDesk().*range.text)(box);
            // A range of one value is shortened: with most 5, "5~5" becomes "5", while "1~5"
            // stays. The columns stand at x 290 and 530.
            placeRange(range.picture, text == number + "~" + number ? number : text, 290 + 240 * float(i));
            break;
        }
    }
    placePapers();
}

void MohoDetailLayer::placeRange(std::string_view picture, const std::string& range, float x) {
    const auto icon = placePicture(this, picture, {x, 385});
    icon->setScale(46 / icon->contentSizeInPixels().height);
    placeText(this, range, {x + 34, 385}, fonts::small, inks::brown, Align::Left, 170);
}

// Two at the most, each in three lines.
void MohoDetailLayer::placePapers() {
    float y = 346;
    for (const uint32_t paper : boxDesk().getPapersByMohoId(box)) {
        const std::string name = bagDesk().gamePropertyWithID(paper).name;
        // Skipped before y moves, so a paper without a name leaves no gap.
        if (name.empty()) continue;
        std::string numbers = shipDesk().getDescriptionOfPaper(paper);
        // Joins the lines into running text: a and b on two lines become "a. b". The replacement
        // holds no line break, so the search gets further each time and ends.
        for (size_t end = 0; (end = numbers.find('\n', end)) != numbers.npos;) numbers.replace(end, 1, ". ");
        placeText(this, name, {270, y - 12}, fonts::small, inks::darkGreen, Align::Left, 430);
        placeRichText(this, numbers, {270, y - 24}, 430, fonts::small, inks::umber);
        y -= 88;
    }
}

// The argument refers to openIt or sellIt, a member of this card. Hiding leads to onHidden(),
// which removes the card and may free it, so the callback is copied first and only the copy is
// used afterwards.
void MohoDetailLayer::leaveWith(const engine::Callback& what) {
    // The card goes first: what it opens lies on the same screen.
    const engine::Callback next = what;
    hideWithStyle(_HideStyleNone);
    next(nullptr);
}
