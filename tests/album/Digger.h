#pragma once

#include <vector>

#include "model/Excavation.h"

class Album;

// Walks the digger over a beach by taps, as somebody who sees where he wants to go.
class Digger {
public:
    explicit Digger(Album& album) : album(album) {}

    // False when there is no way to a field of that kind. On his way he rather opens a box than steps into a trap, and
    // rather does that than blast a rock.
    bool walkTo(Excavation::TileKind kind);
    void tapAgain() { tap(here); }

private:
    struct Field {
        int32_t column = 0, row = 0;
        bool operator==(const Field&) const = default;
    };
    void tap(Field field);
    bool walkTo(Excavation::TileKind kind, Excavation::TileKind worst);
    bool follow(const std::vector<Field>& way);

    Album& album;
    Field here;
};
