/*
 * Turns one notice of the battle into words on the screen, chosen by its kind. News of a flagship
 * stands in a box with an OK button, and the rest floats by. The fields value and count change
 * their meaning with the kind, so a case must read them in its own way. A kind without a case is
 * passed over in silence.
 */
#include "ui/battle/BattleNews.h"

#include <algorithm>

#include "battle/BattleNotices.h"
#include "controller/BagCommands.h"
#include "controller/PartCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/TRMessageBox.h"

namespace {

// The number is padded to three digits, so kind 7 gives STRING_21007. Renumbering the kinds would
// therefore change the texts.
std::string textOf(int32_t kind) { return BWLocalizedString(StringWithFormat("STRING_21%03d", kind)); }

// The text is given apart from news.kind because a boss's find borrows the wording of propFound. A
// prop with id 0 is not told of, and a count of 0 is told as 1.
void tellOfProp(const _BattleInfo& news, _BattleInfo::Kind text) {
    const _GameProp prop = bagDesk().gamePropertyWithID(uint32_t(news.value));
    if (prop.id == 0) return;
    FloatMessage::showContent(StringWithFormat(textOf(text), prop.icon, prop.name, std::max(1, news.count), 0));
}

} // namespace

void tellBattleNews(const _BattleInfo& news) {
    switch (news.kind) {
    case _BattleInfo::flagshipSunk:
    case _BattleInfo::flagshipLost: TRMessageBox::showOK(StringWithFormat(textOf(news.kind), news.value)); break;
    case _BattleInfo::shipSunk:
    case _BattleInfo::crewLost:
    case _BattleInfo::goodsFound:
        FloatMessage::showContent(StringWithFormat(textOf(news.kind), news.value, news.count));
        break;
    case _BattleInfo::propFound:
    case _BattleInfo::bossPropFound:
        tellOfProp(news, _BattleInfo::propFound);
        if (!news.room) FloatMessage::showContent(BWLocalizedString("STRING_2324"));
        break;
    case _BattleInfo::honourDrop: tellOfProp(news, news.kind); break;
    case _BattleInfo::bossPartFound: {
        const _GamePart part = partDesk().gamePartWithID(uint32_t(news.value));
        if (part.id != 0)
            FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_21016"), part.id, part.name));
        break;
    }
    // Here count is the ship's place in the fleet, not a number of things.
    case _BattleInfo::partBroken: {
        const _GamePart part = partDesk().gamePartWithID(uint32_t(news.value));
        const _GameShip ship = shipDesk().gameShipInFleetAtIndex(news.count);
        if (part.id != 0 && ship.id != 0)
            FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_21010"), part.name, ship.name));
        break;
    }
    default: break;
    }
}
