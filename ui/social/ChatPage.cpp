/*
 * Builds the pages of the chat on top of CChatsManager, which holds the lines; a page keeps just
 * the newest line it has seen and reads the rest by row, row 0 being the newest. When lines have
 * come in, eventDownloadChatsDataFinish ends the wait, refreshes the table and moves it so that
 * older lines stay in view. What the player writes goes from WritingLine to say, and a touched
 * face goes through onFace to onUserHeadClicked. The world page and the private page differ in
 * these two methods, and the private one also keeps track of the partner.
 */
#include "ui/social/ChatPage.h"

#include <algorithm>

#include "foundation/Global.h"
#include "model/Player.h"
#include "ui/social/Captain.h"
#include "ui/social/Connection.h"
#include "ui/social/UserInfoLayer.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

constexpr int longestLine = 80;
constexpr float patience = 10;

CChatsManager* chats() { return CChatsManager::singleton(); }
bool isHisOwn(const CChatData& line) { return line.roleID == player().getRoleID(); }

std::string timeOf(int64_t timestamp) {
    const std::tm time = BWLocalTime(timestamp);
    return StringWithFormat("%d-%d-%d %02d:%02d", time.tm_year, time.tm_mon, time.tm_mday, time.tm_hour,
                            time.tm_min);
}

std::string writerOf(const CChatData& line, _ChatType type) {
    if (type == _ChatWorld) return captainCalled(line.name, line.roleID);
    // A private line names both ends, and the player can be either of them, so this runs once for
    // the writer and once for the receiver.
    const auto called = [](const std::string& name, int64_t role) {
        return role == player().getRoleID() ? BWLocalizedString("STRING_CHAT_0021") : captainName(name, role);
    };
    return StringWithFormat(BWLocalizedString("STRING_CHAT_0016"), called(line.name, line.roleID),
                            called(line.receiverName, line.receiverID));
}

// Letters are drawn anew only when they change.
void write(const engine::Ref<engine::Label>& label, const std::string& text) {
    if (label->text() != text) label->setText(text);
}

// Returns false so that say can show the reason and give up in one statement.
bool refuse(const char* reason) {
    FloatMessage::showContent(BWLocalizedString(reason));
    return false;
}

} // namespace

// --- A line ---

ChateDataCell::ChateDataCell() {
    placePicture(this, "chat-content-bg.png", {115, 0})->setAnchor(Align::LowerLeft);
    placePicture(this, "chat-head-bg.png", {10, 42})->setAnchor(Align::LowerLeft);
    name = placeWords(this, "", {160, 118}, 480, sizes::tiny, inks::red);
    time = placeWords(this, "", {840, 118}, 190, sizes::tiny, inks::bronze, Align::Right);
    content = placeLetter(this, "", {158, 98}, 666, sizes::small, inks::dark);
    menu = placeMenu(this);
    face = placeButton(menu, captainFace(0), {63, 95}, nullptr);
}

// A cell may have shown another line before, so each part that depends on the line is set again,
// also the enabled state, which has to come back on after one of his own lines.
void ChateDataCell::show(const CChatData& line, _ChatType type, uint32_t row, const engine::Callback& onFace) {
    write(name, writerOf(line, type));
    write(time, timeOf(line.timestamp));
    write(content, line.content);
    face->setPicture(captainFace(line.adjutantID));
    face->setCallback(onFace);
    face->setTag(row);
    face->setEnabled(!isHisOwn(line));
}

// --- A page ---

