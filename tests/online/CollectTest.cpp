/*
 * Fills three of the five pages of a Collect, writes them to JSON and reads them into another one
 * that already holds an entry.
 */
#include "online/Collect.h"

#include <gtest/gtest.h>

#include "foundation/JsonObject.h"
#include "foundation/JsonText.h"

TEST(Collect, KeepsItsPagesInTheRecord) {
    Collect book;
    _CollectionMaps& pages = book.getCollectionMaps();
    pages.adjutants[0] = {0, 2, "nobody"};
    pages.adjutants[7] = {7, 1, "Anne"};
    pages.goods[2001] = {2001, 1};
    pages.boats[111001] = {111001, 2};
    JsonText record = JsonText::written("{}");
    book.saveCollectDataToJs(record);
    // Empty pages are still written, as empty lists. The name of entry 0 is left out, while Anne's
    // is kept.
    EXPECT_EQ(
        record.text(),
        R"({"collectionAdjutant":[{"id":0,"collectStatus":2},{"id":7,"collectStatus":1,"name":"Anne"}],)"
        R"("collectionGoods":[{"id":2001,"collectStatus":1}],"collectionBoat":[{"id":111001,"collectStatus":2}],)"
        R"("collectionCity":[],"collectionTreasure":[]})");

    JsonObject saved;
    saved.parseJson(record.text());
    Collect other;
    // The record says 1 for these goods and this book already says 2. Loading adds what is missing
    // and must not lower the status.
    other.getCollectionMaps().goods[2001] = {2001, 2};
    other.loadCollectDataFromJsDict(saved.parsedDict);
    EXPECT_EQ(other.getCollectionMaps().adjutants.at(7).name, "Anne");
    EXPECT_EQ(other.getCollectionMaps().boats.at(111001).status, 2);
    EXPECT_EQ(other.getCollectionMaps().goods.at(2001).status, 2) << "what he knows already stays";
}
