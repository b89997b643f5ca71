#pragma once

#include <array>

#include "platform/engine/Value.h"
#include "ui/social/LetterCount.h"
#include "ui/social/MessageDataCell.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Waiting.h"

class LetterLayer;

// The captain's mailbox: letters, presents and wishes from his friends, each with its tab, or the news of the game. It
// lies on the friends' page until he leaves that.
class MessagaDataLayer : public Listening<ViewLayer>, public XSTableViewDataSource {
public:
    explicit MessagaDataLayer(bool hasNews);
    // With a friend's id only what he has written.
    void showWithFriend(const std::string& platformID);

    engine::Size cellSizeForTable(XSTableView*) override { return {854, 125}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override { return uint32_t(pile().all().size()); }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

    void receiveMsgNum(const engine::Value& counts) override;
    void eventQueryMessage(const engine::Value& reply) override;
    void eventQueryPresents(const engine::Value& reply) override { onPage(MailKind::Present, reply); }
    void eventQueryRequires(const engine::Value& reply) override { onPage(MailKind::Wish, reply); }
    void eventQuerySystemMessage(const engine::Value& reply) override;
    void eventDeleteLeaveMessage(const engine::Value& reply) override;
    void eventDeletePresentMessage(const engine::Value& reply) override;
    void eventDeleteRequireMessage(const engine::Value& reply) override;
    void eventDeleteSystemMessage(const engine::Value& reply) override;
    void eventRespondRequireMessage(const engine::Value& reply) override;

private:
    struct Tab {
        engine::Ref<engine::Label> caption;
        engine::Ref<LetterCount> count;
    };
    MailPile& pile() { return piles[size_t(kind)]; }
    void placeKinds();
    void onTableClick(int32_t tab);
    void ask();
    // The next page, as soon as he gets to the end of the last one.
    void askForMore();
    void showChoice();
    void onPage(MailKind kind, const engine::Value& reply);
    void onRemoved(MailKind kind, const engine::Value& records);
    void showList();

    // --- What he does with a mail ---
    void onReply(Button* button);
    void onAgree(Button* button) { answer(button->tag(), true); }
    void onReject(Button* button) { answer(button->tag(), false); }
    void onTake(Button* button);
    void onRemove(Button* button) { remove(int32_t(button->tag())); }
    void onTakeForNobody() { remove(chosen); }
    void answer(int64_t record, bool accept);
    void remove(int32_t record);

    MailKind kind;
    std::string friendID;
    std::array<MailPile, size_t(MailKind::count)> piles;
    // A mail about which he is asked.
    int32_t chosen = 0;

    Waiting server{Waiting::Wheel}, nextPage{Waiting::Wheel};
    engine::Ref<Tabs> tabs;
    std::array<Tab, 3> mailTabs;
    engine::Ref<XSTableView> list;
    engine::Ref<engine::Label> nothing;
    engine::Ref<LetterLayer> board;
};
