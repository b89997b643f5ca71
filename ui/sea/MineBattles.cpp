/*
 * Tells the player why a fight for an island can't begin, and sells him more fights. refuse turns
 * a code into a message, except that one code leads, like offer, to a question with the price; a
 * yes to that runs buy.
 */
#include "ui/sea/MineBattles.h"

#include "controller/MineCommands.h"
#include "foundation/Global.h"
#include "ui/frame/GoldStore.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

namespace {

// Indexed by the refusal code. Callers take 0 as no refusal, so its entry is a filler; codes 1 to
// 8 have a text.
constexpr const char* refusals[] = {"",
                                    "STRING_4056",
                                    "STRING_4056_1",
                                    "STRING_4055",
                                    "STRING_4054",
                                    "STRING_4053",
                                    "STRING_4052",
                                    "STRING_4052_1",
                                    "STRING_8094"};

void tellLimit() {
    MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_4042"), mineDesk().getBuyFightCountLimit()));
}

} // namespace

MineBattles* MineBattles::singleton() {
    // buy is a member, so the callback of the message box needs an object, and this one stays for
    // the whole run.
    static const auto battles = engine::make<MineBattles>();
    return battles.get();
}

void MineBattles::refuse(int32_t code) {
    if (code < 1 || code >= int32_t(std::size(refusals))) return;
    if (code == contestAnswers::mustBuyFights) return ask(refusals[code], "STRING_2001");
    const std::string text = BWLocalizedString(refusals[code]);
    if (code == contestAnswers::holdsAnother) {
        MessageBox::showOK(StringWithFormat(text, mineDesk().getMyOccupyIslandAreaName()));
    } else {
        MessageBox::showOK(text);
    }
}

void MineBattles::offer() {
    // Checked before the question, so that he isn't offered fights beyond the limit.
    if (mineDesk().getBuyTimes() >= mineDesk().getBuyFightCountLimit()) return tellLimit();
    ask("STRING_4041", "STRING_0002");
}

void MineBattles::ask(const char* question, const char* yes) {
    // The price fills the first gap and the number of fights the second, in both questions.
    MessageBox::showFree(StringWithFormat(BWLocalizedString(question), mineDesk().getBuyFightTimesGoldCost(),
                                          mineDesk().getBuyOnceFightTimes()),
                         BWLocalizedString(yes), BWLocalizedString("STRING_0003"),
                         {singleton(), &MineBattles::buy});
}

void MineBattles::buy() {
    switch (mineDesk().buyFightTimes()) {
    case fightAnswers::bought: return FloatMessage::showContent(BWLocalizedString("STRING_4060"));
    case fightAnswers::goldShort: return GoldStore::offer(BWLocalizedString("STRING_02008"));
    default: tellLimit();
    }
}
