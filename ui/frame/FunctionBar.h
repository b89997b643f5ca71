#pragma once

#include <array>
#include <string_view>

#include "platform/engine/Callback.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// The drawer in the lower left corner with all that is the captain's own: his bag, his officers, his treasures, the
// collection book and the system menu. The store is at the upper right. What a button opens lies over the bar's screen,
// and the ship waits meanwhile.
class FunctionBar : public Listening<engine::Layer> {
public:
    // Who has something beside the drawer hears when it opens and closes.
    explicit FunctionBar(const engine::Callback& onDrawer = nullptr);

    void show();
    void hide();
    bool isDrawerOpen() const { return drawer->isVisible(); }
    // The store, on one of its tabs, over the screen that is open: an officer's lessons are bought there.
    void onShowStore(int32_t tab);
    // False when nothing of that name is there to point at.
    bool setHighlight(std::string_view key);

    // --- What is open closes itself with these ---
    void onPackageClose();
    void onAdjutantManageClose();
    void onShowroomReturn();
    void onCollectClose();
    void onStoreReturn();
    void onStoreReturn2();

    void updateFromUnlock() override;

private:
    enum Door : size_t { Package, Adjutants, Showroom, Collection, SystemMenu, Store, count };
    struct DoorRow;
    static const std::array<DoorRow, Door::count> doors;

    void placeDrawer();
    void onDoorClicked(Button* button);
    void open(Door door);
    // In the place of what the door has opened before.
    void put(Door door, const engine::Ref<ViewLayer>& screen);
    void close(Door door);

    engine::Callback onDrawer;
    engine::Ref<Button> showButton, hideButton;
    engine::Ref<engine::Layer> drawer;
    std::array<engine::Ref<Button>, Door::count> buttons;
    std::array<engine::Ref<ViewLayer>, Door::count> screens;
};
