#pragma once

#include "ui/frame/Purse.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/TabPages.h"

// What runs today: activities and things for things, the hot sale, the awards for coming back each day, and those for
// buying gold.
class ActivityLayer : public Listening<ViewLayer> {
public:
    // In port; the callback belongs to its close button.
    explicit ActivityLayer(const engine::Callback& onClose);
    // On the way into the game: only the awards for coming back. It closes itself.
    ActivityLayer();

    // On his way there.
    static void readPicturesAhead();
    void updateFromPackage() override;

private:
    explicit ActivityLayer(int priority);
    void onPageClick(int tab);
    void close() { removeFromParent(); }

    const Sheets pictures{"gui-shipyard-1", "gui-activity", "gui-achieve", "gui-task"};
    TabPages pages;
    const engine::Ref<engine::Menu> menu;
    // Below the activities stand his medals, below all else his purse.
    engine::Ref<engine::Layer> medals;
    engine::Ref<engine::Label> medalCount;
    engine::Ref<Purse> purse;
};
