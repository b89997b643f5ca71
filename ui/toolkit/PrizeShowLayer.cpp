/*
 * Explains one reward at a time on a card whose frame, icon bar and close button are built once,
 * while the reward itself stands on a separate content layer. Both updatePropShow() overloads and
 * updateShowDirectly() replace that layer through clear() and then fill it, with showThing()
 * setting the icon, title and text. Props, parts and goods are looked up by their id at the
 * command desks, mere amounts in the table of riches. Filling doesn't call show(), so that remains
 * to the caller.
 */
#include "ui/toolkit/PrizeShowLayer.h"

#include <algorithm>
#include <cstdlib>

#include "controller/AdjutantCommands.h"
#include "controller/BagCommands.h"
#include "controller/MarketCommands.h"
#include "controller/PartCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "model/Award.h"
#include "model/Property.h"
#include "ui/toolkit/AreaPiece.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/PartNumbers.h"
#include "ui/toolkit/Place.h"

using engine::Point;

namespace {

constexpr Point iconPlace{318, 430}, titlePlace{388, 430}, textPlace{265, 350};
constexpr float textWidth = 440;
constexpr int contentZ = 1, menuZ = 2;

// What is only an amount.
constexpr struct {
    // The title and words are keys for BWLocalizedString(), and the words take the formatted
    // amount. The function picks the field of the award that belongs to the type, so a new kind of
    // riches needs just another row.
    _AwardType type;
    const char *icon, *title, *words;
    int64_t (*amount)(const _Award& award);
} riches[] = {
    {_AwardTypeCoin, "coin-icon.png", "STRING_01019", "STRING_01021",
     [](const _Award& a) { return int64_t(a.coin); }},
    {_AwardTypeGold, "gold-icon.png", "STRING_01018", "STRING_01020",
     [](const _Award& a) { return int64_t(a.gold); }},
    {_AwardTypeReputation, "reputation-icon.png", "STRING_02003", "STRING_01021_1",
     [](const _Award& a) { return int64_t(a.reputation); }},
};

} // namespace

PrizeShowLayer::PrizeShowLayer() {
    setTouchPriority(dialogPriority);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    addChild(DialogBackground::dialogWithHeight(380));
    placePicture(this, "icon-bar.png", iconPlace);
    placeButton(placeMenu(this, engine::Menu::defaultPriority, menuZ), "close.png", {690, 460},
                {this, &PrizeShowLayer::onClose});
    // Makes the first content layer, so the fill methods can rely on there being one.
    clear();
}

void PrizeShowLayer::clear() {
    if (content) content->removeFromParent();
    // The layer lies at 1 and the menu at 2, so the close button stays above whatever a reward
    // brings.
    addChild(content = engine::make<engine::Layer>(), contentZ);
}

void PrizeShowLayer::showThing(const std::string& picture, const std::string& title, const std::string& text) {
    placePicture(content.get(), picture, iconPlace);
    placeText(content.get(), title, titlePlace, fonts::normal, inks::dark, Align::LowerLeft, 270);
    if (!text.empty()) placeRichText(content.get(), text, textPlace, textWidth, fonts::normal, inks::umber);
}

void PrizeShowLayer::updateShowDirectly(const engine::Ref<engine::Sprite>& picture, const std::string& title,
                                        const std::string& text) {
    clear();
    if (picture) placeNode(content.get(), picture, iconPlace);
    showThing("", title, text);
}

void PrizeShowLayer::updatePropShow(const _Award& award) {
    clear();
    // showProp() and showPart() check for an id of 0 themselves.
    if (award.type == _AwardTypeProp) return showProp(bagDesk().gamePropertyWithID(award.propID));
    if (award.type == _AwardTypePart) return showPart(partDesk().gamePartWithID(award.partID));
    if (award.type == _AwardTypeGoods) {
        const _GameGoods goods = marketDesk().gameGoodsByID(award.goodsID);
        // An id of 0 means that there are no such goods. clear() has run by then, so the card
        // stays empty and doesn't show the previous reward.
        if (goods.id == 0) return;
        return showThing(
            StringWithFormat("goods-icon-%u.png", goods.id), goods.name,
            StringWithFormat(BWLocalizedString("STRING_01021_2"), goods.name, FormatNumber(award.quantity)));
    }
    // A type that has no row here leaves the card empty, too.
    for (const auto& row : riches) {
        if (row.type != award.type) continue;
        showThing(row.icon, BWLocalizedString(row.title),
                  StringWithFormat(BWLocalizedString(row.words), FormatNumber(row.amount(award))));
    }
}

