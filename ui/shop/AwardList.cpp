/*
 * Puts awards into a fixed sequence and lays them out in a popup, with a description below each
 * prop. addLine() and addText() share y, the height of the next line, and each lowers it by the
 * room it took, so lines must be added from top to bottom. A touch on an award box replaces the
 * list with the card of that box.
 */
#include "ui/shop/AwardList.h"

#include <algorithm>

#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/BoxCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "model/Property.h"
#include "ui/shop/MohoDetailLayer.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr float height = 450, top = 426, step = 46, rightEdge = 700;
constexpr float iconX = 288, textX = 326;

// In this sequence. Of money and fame the first one counts.
constexpr struct {
    _AwardType type;
    bool several;
} sequence[] = {{_AwardTypeCoin, false},
                {_AwardTypeGold, false},
                {_AwardTypeReputation, false},
                {_AwardTypeGoods, true},
                {_AwardTypeProp, true}};

} // namespace

// The outer loop runs over the kinds, so awards of one kind keep their given order and kinds
// outside the table are dropped. A prop, 100 coins, 50 coins and goods become 100 coins, goods,
// prop.
std::vector<_GameAward> awardsInOrder(const std::vector<_GameAward>& awards) {
    std::vector<_GameAward> ordered;
    for (const auto& kind : sequence) {
        for (const _GameAward& award : awards) {
            if (award.type != kind.type) continue;
            ordered.push_back(award);
            if (!kind.several) break;
        }
    }
    return ordered;
}

AwardList::AwardList(const std::string& title, std::string_view picture, float scale,
                     const std::vector<_GameAward>& awards)
    : Popup(height), y(top) {
    placePicture(this, picture, {iconX, 490})->setScale(scale);
    placeText(this, title, {480, 492}, fonts::normal, inks::brown, Align::Center, 300);
    for (const _GameAward& award : awardsInOrder(awards)) addLine(award);
}

void AwardList::addLine(const _GameAward& award) {
    const bool isThing = award.type == _AwardTypeGoods || award.type == _AwardTypeProp;
    const bool isBox = award.type == _AwardTypeProp && boxDesk().isPorpTypeOfMoho(int32_t(award.subID));
    const std::string picture = awardPicture(award);
    if (isBox) {
        const auto box = placeButton(menu, picture, {iconX, y}, {this, &AwardList::onBoxClick});
        box->setScale(0.6f);
        // The tag carries the ID to onBoxClick(), which receives nothing but the button.
        box->setTag(award.subID);
    } else {
        placePicture(this, picture, {iconX, y})->setScale(isThing ? 0.5f : 1);
    }
    placeText(this,
              isThing ? StringWithFormat("%s*%d", awardDesk().nameWithAward(award.type, award.subID), award.number)
                      : FormatNumber(award.number),
              {textX, y}, fonts::normal, inks::brown, Align::Left, rightEdge - textX);
    // Must come before the description, because addText() places its text relative to the new y.
    y -= step;
    if (isBox) return addText(BWLocalizedString("CLICK_MOHO"), textX);
    if (award.type != _AwardTypeProp) return;
    const _GameProp prop = bagDesk().gamePropertyWithID(award.subID);
    // The text for a paper comes from the ship desk, any other prop brings its own.
    addText(prop.kind == _PropertyPaper ? shipDesk().getDescriptionOfPaper(prop.id) : prop.description, textX);
}

void AwardList::addText(const std::string& text, float x) {
    const auto label = placeRichText(this, text, {x, y + step / 2}, rightEdge - x, fonts::small, inks::brown);
    // A text takes at least half a step, 23, less 4 to keep the lines close: a label 60 high
    // lowers y by 56, one 15 high by 19.
    y -= std::max(label->contentSizeInPixels().height, step / 2) - 4;
}

void AwardList::onBoxClick(Button* box) {
    const auto card = engine::make<MohoDetailLayer>(int32_t(box->tag()));
    // The card goes to the parent and not into the list, which removes itself once hidden and
    // would take the card along.
    parent()->addChild(card, z());
    card->show();
    hideWithStyle(_HideStyleNone);
}
