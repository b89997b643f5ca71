/*
 * Sends an award box to a MohoDetailLayer beside this card and shows any other award in the card
 * itself.
 */
#include "ui/shop/AwardCard.h"

#include "controller/BoxCommands.h"
#include "ui/shop/MohoDetailLayer.h"

void AwardCard::explain(const _GameAward& award) {
    const bool isProp = award.type == _AwardTypeProp || award.type == _AwardTypeBox;
    if (isProp && boxDesk().isPorpTypeOfMoho(int32_t(award.subID))) {
        const auto box = engine::make<MohoDetailLayer>(int32_t(award.subID));
        parent()->addChild(box, z());
        return box->show();
    }
    // A box that is no award box is shown as a prop, with its ID and number unchanged.
    updatePropShow(_GameAward{isProp ? _AwardTypeProp : award.type, award.subID, award.number});
    show();
}