void PrizeShowLayer::updatePropShow(const _GameAward& award) {
    // Only the low 32 bits are kept, so a number has to lie between 0 and 4294967295 to arrive
    // unchanged.
    const auto number = uint32_t(int64_t{award.number});
    // The one subID stands in for each id and the one number for each amount, because the other
    // overload reads just the fields that fit the type. A prop with subID 7 gets 7 as partID and
    // goodsID as well, but only propID is looked at.
    updatePropShow(_Award{.type = award.type,
                          .propID = award.subID,
                          .partID = award.subID,
                          .goodsID = award.subID,
                          .coin = number,
                          .gold = number,
                          .reputation = number,
                          .quantity = number});
}

void PrizeShowLayer::showProp(const _GameProp& prop) {
    if (prop.id == 0) return;
    // A paper's description comes from the ship desk instead of the prop, and is set in small
    // letters; showThing() would use the normal font, so it gets no text here.
    if (prop.kind == _PropertyPaper) {
        showThing(prop.icon, prop.name);
        placeRichText(content.get(), shipDesk().getDescriptionOfPaper(prop.id), textPlace, textWidth, fonts::small,
                      inks::umber);
        return;
    }
    // What follows is for treasure maps alone: the explore value they require and the piece of the
    // area they lead to.
    if (prop.kind != _PropertyTreasureMap) return showThing(prop.icon, prop.name, prop.description);
    showThing(prop.icon, prop.name);
    placeText(content.get(), BWLocalizedString("STRING_5002"), {388, 390}, fonts::small, inks::dark,
              Align::LowerLeft, 180);
    // An equal value is enough: with 60 required, an adjutant with 60 makes the number green, one
    // with 59 crimson.
    const bool canFind = adjutantDesk().gameAdjutantInFleet().explore >= prop.requiredExplore;
    placeText(content.get(), std::to_string(prop.requiredExplore), {560, 390}, fonts::small, inks::dark,
              Align::LowerLeft)
        ->setColor(canFind ? signals::green : signals::crimson);
    placeAreaPiece(content.get(), prop.mapID, prop.search, {370, 230});
}

void PrizeShowLayer::showPart(const _GamePart& part) {
    if (part.id == 0) return;
    showThing(StringWithFormat("component-icon-%u.png", part.id), part.name);
    const auto line = [this](const std::string& text, float y, int32_t color) {
        placeText(content.get(), text, {305, y}, fonts::normal, color, Align::LowerLeft, 380);
    };
    line(StringWithFormat("%s %d/%d", BWLocalizedString("STRING_2019"), part.curDurable, part.maxDurable), 320,
         inks::umber);
    constexpr size_t lines = 3;
    const std::vector<PartNumber> adds = partNumbers(part.append);
    // At most three lines fit in here, at y 276, 240 and 204; further numbers of the part are
    // dropped.
    for (size_t i = 0; i < std::min(lines, adds.size()); ++i) {
        const auto& [name, value, which] = adds[i];
        // The sign is printed on its own, so the size must be absolute. A value of 12 with a
        // growth of 5 reads "+(12~17)", and one of -12 reads "-(12~17)". Without growth it is
        // "+12", and the last argument goes unused.
        const int64_t size = std::abs(value), luck = partNumber(part.growth, which);
        line(StringWithFormat(luck ? "%s %s(%d~%d)" : "%s %s%d", name, value > 0 ? "+" : "-", size, size + luck),
             276 - 36 * float(i), partColor(value));
    }
}
