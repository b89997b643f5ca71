/*
 * Joins the logbook's tables with what the player has met and makes the pages of one part from
 * them. A table row gives the numbers, from which pageOf derives the texts and the picture; the
 * player's own record then overrides the status and perhaps the name. lookAtCollection writes back
 * to that same record.
 */
#include "ui/logbook/CollectionPages.h"

#include <algorithm>

#include "controller/ShipCommands.h"
#include "foundation/CSlkReader.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "online/Collect.h"

namespace {

constexpr uint32_t firstRow = 2;
// Stands in for the number 0 in text keys and file names.
constexpr const char* barnaby = "00000";

// The rows must follow the order of CollectionPart, which serves as the index. The last field
// picks the player's record that belongs to the part.
struct PartRow {
    const char *title, *table, *names, *descriptions, *picture;
    _CollectionMaps::Entries _CollectionMaps::*met;
} constexpr parts[] = {
    {"STRING_0057", "Record_Mate.slk", "COLLECTION_ADJUTANT_NAME_", "COLLECTION_ADJUTANT_DESC_", "adjutant-%s.png",
     &_CollectionMaps::adjutants},
    {"STRING_0058", "Record_Treasure.slk", "TREASURE_NAME_", "COLLECTION_TREASURE_DESC_", "treasure-icon-%s.png",
     &_CollectionMaps::treasures},
    {"STRING_2004", "Record_ship.slk", "SHIP_NAME_", "COLLECTION_BOAT_DESC_", "ship-%s.png",
     &_CollectionMaps::boats},
    {"COLLECTION_PORTS", "Record_city.slk", "CITY_NAME_", "COLLECTION_CITY_DESC_", "city-bg-%s-1.jpg",
     &_CollectionMaps::cities},
    {"STRING_3102", "Record_Commodity.slk", "GOODS_NAME_", "COLLECTION_GOODS_DESC_", "goods-icon-%s.png",
     &_CollectionMaps::goods},
};

const PartRow& rowOf(CollectionPart part) { return parts[size_t(part)]; }

// A reference into the player's own record, not a copy: what lookAtCollection writes through it
// stays.
_CollectionMaps::Entries& metOf(CollectionPart part) {
    return Collect::singleton()->getCollectionMaps().*rowOf(part).met;
}

// A ship's files are numbered by how she looks.
int32_t pictureNumber(CollectionPart part, int32_t icon) {
    return part == CollectionPart::Ships ? shipDesk().gameBoatWithID(uint32_t(icon)).imageID : icon;
}

// A port is known by its city but pictured by its icon; elsewhere the icon is both. An officer
// with icon 0 gets the name COLLECTION_ADJUTANT_NAME_00000 and the picture adjutant-00000.png.
_Collection pageOf(CollectionPart part, int32_t status, int32_t icon, int32_t city) {
    const PartRow& row = rowOf(part);
    _Collection page{.id = part == CollectionPart::Ports ? city : icon, .status = status};
    const std::string id = page.id ? std::to_string(page.id) : barnaby;
    page.name = BWLocalizedString(row.names + id);
    page.description = BWLocalizedString(row.descriptions + id);
    page.picture = StringWithFormat(row.picture, icon ? std::to_string(pictureNumber(part, icon)) : barnaby);
    if (const _CollectionData* met = lookUp(metOf(part), page.id)) {
        // The table's status holds only until there is a record. An empty recorded name leaves the
        // one from the texts.
        page.status = met->status;
        if (!met->name.empty()) page.name = met->name;
    }
    return page;
}

} // namespace

std::string collectionTitle(CollectionPart part) { return BWLocalizedString(rowOf(part).title); }

std::vector<_Collection> collectionPages(CollectionPart part) {
    std::vector<_Collection> pages;
    CSlkReader table;
    // Without its table a part simply has no pages.
    if (!table.ReadFromFile(BWPathWithBundlePath("slk/" + std::string(rowOf(part).table)))) return pages;
    const bool hasCities = part == CollectionPart::Ports;
    for (uint32_t row = firstRow; table.GotoNextLine(row) != 2; ++row) {
        // Set to 0 anew for every row, so no row inherits a number from the one before.
        int32_t status = 0, icon = 0, city = 0;
        // Only officers can lack a picture of their own.
        if (table.GetIntFieldByName("activation", status) && table.GetIntFieldByName("icon_id", icon) &&
            (!hasCities || table.GetIntFieldByName("city_id", city)) &&
            (icon != 0 || part == CollectionPart::Officers))
            pages.push_back(pageOf(part, status, icon, city));
    }
    // Indexed by status: 1 comes first, then 2, and 0 last. A status without a place here ranks
    // with 2, and pages of equal rank keep the table's order.
    constexpr int32_t places[] = {2, 0, 1};
    std::ranges::stable_sort(pages, {}, [&](const _Collection& page) {
        const int32_t* place = elementAt(places, page.status);
        return place ? *place : 1;
    });
    return pages;
}

// Marks both the page in hand and the record, so that the next collectionPages agrees with what is
// on show. The id is written too, in case the entry is new.
void lookAtCollection(CollectionPart part, _Collection& page) {
    page.status = _Collection::Seen;
    _CollectionData& met = metOf(part)[page.id];
    met.id = page.id;
    met.status = _Collection::Seen;
}
