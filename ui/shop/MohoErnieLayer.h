#pragma once

#include <array>

#include "model/Award.h"
#include "platform/engine/Particles.h"
#include "ui/frame/LeaveBar.h"
#include "ui/shop/AwardCard.h"
#include "ui/toolkit/Delivery.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"

// The wheel that opens an award box: eight awards, a pointer that turns for six seconds, and a lever. The first turn
// takes the box, each further one gold or a medal, and puts back what was won before. The award is the player's when he
// takes it; the box is remembered until then, so that a letter can make up for it.
class MohoErnieLayer : public Listening<ViewLayer> {
public:
    // The callback comes when the bag has changed: the box has left it, or the wheel is over. It leaves by itself.
    MohoErnieLayer(int32_t box, const engine::Callback& onChange);

    void onEnter() override;
    void onExit() override;
    void eventGetMohoDataFinish() override;

private:
    void placeWheel();
    void placeMachine();
    void loadItem();
    void placeSector(int32_t number, const _GameAward& award);
    void onItemClick(Button* sector);

    // --- A turn ---
    void onHandClick();
    int32_t draw(bool again);
    void turn();
    void updateLight(float);
    void onErnieOver();
    // What can be pressed while the wheel stands.
    void showRest();

    // --- How it ends ---
    _GameAward won() const { return awardAt(award); }
    _GameAward awardAt(int32_t number) const;
    void onGetAwardClick();
    void onCloseClick();
    void close();

    const Sheets pictures{"gui-moho", "gui-common"};
    const int32_t box;
    const engine::Callback onChange;
    // The place of the award that waits for him, and of the one on which the pointer will stop; -1 for none.
    int32_t award = -1, drawn = -1;
    // Where the pointer stood before this turn.
    float before = 0;

    engine::Ref<engine::Sprite> wheel, pointer;
    std::array<engine::Ref<engine::Sprite>, 8> lights;
    int32_t lit = 0;
    engine::Ref<engine::MenuItem> lever, take;
    engine::Ref<LeaveBar> way;
    engine::Ref<AwardCard> card;
    Delivery contents;
};
