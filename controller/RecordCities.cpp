/*
 * Turns the cities into their section of the record and back. On the way out, marketText packs a
 * city's goods into entries of 6 bytes, which BWDataToString turns into text; on the way in,
 * readGoods decodes that text and tells the layouts apart by length alone. A layout of a new size
 * must therefore be added to the known lengths, and no two layouts may share one. Cities and goods
 * that the game doesn't find are passed over.
 */
#include <algorithm>
#include <span>

#include "controller/RecordParts.h"
#include "foundation/TextTools.h"
#include "model/CCityManager.h"

using engine::Value;

namespace {

// A market is a table of bytes, written in letters. Each product has a word and a half, the greatest byte first:
// its id, what the player has bought this month, its marks, and how far its turn volume lies from 0.
constexpr size_t entrySize = 6, entries = 151;
// What earlier games wrote: fewer entries, and before them greater ones, with prices.
constexpr size_t earlierEntries[] = {99, 123, entries};
constexpr size_t firstEntrySize = 32, firstEntries = 99;

// The word from its lowest bit: 12 bits of id, 10 of the amount bought, hence at most 1023, then
// the marks. Product 5, of which he bought 3, shown and with a turn volume of -200, gives
// 0x01403005 and then 0x00C8.
constexpr uint32_t idBits = 12, mostBought = 1023;
constexpr uint32_t shown = 1 << 22, hot = 1 << 23, negative = 1 << 24;
constexpr int32_t boughtPlace = 12;
constexpr int64_t mostTurned = 65535;

// The cast to uint8_t keeps a byte above 127 from spreading its sign over the higher bits. `at`
// must not lie beyond the end, or substr throws; the check of the length in readGoods sees to
// that.
uint32_t numberAt(std::string_view bytes, size_t at, size_t size = 4) {
    uint32_t number = 0;
    for (const char byte : bytes.substr(at, size)) number = number << 8 | uint8_t(byte);
    return number;
}

void append(std::string& bytes, uint32_t number, size_t size) {
    while (size-- > 0) bytes += char(number >> 8 * size);
}

std::string marketText(City& city) {
    std::string bytes;
    for (const Goods& goods : std::span(city.getGoods()).first(std::min(entries, city.getGoods().size()))) {
        const int64_t turned = goods.getTurnVolume();
        const uint32_t bought = uint32_t(std::min<int64_t>(mostBought, goods.getBuyAmount()));
        append(bytes,
               (goods.getID() & ((1u << idBits) - 1)) | bought << boughtPlace | (goods.isShown() ? shown : 0) |
                   (goods.isHot() ? hot : 0) | (turned < 0 ? negative : 0),
               4);
        append(bytes, uint32_t(std::min(mostTurned, std::abs(turned))), 2);
    }
    // Pads with zero bytes to 906, however few goods the city has, because readGoods knows a
    // market by its length.
    bytes.resize(entries * entrySize);
    return BWDataToString(bytes);
}

void readMarket(City& city, std::string_view bytes) {
    for (size_t at = 0; at < bytes.size(); at += entrySize) {
        const uint32_t word = numberAt(bytes, at);
        Goods* goods = city.GetGoodsInCityWithID(word & ((1u << idBits) - 1));
        if (!goods) continue;
        const int32_t turned = int32_t(numberAt(bytes, at + 4, 2));
        // As much as the city has by now. What is in fashion follows.
        goods->refreshDeliquty(&city);
        goods->setBuyAmount(word >> boughtPlace & mostBought);
        goods->setTurnVolume(word & negative ? -turned : turned);
        goods->setShown(word & shown);
    }
}

// Of the 32 bytes of an entry the first 16 are read: id, price with the shown mark in bit 20,
// bought, deliquty and turn volume.
void readFirstMarket(City& city, std::string_view bytes) {
    constexpr uint32_t priceMask = (1 << 20) - 1, shownThen = 1 << 20;
    for (size_t at = 0; at < bytes.size(); at += firstEntrySize) {
        Goods* goods = city.GetGoodsInCityWithID(numberAt(bytes, at));
        if (!goods) continue;
        const uint32_t price = numberAt(bytes, at + 4);
        goods->setPrice(price & priceMask);
        goods->setShown(price & shownThen);
        // Through int16_t, so that 0xFFFF comes back as -1 and not as 65535.
        goods->setBuyAmount(int16_t(numberAt(bytes, at + 8, 2)));
        goods->setDeliquty(int16_t(numberAt(bytes, at + 10, 2)));
        goods->setTurnVolume(int32_t(numberAt(bytes, at + 12)));
    }
}

void readGoods(City& city, const std::string& text) {
    const std::string bytes = BWStringToData(text);
    // The first layout has 3168 bytes, the later ones 594, 738 or 906. Any other length leaves the
    // market as it is.
    if (bytes.size() == firstEntries * firstEntrySize) return readFirstMarket(city, bytes);
    const bool isKnown =
        std::ranges::any_of(earlierEntries, [&](size_t number) { return bytes.size() == number * entrySize; });
    if (isKnown) readMarket(city, bytes);
}

} // namespace

JsonText writeCities() {
    std::vector<JsonText> list;
    for (const auto& [id, city] : CCityManager::singleton()->getCities()) {
        std::vector<JsonText> fashions;
        for (const int32_t slot : {0, 1}) {
            const City::HotGoods fashion = city->getHotGoodsAtIndex(slot);
            fashions.push_back(
                {{"Goods", fashion.goods ? fashion.goods->getID() : 0}, {"RestDays", int64_t(fashion.restDays)}});
        }
        list.push_back({
            {"ID", id},
            {"Grade", city->getGrade()},
            {"Boom", city->getBoom()},
            {"OldBoom", city->getOldBoom()},
            {"TotalInvestment", std::to_string(city->getTotalInvestment())},
            {"VieBuy", int32_t(city->getVieBuy())},
            {"ShowCity", int32_t(city->getShowCity())},
            {"GoodsData", marketText(*city)},
            {"HotGoods", fashions},
        });
    }
    return list;
}

void readCities(const Value& saved) {
    for (const Value& entry : saved.list()) {
        City* city = CCityManager::singleton()->GetCity(entry["ID"].toUnsigned());
        if (!city) continue;
        city->setGrade(entry["Grade"].toInt());
        city->setBoom(entry["Boom"].toInt());
        // An entry without this key gives just grade and boom; the market and the fashions stay as
        // they are.
        if (!entry.has("TotalInvestment")) continue;
        city->setTotalInvestment(entry["TotalInvestment"].toInt64());
        city->setVieBuy(entry["VieBuy"].toBool());
        city->setShowCity(entry["ShowCity"].toBool());
        readGoods(*city, entry["GoodsData"].text());
        for (const Value& fashion : entry["HotGoods"].list())
            city->addHotGoods(fashion["Goods"].toUnsigned(), fashion["RestDays"].toInt());
    }
}