ChatPage::ChatPage(_ChatType type, float listHeight, float lineHeight) : menu(placeMenu(this)), type(type) {
    hear({ObserverKind::ChatSystem});
    placePicture(this, "chat-bg.png", {35, 30}, -2)->setAnchor(Align::LowerLeft);
    placePicture(this, "chat-input-bg.png", {355, lineHeight}, -1);
    placePicture(this, "chat-setting-buttong.png", {705, lineHeight}, -1);
    // The answer of say decides what becomes of the text: on false it stays in the line, so he can
    // correct it and send it again.
    writing = placeNode(this, engine::make<WritingLine>([this](const std::string& text) { return say(text); }), {});
    writing->setField({70, lineHeight - 25, 570, 50},
                      StringWithFormat(BWLocalizedString("STRING_CHAT_0007"), longestLine), longestLine);
    writing->setButton(menu, "common-button-bg-2.png", {835, lineHeight - 3}, BWLocalizedString("STRING_8050"));
    list = placeListWithoutFrame(this, this, {50, 40, 888, listHeight});
    list->setCellHighlight(false);
    // Taken before any news arrives, so that the first download is already counted against what
    // the page showed when it opened.
    last = chats()->getChatData(type, 0);
    silence = placeText(this, BWLocalizedString("STRING_CHAT_NOBODY"), {480, 40 + listHeight / 2}, fonts::normal,
                        inks::brown, Align::Center, 600);
    // An empty page has two meanings. If nothing has been heard yet, the wheel turns; if the
    // server has answered and there are still no lines, showSilence puts up the notice instead.
    // With lines at hand neither appears.
    if (!chats()->hasHeard(type) && chats()->getChatsDataNumWithType(type) == 0) lines.begin(patience);
    showSilence();
    scheduleUpdate();
}

void ChatPage::showSilence() {
    silence->setVisible(chats()->hasHeard(type) && chats()->getChatsDataNumWithType(type) == 0);
}

// Asked again on each update, so the button follows canWrite without needing an event for it.
void ChatPage::update(float) { writing->setSendable(chats()->canWrite(type)); }

uint32_t ChatPage::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(chats()->getChatsDataNumWithType(type));
}

engine::Ref<XSTableViewCell> ChatPage::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<ChateDataCell>();
    cell->show(chats()->getChatData(type, int32_t(index)), type, index, {this, &ChatPage::onFace});
    return cell;
}

// The tag is a row and is looked up only now. It fits the touched face as long as the table has
// been refreshed since the lines last changed, which eventDownloadChatsDataFinish does.
void ChatPage::onFace(Button* face) { onUserHeadClicked(chats()->getChatData(type, int32_t(face->tag()))); }

// Finds how far the formerly newest line has moved down. If it stood in row 0 and is now in row 3,
// three lines have come in above it. Each call also replaces last, so a second call without news
// finds it in row 0 and gives 0. Call it once for each download.
uint32_t ChatPage::linesSinceLast() {
    const CChatData before = std::exchange(last, chats()->getChatData(type, 0));
    const int32_t number = chats()->getChatsDataNumWithType(type);
    for (int32_t i = 0; i < number; ++i) {
        const CChatData line = chats()->getChatData(type, i);
        // Both the number and the time have to match before a line counts as the same one.
        if (line.id == before.id && line.timestamp == before.timestamp) return uint32_t(i);
    }
    // The old line is no longer held, or there was none. Zero leaves the list where it is.
    return 0;
}

void ChatPage::eventDownloadChatsDataFinish() {
    constexpr float nearTop = 10;
    lines.end();
    // How far he has scrolled down from the newest line, taken before refresh changes the height
    // of the content. With a view of 400, content of 1000 and an offset of -450 this is -450 -
    // (400 - 1000) = 150, which is more than nearTop.
    const float scrolled =
        list->getContentOffset().y - (list->getViewSize().height - list->getContainerSize().height);
    // Counted on each download, even if the list is not moved afterwards, because last has to keep
    // up with the newest line.
    const float fresh = float(linesSinceLast()) * cellSizeForTable(list.get()).height / engine::pixelsPerUnit;
    list->refresh();
    showSilence();
    // New rows push the older ones down, so the offset grows by their height. It stops at 0, where
    // the lower end of the content is reached. Near the top nothing is corrected and the new lines
    // come into sight.
    if (scrolled > nearTop && fresh > 0)
        list->setContentOffset({0, std::min(0.0f, list->getContentOffset().y + fresh)});
}

// --- Everybody ---

