#pragma once

#include "ui/social/MailPile.h"
#include "ui/toolkit/Place.h"

// The kinds of mail, as their tabs stand.
enum class MailKind : uint8_t { Letter, Present, Wish, News, count };

// A mail in the list: when it came, from whom, what it says, and what he can do with it.
class MessageDataCell : public XSTableViewCell {
public:
    // The buttons carry the mail's record as their tags.
    struct Orders {
        engine::Callback reply, agree, reject, take, remove;
    };
    explicit MessageDataCell(const Orders& orders);
    void show(const Mail& mail, MailKind kind);

private:
    void showButtons(const Mail& mail, MailKind kind);
    void write(const Mail& mail, MailKind kind);

    const engine::Ref<engine::Label> title;
    // Made anew for each mail.
    const engine::Ref<engine::Node> words;
    engine::Ref<engine::Menu> menu;
    engine::Ref<Button> reply, agree, reject, take, remove;
};
