/*
 * Offers the treasures that can be given for the wanted one and hands the ticked one's id to the
 * callback. At most one candidate is ticked at a time, and the confirm button works only while one
 * is.
 */
#include "ui/treasures/SecondSwapTreasureLayer.h"

#include "controller/TreasureCommands.h"
#include "foundation/Global.h"

SecondSwapTreasureLayer::SecondSwapTreasureLayer(uint32_t wanted, const engine::Callback& onChosen)
    : Popup(360), onChosen(onChosen) {
    constexpr engine::Point places[] = {{340, 330}, {620, 330}};
    placeText(this, BWLocalizedString("STRING_21104"), {480, 450}, fonts::normal, inks::brown, Align::Center, 390);
    // The loop takes one id for each candidate, so this list must hold at least two.
    const auto ids = treasureDesk().CheckTreasureSwapConditon(wanted);
    for (size_t i = 0; i < candidates.size(); ++i) {
        const bool isOwned = treasureDesk().GetNumOfMyTreasureWithID(ids[i]) > 0;
        candidates[i] = placeNiche(menu, places[i], isOwned ? TreasureNiche::Bright : TreasureNiche::Dark,
                                   {this, &SecondSwapTreasureLayer::onSelected});
        candidates[i]->show(ids[i]);
        candidates[i]->setShort(!isOwned);
        // This has to follow show(), which enables a niche by whether its treasure is known, not
        // by whether he owns it.
        candidates[i]->setEnabled(isOwned);
    }
    confirm = placeButton(menu, "common-button-bg-2.png", {480, 220},
                          {this, &SecondSwapTreasureLayer::onSetMySwapID}, BWLocalizedString("STRING_0002"));
    confirm->setEnabled(false);
}

void SecondSwapTreasureLayer::onSelected(TreasureNiche* niche) {
    // Read before the loop changes the ticks. A touch on the ticked one gives false and clears
    // both; a touch on the other moves the tick.
    const bool isOn = !niche->isTicked();
    for (const auto& candidate : candidates) candidate->setTicked(isOn && candidate == niche);
    confirm->setEnabled(isOn);
}

void SecondSwapTreasureLayer::onSetMySwapID() {
    for (const auto& candidate : candidates)
        if (candidate->isTicked()) onChosen(int(candidate->tag()));
    hide();
}
