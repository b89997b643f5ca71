#pragma once

#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Place.h"
#include "world/OtherPlayers.h"

class LetterLayer;
class PresentView;

// On board with a friend: his ships, his officer and his title. The player can give him something, ask him for
// something, or leave a letter.
class VisitFriendView : public ViewLayer {
public:
    VisitFriendView(const _visitFriend& shown, const engine::Callback& onClose);

private:
    void placeFriend(const _visitFriend& shown);
    void placeShips(const _visitFriend& shown);
    void placeOfficer(const _DBAdjutant& officer);
    void openPresents(bool asks);
    void onPresentClick() { openPresents(false); }
    void onDemandClick() { openPresents(true); }
    void onLeaveMsgClick();

    const Sheets pictures{"gui-stren", "gui-achieve"};
    const std::string friendID;
    engine::Ref<PresentView> presents;
    engine::Ref<LetterLayer> board;
};
