/*
 * Answers the game's questions about what can be bought, bartered, won or enjoyed, by turning rows
 * of the server's tables into JSON. Each handler reads visitor.tables afresh at every call and
 * keeps nothing between calls, so edited tables show in the next answer. None of them touches the
 * database or takes payment. The messages at the end bind each handler to its pair of numbers, and
 * shopSubject hands them to the rest of the server.
 */
#include "platform/server/Mail.h"
#include "platform/server/Subjects.h"

// What the tables offer: shops, boxes, boosts for battles, the awards of the challenges. The game pays and draws by
// itself, and the record that it uploads tells what came of it.

using engine::Value;

namespace {

// From here on the bag keeps equal things in one place.
constexpr int32_t firstMaterial = 5001, firstBox = 6001;

// --- Shops ---

JsonText goodsText(const Value& offer) {
    // The numbers that goods_type and payment carry on the wire. Cargo is told by its type, before
    // the id is looked at; among the rest, 5001 and above is material, so 5003 gives 10 and 120
    // gives 1.
    constexpr int32_t prop = 1, cargo = 6, material = 10, paidWithReputation = 2;
    // An offer sells one kind of thing: only the first entry of Goods counts.
    const Value& goods = offer["Goods"][0];
    const std::string& id = goods["id"].text();
    const bool isCargo = goods["type"].text() == "goods";
    const int32_t shelf = offer["shelf"].toInt();
    return {{"goods_id", goods["id"].toInt()},
            {"goods_type", isCargo                                ? cargo
                           : goods["id"].toInt() >= firstMaterial ? material
                                                                  : prop},
            {"payment", int(shelf == paidWithReputation)},
            {"price", offer["price"].toInt()},
            {"count", goods["number"].toInt()},
            {"goods_name", (isCargo ? "GOODS_NAME_" : "PROPERTY_NAME_") + id},
            // What the game has no text for stands in the table.
            {"description", isCargo ? offer["Words"].text() : "PROPERTY_DESC_" + id},
            {"shelf", shelf}};
}

JsonText listGoods(Visitor& visitor, const Message&) {
    std::vector<JsonText> goods;
    for (const Value& offer : visitor.tables["Shop"].list()) goods.push_back(goodsText(offer));
    return {{"count", goods.size()}, {"goodslist", goods}};
}

JsonText listSale(Visitor& visitor, const Message&) {
    std::vector<JsonText> list;
    for (const Value& offer : visitor.tables["Sale"].list()) {
        // As in the shop, only the first entry is sold. Its id goes out twice, as the icon and as
        // the thing itself.
        const Value& item = offer["Item"][0];
        JsonText text = rowText(offer, "name$ hot sale original_gold gold");
        text.add("icon_id", item["id"].toInt());
        text.add("item_type", item["type"].text());
        text.add("item_id", item["id"].toInt());
        text.add("item_num", item["number"].toInt());
        list.push_back(text);
    }
    return {{"result", 0}, {"list", list}};
}

JsonText listBarters(Visitor& visitor, const Message&) {
    std::vector<JsonText> list;
    for (const Value& offer : visitor.tables["Barter"].list()) {
        // What the captain gets is a single item, the first; what he gives is the whole list in
        // "For".
        list.push_back(rowText(offer, "required_version$"));
        list.back().add("item", JsonText::picked(offer["Item"][0], awardMembers));
        list.back().add("changes", JsonText::pickedFromAll(offer["For"], awardMembers));
    }
    return {{"result", 0}, {"list", list}};
}

JsonText listBuffs(Visitor& visitor, const Message&) {
    return {{"buffskills", rowTexts(visitor.tables["Buff"], "payment price effect_type effect_val addtion_type"
                                                            " attack~ defense~ speed~ range~ title$ desc$")}};
}

// --- Boxes ---

JsonText boxAward(const Value& award, const std::string& type) {
    return {{"itemtype", type}, {"itemid", award["id"].toInt()}, {"itemnum", award["number"].toInt()}};
}

// In tenths of a percent, which add up to 1000 for each place and level whatever shares the table gives.
int32_t chanceOf(const Value& award, const Value& awards, const std::string& level) {
    // Rounds the running totals and not the single shares, so that the rounding errors can't pile
    // up. Three shares of 1 give 333, 666 - 333 = 333 and 1000 - 666 = 334, where rounding each
    // alone would lose one. The order of the rows decides who gets the odd tenth.
    int64_t before = 0, all = 0;
    for (const Value& other : awards.list()) {
        if (other["rewardtype"] != award["rewardtype"]) continue;
        // Compares addresses, since two rows may hold equal values. The award must therefore be an
        // element of this very list and not a copy, or before would stay 0.
        if (&other == &award) before = all;
        all += other[level].toInt();
    }
    const int64_t until = before + award[level].toInt();
    // When nobody at this place has a share on this level, all is 0 and must not divide.
    return all > 0 ? int32_t(until * 1000 / all - before * 1000 / all) : 0;
}

JsonText tellTreasureBox(Visitor& visitor, const Message&) {
    const Value &levels = visitor.tables["TreasureBoxLevel"], &awards = visitor.tables["TreasureBox"];
    std::vector<JsonText> results;
    for (const Value& row : awards.list()) {
        const Value& award = row["Award"][0];
        // From 6001 on the thing won is itself a box, and goes out under a type of its own
        // whatever the table says.
        JsonText result = boxAward(award, award["id"].toInt() >= firstBox ? "mohe" : award["type"].text());
        std::vector<JsonText> chances;
        // One chance for each level, in the order of the level table. openlimit below comes from
        // the same list, so equal positions in both mean the same level. A level with ID 2 takes
        // its shares from the column Share2.
        for (const Value& level : levels.list())
            chances.push_back({{"probability", chanceOf(row, awards, "Share" + level["ID"].text())}});
        result.add("rewardtype", row["rewardtype"].toInt());
        result.add("probabilitylist", chances);
        results.push_back(result);
    }
    return {{"list", {{"openlimit", JsonText::pickedFromAll(levels, "upperlimit")}, {"openresult", results}}}};
}

JsonText tellAwardBoxes(Visitor& visitor, const Message&) {
    constexpr int32_t boxes = 4;
    std::vector<JsonText> list;
    // The answer holds four lists, for the boxes 6001 to 6004 in this order. They carry no id, so
    // a box without rows must still add its empty list, or the later ones would move up.
    for (int32_t box = firstBox; box < firstBox + boxes; ++box) {
        std::vector<JsonText> awards;
        for (const Value& row : visitor.tables["AwardBox"].list()) {
            if (row["Box"].toInt() != box) continue;
            awards.push_back(boxAward(row["Award"][0], row["Award"][0]["type"].text()));
            awards.back().add("probability", row["probability"].toInt());
        }
        list.push_back(awards);
    }
    return {{"list", list}};
}

// The game waits for this answer, or it takes the opening back.
JsonText hearOpening(Visitor&, const Message&) { return JsonText::written("{}"); }

// --- Challenges ---

// The game draws from fourteen. It asks for the level by the number that players know.
JsonText tellChallengeAwards(Visitor& visitor, const Message& message) {
    const int32_t level = message["challengeID"].toInt();
    // The weight's member is named after the level asked for: level 12 is answered with
    // "challenge_12".
    const std::string weight = "challenge_" + std::to_string(level);
    std::vector<JsonText> awards;
    for (const Value& row : visitor.tables["ChallengeAward"].list()) {
        const Value& award = row["Award"][0];
        // Both ends belong to the range: a row from 3 to 5 is given on 5 and not on 6. Rows out of
        // range stay in the list with weight 0, so its length is the same for every level.
        const bool isGiven = row["LevelFrom"].toInt() <= level && level <= row["LevelTo"].toInt();
        awards.push_back({{"type", award["type"].text()},
                          {"count", award["number"].toInt()},
                          {"award_id", award["id"].toInt()},
                          {weight, isGiven ? row["weight"].toInt() : 0}});
    }
    return {{"challenge_ID", level}, {"awardlist", awards}};
}

// --- VIP levels ---

// A list of levels for each thing.
JsonText tellVip(Visitor& visitor, const Message&) {
    JsonText data{{"result", 0}, {"isOpen", 1}};
    // Each name serves both as the column in the table and as the member that is sent, so its
    // spelling must stay as it is in both.
    for (const char* perk : {"Store", "refreshAdjuDiscount", "tradeSacle", "makeShipDiscount", "RemakeAdjutant",
                             "battleAddExp", "ShipLock", "getMoney", "vipGoldNeed"}) {
        // Begins as an object, for the levels are keyed by their IDs: values of 5 and 10 on levels
        // 1 and 2 become {"1": 5, "2": 10}.
        JsonText levels = JsonText::written("{}");
        for (const Value& level : visitor.tables["Vip"].list()) levels.add(level["ID"].text(), level[perk].toInt());
        data.add(perk, levels);
    }
    return {{"vipdata", data}};
}

// A new handler needs its row here, as shopSubject is made from this list alone.
constexpr MessageRow messages[] = {
    {6, 2, tellChallengeAwards}, {14, 1, tellTreasureBox}, {14, 2, hearOpening, "RoleID"},
    {14, 3, tellAwardBoxes},     {16, 7, listBarters},     {18, 1, listGoods},
    {18, 2, listSale},           {20, 1, listBuffs},       {25, 1, tellVip},
};

} // namespace

constinit const Subject shopSubject{messages};
