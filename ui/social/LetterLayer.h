#pragma once

#include "ui/social/MailPile.h"
#include "ui/social/WritingLine.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Popup.h"
#include "ui/toolkit/Waiting.h"

// The board of one captain: the letters that others have left there, and a line for one more.
class LetterLayer : public Popup, public XSTableViewDataSource {
public:
    LetterLayer();
    void showWithFriend(const std::string& platformID);
    void onHidden() override;

    engine::Size cellSizeForTable(XSTableView*) override { return {460, 100}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override { return uint32_t(letters.all().size()); }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

    void eventQueryMessage(const engine::Value& reply) override;
    void eventLeaveMessage(int32_t result) override;

private:
    void ask(int64_t from);
    bool send(const std::string& letter);

    std::string owner;
    MailPile letters;
    // One of his is on its way. Several boards may stand on the stage.
    bool sends = false;
    Waiting server{Waiting::Wheel}, nextPage{Waiting::Wheel}, post{Waiting::Wheel};
    engine::Ref<WritingLine> line;
    engine::Ref<XSTableView> list;
};
