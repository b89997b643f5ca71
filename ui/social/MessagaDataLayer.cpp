#include "ui/social/MessagaDataLayer.h"

#include <algorithm>

#include "controller/AdjutantCommands.h"
#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/SaveProgress.h"
#include "foundation/Device.h"
#include "foundation/Global.h"
#include "foundation/Settings.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "ui/social/Connection.h"
#include "ui/social/LetterLayer.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

using engine::Value;

namespace {

constexpr float patience = 10;

PackSend* harbour() { return PackSend::singleton(); }
const std::string& ownID() { return SocialInfo::singleton()->getPlatformID(); }

// How the server is asked for each kind of mail, and told to take one away; what lay in it is the player's then.
struct KindRow {
    void (*ask)(const std::string& friendID, int64_t from);
    void (*remove)(const std::vector<int32_t>& records);
};
constexpr KindRow mailKinds[] = {
    {[](const std::string& friendID, int64_t from) {
         harbour()->sendQueryMessage(_PlatformFacebook, ownID(), friendID, from, true);
     },
     [](const std::vector<int32_t>& records) {
         harbour()->sendDeleteLeaveMessage(_PlatformFacebook, ownID(), records);
     }},
    {[](const std::string&, int64_t from) { harbour()->sendQueryPresents(_PlatformFacebook, ownID(), from); },
     [](const std::vector<int32_t>& records) {
         harbour()->sendDeletePresentMessage(_PlatformFacebook, ownID(), records);
     }},
    {[](const std::string&, int64_t from) { harbour()->sendQueryRequires(_PlatformFacebook, ownID(), from); },
     [](const std::vector<int32_t>& records) {
         harbour()->sendDeleteRequireMessage(_PlatformFacebook, ownID(), records);
     }},
    {[](const std::string&, int64_t from) { harbour()->sendQuerySystemMessage(_PlatformFacebook, from); },
     [](const std::vector<int32_t>& records) { harbour()->sendDeleteSystemMessage(_PlatformFacebook, records); }},
};

void tellOf(const char* key, const _GameAward& award) {
    const std::string icon = awardDesk().iconTextWithAward(award);
    FloatMessage::showContent(StringWithFormat(
        BWLocalizedString(key), icon.empty() ? awardDesk().nameWithAward(award.type, award.subID) : icon,
        FormatNumber(award.number)));
}

// What has been unpacked; false when there was nothing.
bool tellAwards(const Value& reply) {
    bool any = false;
    for (const Value& entry : reply["list"].list()) {
        const _GameAward award = AwardCommands::awardFromDict(entry);
        if (award.type == _AwardTypeNone) continue;
        tellOf("STRING_8063", award);
        any = true;
    }
    return any;
}

// A second touch finds nothing left.
void tellThrown(const Value& records) {
    if (records.size() > 0) FloatMessage::showContent(BWLocalizedString("STRING_8073"));
}

} // namespace

MessagaDataLayer::MessagaDataLayer(bool hasNews) : kind(hasNews ? MailKind::News : MailKind::Letter) {
    hear({ObserverKind::Social});
    // The chat's tabs are his way back.
    setTouchSwallows(false);
    if (!hasNews) placeKinds();
    list = placeListWithoutFrame(this, this, {50, 120, 865, 400});
    list->setCellHighlight(false);
    nothing = placeText(this, BWLocalizedString("STRING_8071"), {480, 320}, fonts::normal, inks::dark,
                        Align::Center, 600);
    nothing->setVisible(false);
}

// --- The tabs ---

void MessagaDataLayer::placeKinds() {
    constexpr const char* captions[] = {"STRING_0016", "STRING_0017", "STRING_0018"};
    tabs = placeTabs(placeMenu(this), "social_info_unselect.png", {320, 72}, {230, 0},
                     {this, &MessagaDataLayer::onTableClick}, {"", "", ""});
    for (size_t i = 0; i < mailTabs.size(); ++i) {
        Button* const tab = tabs->button(int32_t(i));
        mailTabs[i] = {placeText(tab, BWLocalizedString(captions[i]), {100, 28}, fonts::normal, inks::dark,
                                 Align::Center, 180, 1),
                       placeNode(tab, engine::make<LetterCount>(), {172, 50}, 2)};
    }
    showChoice();
}

// Dark on paper, light on blue.
void MessagaDataLayer::showChoice() {
    for (size_t i = 0; i < mailTabs.size(); ++i)
        mailTabs[i].caption->setColor(BWForegroundColor(MailKind(i) == kind ? inks::white : inks::dark));
}

void MessagaDataLayer::onTableClick(int32_t tab) {
    kind = MailKind(tab);
    showChoice();
    // He sees his letters now; presents and wishes go on waiting.
    if (kind == MailKind::Letter) mailTabs[size_t(tab)].count->show(0);
    BWSetSpriteHighlight(tabs->button(tab)->sprite(), false);
    ask();
    list->reloadData();
    nothing->setVisible(false);
}

void MessagaDataLayer::receiveMsgNum(const Value& counts) {
    constexpr const char* keys[] = {"num_leave_msg", "num_present", "num_require"};
    if (!tabs || counts["result"].toInt() != 0) return;
    for (size_t i = 0; i < mailTabs.size(); ++i) {
        const int32_t waiting = counts[keys[i]].toInt();
        mailTabs[i].count->show(waiting);
        BWSetSpriteHighlight(tabs->button(int32_t(i))->sprite(), waiting > 0);
    }
}

// --- What comes from the server ---

