/*
 * Feeds the two tables on a port's card: the goods of its market and the goods in fashion. Each
 * list is told the city first; the table then asks it for sizes, a count and cells. A cell builds
 * its empty parts when it is made and gets its contents from updateGoods. The market list asks the
 * market desk anew for each row, while the fashion list keeps a copy taken in setCityId.
 */
#include "ui/sea/PortGoods.h"

#include <algorithm>

#include "controller/CityCommands.h"
#include "controller/MarketCommands.h"
#include "foundation/Global.h"
#include "model/City.h"
#include "ui/toolkit/ItemSlot.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr float slotRoom = 110;

std::string iconOf(uint32_t goodsID) { return StringWithFormat("goods-icon-%u.png", goodsID); }
std::string nameOf(uint32_t goodsID) { return BWLocalizedString(StringWithFormat("GOODS_NAME_%u", goodsID)); }

class ProducesCell : public XSTableViewCell {
public:
    void updateGoods(const _GameMarketGoods& goods) {
        slot->setIcon(iconOf(goods.id));
        name->setText(nameOf(goods.id));
        kind->setText(BWLocalizedString(StringWithFormat("GOODS_TYPE_%d", goods.type)));
        // The percent sign is handed over as an argument of its own, so the translated text has to
        // hold a place for it after the number.
        price->setText(BWLocalizedString("STRING_4007") + " " +
                       StringWithFormat(BWLocalizedString("STRING_4030"), goods.pricePercent, "%"));
    }

private:
    // The text begins at 110 + 8 = 118, which leaves 272 - 118 - 4 = 150 for its width.
    static constexpr float textX = slotRoom + 8, textRoom = MarketGoodsList::rowSize.width - textX - 4;
    const engine::Ref<ItemSlot> slot = placeNode(this, engine::make<ItemSlot>(), {slotRoom / 2, 58});
    const engine::Ref<engine::Label> name =
        placeText(this, "", {textX, 84}, fonts::normal, inks::dark, Align::Left, textRoom);
    const engine::Ref<engine::Label> kind =
        placeText(this, "", {textX, 57}, fonts::small, inks::leather, Align::Left, textRoom);
    const engine::Ref<engine::Label> price =
        placeText(this, "", {textX, 31}, fonts::small, inks::bronze, Align::Left, textRoom);
};

// Writes a heading and then one line for each port that sells the goods. It walks through the
// cities of seas 1 to 9 whenever a cell is filled, so it is no cheap call.
std::string GetSaleCityString(uint32_t goodsID) {
    constexpr uint32_t seas = 9;
    std::string text = BWLocalizedString("STRING_0052") + ":\n";
    for (uint32_t sea = 1; sea <= seas; ++sea) {
        for (int32_t i = 0; i < cityDesk().numOfCitiesInMap(sea); ++i) {
            const _GameCity city = cityDesk().gameCityInMapAtIndex(sea, i);
            // Mine ports have no market.
            if (city.type != minePort && marketDesk().isSaleGoods(city.id, goodsID)) text += city.name + "\n";
        }
    }
    return text;
}

// All parts hang on a board whose origin is the top edge of the cell, hence the negative heights.
// The board must stay the first member: members are made in the order of their declaration, and
// the others are placed on it.
class HotProduceCell : public XSTableViewCell {
public:
    // From the top down, as far as the cell is high.
    void updateGoods(const _GameCity::HotGoods& goods, float height) {
        slot->setIcon(iconOf(goods.id));
        slot->setLine(nameOf(goods.id), inks::dark);
        days->setText(StringWithFormat("%u", goods.restDays));
        cities->setText(GetSaleCityString(goods.id));
        // In a cell 262 high the board's origin lies at 262, so the slot's middle comes to 262 -
        // 55 = 207.
        board->setPositionInPixels({0, height});
    }

private:
    static constexpr float middle = HotGoodsList::width / 2;
    const engine::Ref<engine::Node> board = placeNode(this, engine::make<engine::Node>(), {});
    const engine::Ref<ItemSlot> slot = placeNode(board.get(), engine::make<ItemSlot>(), {middle, -slotRoom / 2});
    const engine::Ref<engine::Label> caption = placeText(board.get(), BWLocalizedString("STRING_4031"), {6, -160},
                                                         fonts::small, inks::leather, Align::Left, 88);
    const engine::Ref<engine::Sprite> flame = placePicture(board.get(), "map-goods-hotday.png", {118, -160});
    const engine::Ref<engine::Label> days =
        placeText(board.get(), "", {118, -164}, fonts::raisedSmall, inks::cream);
    const engine::Ref<RichLabel> cities =
        placeRichText(board.get(), "", {2, -184}, HotGoodsList::width, fonts::small, inks::brown);
};

} // namespace

// --- What is sold ---

uint32_t MarketGoodsList::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(marketDesk().numOfMarketGoodsInCity(city));
}

engine::Ref<XSTableViewCell> MarketGoodsList::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<ProducesCell>();
    cell->updateGoods(marketDesk().gameMarketGoodsAtIndexInCity(int32_t(index), city));
    return cell;
}

// --- What is in fashion ---

void HotGoodsList::setCityId(uint32_t id) {
    goods.clear();
    sellers = 0;
    for (const auto& hot : cityDesk().gameCityByID(id).hotGoods) {
        // Empty entries are dropped, so a row's index counts only the goods kept here, not the
        // places in the city's own list.
        if (hot.id == 0) continue;
        goods.push_back(hot);
        // The cells share one height, so the goods with the most sellers decide it.
        sellers = std::max(sellers, cityDesk().goodsProductCityNum(hot.id));
    }
}

engine::Size HotGoodsList::cellSizeForTable(XSTableView*) {
    constexpr float least = 262, line = 22;
    // The least height has room for two sellers; each further one adds a line. With five it is 262
    // + 3 * 22 = 328.
    return {width, least + line * float(std::max(0, sellers - 2))};
}

engine::Ref<XSTableViewCell> HotGoodsList::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<HotProduceCell>();
    // The height must be the one the table was told, or the board would not start at the cell's
    // top.
    cell->updateGoods(goods[index], cellSizeForTable(table).height);
    return cell;
}
