#include "ui/city/PortWords.h"

#include "controller/CityCommands.h"
#include "foundation/Global.h"

std::string townHallName() {
    // Those of the Jade Steps have a palace.
    const uint32_t city = cityDesk().gameCity().id;
    return BWLocalizedString(city >= 9000 && city <= 9999 ? "STRING_ASIAN_1015" : "STRING_1015");
}