void MessagaDataLayer::showWithFriend(const std::string& platformID) {
    friendID = platformID;
    ask();
    show();
}

void MessagaDataLayer::ask() {
    if (!isConnected()) return;
    nextPage.end();
    mailKinds[size_t(kind)].ask(friendID, 0);
    server.begin(patience);
}

void MessagaDataLayer::askForMore() {
    if (pile().nextPage() == 0 || nextPage.isOn() || !g_NetworkState) return;
    mailKinds[size_t(kind)].ask(friendID, pile().nextPage());
    nextPage.begin(patience);
}

void MessagaDataLayer::onPage(MailKind from, const Value& reply) {
    piles[size_t(from)].add(reply);
    // What he has read here no longer waits for him in port.
    harbour()->sendRequestFriendsMSG(true);
    if (from != kind) return;
    nextPage.end();
    showList();
}

void MessagaDataLayer::showList() {
    server.end();
    list->refresh();
    if (pile().all().empty()) askForMore();
    nothing->setVisible(pile().all().empty() && !nextPage.isOn());
}

// Other boards are asked for by whoever reads them.
void MessagaDataLayer::eventQueryMessage(const Value& reply) {
    if (reply["platform_id"].text() == ownID()) onPage(MailKind::Letter, reply);
}

// An announcement that he has read here is no news any more.
void MessagaDataLayer::eventQuerySystemMessage(const Value& reply) {
    onPage(MailKind::News, reply);
    auto& read = Settings::vecSysMsgKey;
    const size_t before = read.size();
    for (const Mail& mail : piles[size_t(MailKind::News)].all()) {
        if (std::ranges::find(read, mail.record) == read.end()) read.push_back(mail.record);
    }
    if (read.size() != before) SaveProgress::singleton()->saveSysMsgKey();
}

void MessagaDataLayer::onRemoved(MailKind from, const Value& records) {
    piles[size_t(from)].remove(records);
    showList();
    harbour()->sendRequestFriendsMSG(true);
}

void MessagaDataLayer::eventDeleteLeaveMessage(const Value& reply) {
    onRemoved(MailKind::Letter, reply["records"]);
    tellThrown(reply["records"]);
}

void MessagaDataLayer::eventDeletePresentMessage(const Value& reply) {
    onRemoved(MailKind::Present, reply["records"]);
    tellAwards(reply);
}

void MessagaDataLayer::eventDeleteRequireMessage(const Value& reply) {
    onRemoved(MailKind::Wish, reply["records"]);
    tellAwards(reply);
}

void MessagaDataLayer::eventDeleteSystemMessage(const Value& reply) {
    onRemoved(MailKind::News, reply["records"]);
    if (!tellAwards(reply)) tellThrown(reply["records"]);
}

void MessagaDataLayer::eventRespondRequireMessage(const Value& reply) {
    for (const Value& record : reply["records"].list()) {
        const Mail* wish = piles[size_t(MailKind::Wish)].find(record.toInt());
        if (!wish) continue;
        if (reply["accept"].toBool()) tellOf("STRING_8064", wish->award);
        else FloatMessage::showContent(BWLocalizedString("STRING_8065"));
    }
    onRemoved(MailKind::Wish, reply["records"]);
}

// --- The list ---

engine::Ref<XSTableViewCell> MessagaDataLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    engine::Ref<MessageDataCell> cell{dynamic_cast<MessageDataCell*>(table->dequeueCell().get())};
    if (!cell) {
        cell = engine::make<MessageDataCell>(MessageDataCell::Orders{
            .reply = {this, &MessagaDataLayer::onReply},
            .agree = {this, &MessagaDataLayer::onAgree},
            .reject = {this, &MessagaDataLayer::onReject},
            .take = {this, &MessagaDataLayer::onTake},
            .remove = {this, &MessagaDataLayer::onRemove},
        });
    }
    cell->show(pile().all()[index], kind);
    if (index + 1 == pile().all().size()) askForMore();
    return cell;
}

void MessagaDataLayer::onReply(Button* button) {
    constexpr int above = 50;
    const Mail* mail = pile().find(button->tag());
    if (!mail) return;
    if (!board) {
        board = engine::make<LetterLayer>();
        addChild(board, above);
    }
    board->showWithFriend(mail->platformID);
}

void MessagaDataLayer::answer(int64_t record, bool accept) {
    if (!isConnected()) return;
    harbour()->sendAcceptRequireMessage(_PlatformFacebook, ownID(), {int32_t(record)}, accept);
    server.begin(patience);
}

void MessagaDataLayer::remove(int32_t record) {
    if (!isConnected()) return;
    mailKinds[size_t(kind)].remove({record});
    server.begin(patience);
}

void MessagaDataLayer::onTake(Button* button) {
    const Mail* mail = pile().find(button->tag());
    if (!mail) return;
    const _GameAward& award = mail->award;
    if (award.type == _AwardTypeProp && award.subID != 0 &&
        !bagDesk().canHoldPropWithCount(award.subID, int32_t(award.number)))
        return (void)MessageBox::showOK(BWLocalizedString("STRING_8066"));
    if (award.type != _AwardTypeExperience || adjutantDesk().numOfMyAdjutant() > 0) return remove(mail->record);
    chosen = mail->record;
    MessageBox::showFree(BWLocalizedString("STRING_4074"), BWLocalizedString("STRING_0002"),
                         BWLocalizedString("STRING_0003"), {this, &MessagaDataLayer::onTakeForNobody});
}
