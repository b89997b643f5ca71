#pragma once

#include "online/CChatsManager.h"
#include "ui/social/WritingLine.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Waiting.h"

// One line of the chat: who wrote it and when, in a bubble beside his face.
class ChateDataCell : public XSTableViewCell {
public:
    ChateDataCell();
    // The callback gets the face with the row as its tag. His own takes no touch.
    void show(const CChatData& line, _ChatType type, uint32_t row, const engine::Callback& onFace);

private:
    engine::Ref<engine::Label> name, time, content;
    engine::Ref<engine::Menu> menu;
    engine::Ref<Button> face;
};

// A page of the chat: what everybody says, or what one captain says to another. The newest line stands above, and below
// the tabs he writes his own. While he reads older lines, they stay in sight.
class ChatPage : public Listening<ViewLayer>, public XSTableViewDataSource {
public:
    void update(float seconds) override;
    void eventDownloadChatsDataFinish() override;

    engine::Size cellSizeForTable(XSTableView*) override { return {888, 155}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

protected:
    // How high the list is, and where the line to write in has its middle.
    ChatPage(_ChatType type, float listHeight, float lineHeight);
    virtual bool say(const std::string& text) = 0;
    virtual void onUserHeadClicked(const CChatData& line) = 0;

    const engine::Ref<engine::Menu> menu;

private:
    void onFace(Button* face);
    uint32_t linesSinceLast();
    void showSilence();

    const _ChatType type;
    Waiting lines{Waiting::Wheel};
    engine::Ref<engine::Label> silence;
    engine::Ref<XSTableView> list;
    engine::Ref<WritingLine> writing;
    // The newest one that he has seen.
    CChatData last;
};

class UserInfoLayer;

// Everybody hears everybody. A touch on a face shows whose it is.
class WorldChatLayer : public ChatPage {
public:
    // The player wants to talk to one of them alone.
    explicit WorldChatLayer(const engine::Callback& onPrivateTalk);

protected:
    bool say(const std::string& text) override;
    void onUserHeadClicked(const CChatData& line) override;

private:
    const engine::Callback onPrivateTalk;
    engine::Ref<UserInfoLayer> card;
};

// Two captains among themselves. The other one is he whose face was touched, or whose number stands in the field.
class PrivateChatLayer : public ChatPage {
public:
    PrivateChatLayer();
    void onEnter() override;
    void onExit() override;
    void eventDownloadChatsDataFinish() override;

protected:
    bool say(const std::string& text) override;
    void onUserHeadClicked(const CChatData& line) override;

private:
    void showPartner();

    engine::Ref<BWTextField> partner;
};
