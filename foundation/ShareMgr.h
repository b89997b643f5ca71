#pragma once

#include <string>
#include <string_view>

// What players send out of the game: the share text, which the server words, and their feedback.
class ShareMgr {
public:
    static ShareMgr* singleton();

    // Lets the player choose where to share the text.
    void shareToForeignSNS();
    // An e-mail to the makers, addressed and begun.
    void showFeedback();

    std::string shareText;
};

// A box with a title and a text; the game goes on behind it. Without both it says that the game's data are
// damaged.
void ExitMsgBox(std::string_view title, std::string_view text);
// The same, and always exactly these texts.
void TipMsgBox(std::string_view title, std::string_view text);
