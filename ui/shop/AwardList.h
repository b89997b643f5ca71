#pragma once

#include <vector>

#include "model/Award.h"
#include "ui/toolkit/Button.h"
#include "ui/toolkit/Popup.h"

// Money and fame first, and of each the first award; then the things. So they stand in rows and lists.
std::vector<_GameAward> awardsInOrder(const std::vector<_GameAward>& awards);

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
