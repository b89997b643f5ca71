#include "ui/social/MessageDataCell.h"

#include "controller/AwardCommands.h"
#include "foundation/Global.h"
#include "ui/social/Captain.h"
#include "ui/social/FittedText.h"
#include "ui/toolkit/RichText.h"

namespace {

constexpr float left = 30, room = 590, nameRoom = 200, blank = 10;
// Below the line that tells when it came.
constexpr float bottom = 10, height = 76;
// A picture in another captain's mail is a part of its line.
constexpr float tallestPicture = 42;

// The game's own mails have no name.
std::string senderOf(const Mail& mail) {
    return mail.name.empty() && mail.role == 0 ? "" : captainName(mail.name, mail.role);
}

std::string awardText(const char* key, const Mail& mail) {
    const std::string name = awardDesk().nameWithAward(mail.award.type, mail.award.subID);
    return StringWithFormat(BWLocalizedString(key), name, FormatNumber(mail.award.number));
}

std::string textOf(const Mail& mail, MailKind kind) {
    if (kind == MailKind::Present) return awardText("STRING_8060", mail);
    if (kind == MailKind::Wish) return awardText(mail.isGranted ? "STRING_8062" : "STRING_8061", mail);
    // What another captain wrote is no key.
    return mail.role == 0 ? BWLocalizedString(mail.content) : withSmallPictures(mail.content, tallestPicture);
}

} // namespace

MessageDataCell::MessageDataCell(const Orders& orders)
    : title((placeFrame(this, {2, 3, 850, 119}, true),
             placeWords(this, "", {left, 102}, room, sizes::tiny, inks::bronze))),
      words(placeNode(this, engine::make<engine::Node>(), {})), menu(placeMenu(this)) {
    reply = placeButton(menu, "social_allow_bg.png", {680, 60}, orders.reply, BWLocalizedString("STRING_0025"));
    agree = placeButton(menu, "social_allow_bg.png", {670, 60}, orders.agree, BWLocalizedString("STRING_0020"));
    reject = placeButton(menu, "social_reject_bg.png", {760, 60}, orders.reject, BWLocalizedString("STRING_0021"));
    take = placeButton(menu, "social_receipt.png", {760, 60}, orders.take, BWLocalizedString("STRING_0022"));
    remove = placeButton(menu, "social_delete_button.png", {780, 60}, orders.remove);
}

void MessageDataCell::show(const Mail& mail, MailKind kind) {
    title->setText(letterHead(mail.time, kind == MailKind::Letter ? senderOf(mail) + ":" : ""));
    words->removeAllChildren();
    write(mail, kind);
    showButtons(mail, kind);
}

void MessageDataCell::write(const Mail& mail, MailKind kind) {
    if (kind == MailKind::Letter) {
        placeFitted({left, bottom, room, height}, [&](float width) {
            return placeLetter(words.get(), mail.content, {}, width, sizes::tiny, inks::brown);
        });
        return;
    }
    const auto name =
        placeWords(words.get(), senderOf(mail), {left, bottom + height / 2}, nameRoom, sizes::tiny, inks::brown);
    const float taken = name->text().empty() ? 0 : name->contentSizeInPixels().width + blank;
    placeFitted({left + taken, bottom, room - taken, height}, [&](float width) {
        return placeRichText(words.get(), textOf(mail, kind), {}, width, fonts::small, inks::brown);
    });
}

void MessageDataCell::showButtons(const Mail& mail, MailKind kind) {
    const bool isWish = kind == MailKind::Wish && !mail.isGranted;
    const bool isNews = kind == MailKind::News;
    const std::pair<Button*, bool> buttons[] = {
        {reply.get(), kind == MailKind::Letter},
        {agree.get(), isWish},
        {reject.get(), isWish},
        {take.get(),
         kind == MailKind::Present || (kind == MailKind::Wish && mail.isGranted) || (isNews && mail.hasAward())},
        {remove.get(), kind == MailKind::Letter || (isNews && !mail.hasAward() && mail.isDeletable)},
    };
    for (const auto& [button, isThere] : buttons) {
        button->setVisible(isThere);
        button->setTag(mail.record);
    }
}
