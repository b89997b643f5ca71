#pragma once

#include <vector>

#include "model/Award.h"
#include "ui/toolkit/Button.h"
#include "ui/toolkit/Popup.h"

// What a day or a purchase brings, one thing below the other with what each is good for. An award box opens its own card
// when it is touched. The list leaves when it is closed.
class AwardList : public Popup {
public:
    // The picture stands beside the title.
    AwardList(const std::string& title, std::string_view picture, float scale,
              const std::vector<_GameAward>& awards);

    void onHidden() override { removeFromParent(); }

private:
    void addLine(const _GameAward& award);
    void addText(const std::string& text, float indent);
    void onBoxClick(Button* box);

    // Where the next line stands.
    float y;
};
