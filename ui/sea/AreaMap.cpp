#include "ui/sea/AreaMap.h"

#include "foundation/Lookup.h"

_MapList AreaMap::convertMapToListMap(uint32_t mapID) {
    // By the map's id; the mine waters belong to the sea around them.
    static constexpr _MapList rows[] = {North_Sea,      Mediterranean,  North_Sea,     Mediterranean, Caribbean,
                                        North_Atlantic, South_Atlantic, South_Pacific, North_Pacific, East_Asia};
    const _MapList* row = elementAt(rows, int32_t(mapID));
    return row ? *row : North_Sea;
}
