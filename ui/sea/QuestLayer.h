#pragma once

#include "ui/toolkit/EntitySprite.h"
#include "ui/toolkit/ViewLayer.h"

// The captain searches the sea around his ship: what it costs, a look through the spyglass, and what he has found. It is
// made once and shown for each search.
class QuestLayer : public ViewLayer {
public:
    // A dig begins.
    explicit QuestLayer(const engine::Callback& onGoExcavation);
    void show() override;

private:
    void updateQuest();
    void onSureClicked();
    void onCancleClicked();
    void showQuestAnimation();
    void showResult();

    const engine::Callback onGoExcavation;
    engine::Ref<EntitySprite> spyglass;
};
