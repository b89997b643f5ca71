#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The parts of the collection book.
enum class CollectionPart : int32_t { Officers, Treasures, Ships, Ports, Goods, count };

// A page. What he hasn't met yet is locked.
struct _Collection {
    enum Status : int32_t { Locked, New, Seen };

    // Of the thing itself; 0 for old Barnaby.
    int32_t id = 0;
    int32_t status = Locked;
    std::string name, description, picture;
};

// All pages of a part, in the order in which the book shows them: what is new, what he has looked at, and the rest.
std::vector<_Collection> collectionPages(CollectionPart part);
// He has looked at this one.
void lookAtCollection(CollectionPart part, _Collection& page);
// What the part is called.
std::string collectionTitle(CollectionPart part);
