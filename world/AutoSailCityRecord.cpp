/*
 * Keeps a short list of target cities for each sea map, with the latest at the end.
 */
#include "world/AutoSailCityRecord.h"

#include "controller/SeaCommands.h"
#include "foundation/Lookup.h"
#include "model/FunctionMgr.h"

namespace {

constexpr size_t longest = 3;

} // namespace

AutoSailCityRecord* AutoSailCityRecord::singleton() {
    static AutoSailCityRecord record;
    return &record;
}

void AutoSailCityRecord::addCityToList(City* city) {
    std::vector<City*>& here = cities[seaDesk().getCurMapID()];
    // A city sailed to again moves to the end instead of standing twice: A, B, C and then B gives
    // A, C, B.
    std::erase(here, city);
    here.push_back(city);
    if (here.size() > longest) here.erase(here.begin());
}

int32_t AutoSailCityRecord::getNumofCity() const {
    // While the function is closed the count is 0, though addCityToList still records.
    if (!FunctionMgr::singleton()->isOpen(Function::AutoSailCities)) return 0;
    const auto* here = lookUp(cities, seaDesk().getCurMapID());
    return here ? int32_t(here->size()) : 0;
}

City* AutoSailCityRecord::getCityAtIndex(int32_t index) const {
    const auto* here = lookUp(cities, seaDesk().getCurMapID());
    return here ? elementAt(*here, index) : nullptr;
}
