/*
 * Shows the letters left on one captain's board and sends new ones. showWithFriend empties the
 * board and asks for the first page; eventQueryMessage adds each answer to the pile, and drawing
 * the last row asks for the page after it. A sent letter stays in the line until eventLeaveMessage
 * reports success, and then the first page is asked for again. Three waits keep apart the first
 * page, a further page and the letter on its way, and closing the board ends them all.
 */
#include "ui/social/LetterLayer.h"

#include "foundation/Global.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "ui/social/Captain.h"
#include "ui/social/Connection.h"
#include "ui/social/FittedText.h"
#include "ui/toolkit/MessageBox.h"

using engine::Value;

namespace {

constexpr float patience = 10;
constexpr engine::Point corner{190, 20};

PackSend* harbour() { return PackSend::singleton(); }

std::string headOf(const Mail& letter) {
    return letterHead(letter.time, letter.name + " (ID" + std::to_string(letter.role) + ")");
}

// Called while the arguments for the Popup base are worked out, so the sheet is loaded before
// Popup looks for the frame in it.
std::string_view boardPicture() {
    engine::SpriteFrames::load("gui-select.plist");
    return "item-bg.png";
}

class LetterRow : public XSTableViewCell {
public:
    void show(const Mail& letter) {
        head->setText(headOf(letter));
        // placeFitted adds a new label each time, so the one from an earlier letter has to go
        // first.
        words->removeAllChildren();
        // Called once for each size that is tried: first with a width of 440, then with 440 /
        // 0.85, about 518, and so on until the letter fits or is as small as it may get.
        placeFitted({10, 2, 440, 68}, [&](float width) {
            return placeLetter(words.get(), letter.content, {}, width, sizes::tiny, inks::leather);
        });
    }

private:
    const engine::Ref<engine::Label> head = placeWords(this, "", {10, 84}, 440, sizes::tiny, inks::bronze);
    const engine::Ref<engine::Node> words = placeNode(this, engine::make<engine::Node>(), {});
};

} // namespace

LetterLayer::LetterLayer() : Popup(boardPicture(), corner + engine::Point{556, 576}) {
    constexpr int longest = 30;
    hear({ObserverKind::Social});
    setTargetShowHideStyle(this, _ShowStyleSlideDown, _HideStyleSlideUp);
    placePicture(this, "social_input_edit.png", corner + engine::Point{236, 510});
    line = placeNode(this, engine::make<WritingLine>([this](const std::string& text) { return send(text); }), {});
    line->setField({corner.x + 86, corner.y + 486, 300, 50}, BWLocalizedString("STRING_8051"), longest);
    line->setButton(menu, "social_submit_button.png", corner + engine::Point{463, 512},
                    BWLocalizedString("STRING_8050"));
    list = placeListWithoutFrame(this, this, {corner.x + 60, corner.y + 60, 460, 400});
    list->setCellHighlight(false);
}

void LetterLayer::showWithFriend(const std::string& platformID) {
    owner = platformID;
    // The former captain's letters go before the board appears. show comes before ask, because ask
    // starts the wait only on a visible board.
    letters = {};
    list->reloadData();
    line->clear();
    show();
    ask(0);
}

void LetterLayer::onHidden() {
    // An answer that comes after closing is then no longer taken for this board's letter.
    sends = false;
    for (Waiting* each : {&server, &nextPage, &post}) each->end();
}

// From 0 on means the first page; any other value is the time at which the pile says the next page
// begins.
void LetterLayer::ask(int64_t from) {
    harbour()->sendQueryMessage(_PlatformFacebook, owner, "", from, false);
    if (isVisible()) (from ? nextPage : server).begin(patience);
}

engine::Ref<XSTableViewCell> LetterLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto row = table->takeCell<LetterRow>();
    row->show(letters.all()[index]);
    const bool isLast = index + 1 == letters.all().size();
    // Drawing the last row is what loads more. While a page is on its way, further drawing of that
    // row asks for nothing, and a next page of 0 means that there are no more.
    if (isLast && letters.nextPage() != 0 && !nextPage.isOn()) ask(letters.nextPage());
    return row;
}

void LetterLayer::eventQueryMessage(const Value& reply) {
    // The answer may belong to another captain's board, or come after this one was closed.
    if (reply["platform_id"].text() != owner || !isVisible()) return;
    // The answer doesn't say which page it is, so both waits end.
    server.end();
    nextPage.end();
    letters.add(reply);
    list->refresh();
    if (reply["result"].toInt() != 0) MessageBox::showOK(BWLocalizedString("STRING_8053"));
}

bool LetterLayer::send(const std::string& letter) {
    if (string_null(letter)) return MessageBox::showOK(BWLocalizedString("STRING_8067")), false;
    // A second press while a letter is on its way does nothing, so the same text isn't sent twice.
    if (post.isOn() || !isConnected()) return false;
    harbour()->sendLeaveFriendMessage(_PlatformFacebook, SocialInfo::singleton()->getPlatformID(), owner, letter);
    sends = true;
    post.begin(patience);
    // It stays in the line until the board has taken it.
    return false;
}

void LetterLayer::eventLeaveMessage(int32_t result) {
    // The answer carries no owner, so the flag tells whether this board has sent anything. It is
    // cleared at once, and one letter takes one answer.
    if (!std::exchange(sends, false)) return;
    post.end();
    if (result != 0) return (void)MessageBox::showOK(BWLocalizedString("STRING_8052"));
    line->clear();
    // Fetches the new letter along with others that the board already holds; the pile drops those
    // that it knows.
    ask(0);
}