WorldChatLayer::WorldChatLayer(const engine::Callback& onPrivateTalk)
    : ChatPage(_ChatWorld, 398, 483), onPrivateTalk(onPrivateTalk) {}

// The connection is checked first, so without one he hears of that and not of an empty text.
bool WorldChatLayer::say(const std::string& text) {
    if (!isConnected()) return false;
    if (string_null(text)) return refuse("STRING_CHAT_0013");
    chats()->sendWorldChatData(text);
    FloatMessage::showContent(BWLocalizedString("STRING_CHAT_0012"));
    return true;
}

void WorldChatLayer::onUserHeadClicked(const CChatData& line) {
    constexpr int above = 50;
    // At most one card hangs on the page: a touch on another face replaces the one before.
    if (card) card->removeFromParent();
    card = engine::make<UserInfoLayer>(line, onPrivateTalk);
    addChild(card, above);
    card->show();
}

// --- One alone ---

// Notices come right below the tabs: what he has to correct stands under them.
PrivateChatLayer::PrivateChatLayer() : ChatPage(_ChatPrivate, 298, 378) {
    constexpr int longestNumber = 8;
    placePicture(this, "chat-bg-2.png", {44, 343}, -2)->setAnchor(Align::LowerLeft);
    placePicture(this, "chat-input-bg-2.png", {440, 447}, -1);
    placeText(this, BWLocalizedString("STRING_CHAT_0023"), {300, 447}, fonts::normal, inks::dark, Align::Right,
              220);
    partner = placeField(this, {330, 422, 220, 50}, "", longestNumber);
    showPartner();
}

void PrivateChatLayer::onEnter() {
    // Requests for private lines are allowed from before the page enters until after it has left,
    // so the two calls have to stay a pair.
    chats()->setCanRequest(true, _ChatPrivate);
    ChatPage::onEnter();
}

void PrivateChatLayer::onExit() {
    ChatPage::onExit();
    chats()->setCanRequest(false, _ChatPrivate);
}

void PrivateChatLayer::showPartner() {
    // A partner number of 0 means that nobody is chosen yet, and the field then shows a hint in
    // place of a name.
    partner->setPlaceHolder(chats()->getPrivateChatUserID() ? chats()->getPrivateChatUserName()
                                                            : BWLocalizedString("STRING_CHAT_0022"));
}

// The server may have found nobody of that number.
void PrivateChatLayer::eventDownloadChatsDataFinish() {
    ChatPage::eventDownloadChatsDataFinish();
    showPartner();
}

// A number in the field goes before the partner chosen earlier; an empty field keeps that partner.
// With 1234 typed in, the partner becomes 1234 under the name "ID:1234". The partner is set before
// the text is checked, so it stays chosen even if the text is then refused.
bool PrivateChatLayer::say(const std::string& text) {
    if (!isConnected()) return false;
    const std::string number = partner->input();
    if (!number.empty()) {
        if (is_digit(number) != 0) return refuse("STRING_CHAT_0025");
        // std::stoll throws on text that doesn't begin with a number and on overflow. The check
        // above has to come first, and eight digits are far below the limit of int64_t.
        const int64_t role = std::stoll(number);
        if (role == player().getRoleID()) return refuse("STRING_CHAT_0027");
        chats()->setPrivateChatUser(role, "ID:" + std::to_string(role));
    }
    if (chats()->getPrivateChatUserID() == 0) return refuse("STRING_CHAT_0015");
    if (string_null(text)) return refuse("STRING_CHAT_0013");
    // The flag says that the partner was typed in as a number and not chosen by touch.
    chats()->sendPrivateChatData(text, !number.empty());
    return true;
}

void PrivateChatLayer::onUserHeadClicked(const CChatData& line) {
    // A role of 0 belongs to no captain, and as a partner it would mean that nobody is chosen.
    if (line.roleID == 0) return;
    chats()->setPrivateChatUser(line.roleID, captainName(line.name, line.roleID));
    // A number left in the field would win over the touched captain in the next say.
    partner->setInput("");
    showPartner();
}
