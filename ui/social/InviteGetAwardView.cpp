/*
 * Lets the player enter another captain's code and shows the awards for it. The awards are drawn
 * once, when the popup is built, and the same list is both shown and sent with the code. On
 * sending, refusalOf checks the code and the free slots, then the connection is checked, and only
 * then does the request go out and the popup close.
 */
#include "ui/social/InviteGetAwardView.h"

#include "controller/AwardCommands.h"
#include "controller/SocialCommands.h"
#include "foundation/Global.h"
#include "foundation/Settings.h"
#include "model/Award.h"
#include "model/Player.h"
#include "ui/social/Connection.h"
#include "ui/social/WritingLine.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr int32_t awardsShown = 3;
constexpr size_t codeLength = 5;

// Why he can't send it; none when he can.
const char* refusalOf(const std::string& code) {
    if (code.size() != codeLength) return "STRING_0046";
    // He can't use his own code.
    if (code == Settings::invitationCode) return "STRING_0050";
    // Each award shown may need a slot of its own: with two free slots and three awards he is
    // refused.
    return player().getPackageRestSlot() < awardsShown ? "STRING_0047" : nullptr;
}

} // namespace

InviteGetAwardView::InviteGetAwardView() : Popup(380), awards(CInviteCode::singleton()->GetRandAward(awardsShown)) {
    placeText(this, BWLocalizedString("STRING_0041"), {270, 415}, fonts::normal, inks::bronze, Align::Left, 100);
    placeRichText(this, BWLocalizedString("STRING_0040"), {270, 380}, 420, fonts::small, inks::bronze);
    placePicture(this, "social_invate_input.png", {523, 415});
    const auto line = placeNode(
        this, engine::make<WritingLine>([this](const std::string& code) { return onGetAwardClicked(code); }), {});
    // The field takes up to 30 characters, more than a code has, so it is refusalOf that judges
    // the length.
    line->setField({395, 390, 255, 50}, BWLocalizedString("STRING_0049"), 30);
    line->setButton(menu, "common-button-bg-2.png", {480, 184}, BWLocalizedString("STRING_0001"));
    placeAwards();
}

void InviteGetAwardView::placeAwards() {
    // Coins and the like have small pictures.
    constexpr float drawnSmall = 1.8f;
    for (size_t i = 0; i < awards.size(); ++i) {
        const auto id = uint32_t(awards[i].itemID);
        const _AwardType type = AwardCommands::awardStringToType(awards[i].type);
        // An empty frame name means that the award has a picture file of its own, which is drawn
        // at its natural size. A frame from a sheet is enlarged instead.
        const std::string frame = awardDesk().iconFrameNameWithAward(type, id);
        // Three awards stand at 365, 480 and 595, evenly around the middle at 480.
        const engine::Point place{365 + 115 * float(i), 275};
        placePicture(this, "icon-bar.png", place);
        placePicture(this, frame.empty() ? awardDesk().iconFileNameWithAward(type, id) : frame, place)
            ->setScale(frame.empty() ? 1 : drawnSmall);
        // Without a number above zero the picture stands alone, with no bar for the quantity.
        if (awards[i].number <= 0) continue;
        placePicture(this, "quantity-bar.png", place + engine::Point{22, -38});
        placeText(this, FormatNumber(awards[i].number), place + engine::Point{22, -38}, fonts::small, inks::cream,
                  Align::Center, 52);
    }
}

bool InviteGetAwardView::onGetAwardClicked(const std::string& code) {
    if (const char* refusal = refusalOf(code)) return MessageBox::showOK(BWLocalizedString(refusal)), false;
    if (!isConnected()) return false;
    socialDesk().SendInviteCodeGetAwards(code, awards);
    // Closes as soon as the request is sent, without waiting for the answer.
    hide();
    return true;
}
