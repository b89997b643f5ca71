#pragma once

#include <vector>

#include "ui/battle/AttackShow.h"
#include "ui/battle/BattleGuide.h"
#include "ui/battle/BattleHud.h"
#include "ui/battle/BattleOrders.h"
#include "ui/battle/Battleground.h"
#include "ui/battle/CameraSweep.h"
#include "ui/battle/SkillShow.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/ViewLayer.h"

class SceneMapLayer;

// The screen of a battle, over the sea on which it is fought. It shows the places that matter, takes the player's orders,
// and lets him watch each round.
class BattlefieldLayer : public Listening<ViewLayer> {
public:
    explicit BattlefieldLayer(SceneMapLayer& sea);
    // There may be a battle with ships of these types. His own are known.
    static void readPicturesAhead(const std::vector<uint32_t>& shipTypes);
    // As soon as the player can do something.
    void showGuide();

    void onEnter() override;
    void onExit() override;
    void update(float seconds) override;
    bool touchBegan(engine::Touch& touch) override;
    void touchMoved(engine::Touch& touch) override;
    void touchEnded(engine::Touch& touch) override;
    void touchCancelled(engine::Touch& touch) override { touchEnded(touch); }

    void eventRoundOver() override;
    void eventAttackEffectResult(const _AttackEffect& attack) override;
    void eventBattleSceneInfo(const _BattleInfo& news) override;
    void eventEnmemyUseMilitarySkill(const _skillUse& use) override;
    void eventMilitarySkillOver(const _skillUse& use) override;
    void updateSkillCountDownInfo(const _updateSkillCountDownInfo& rest) override { skills.countDown(rest); }
    void eventExcavationCountdown(int32_t seconds) override;
    void eventInviteGameMessage(const _Message& message) override;
    void worldBossFightFinish() override;
    void eventEndBattle() override;

private:
    void showHud();
    engine::Point onSea(const engine::Touch& touch) const;
    void pan(engine::Point way);

    void onRoundBeginClick();
    void onShipListClick(engine::Node* card);
    void onSkillClick(engine::Node* button);
    void onSkillEffectEnd();
    void onBossLeft();

    SceneMapLayer& sea;
    // They stay loaded as long as the battle.
    const std::vector<engine::Ref<engine::Texture>> sheets;
    CameraSweep sweep;
    const engine::Ref<Battleground> waters;
    AttackShow attacks;
    SkillShow skills;
    BattleOrders orders;
    // None before the sweep is over.
    engine::Ref<BattleHud> hud;
    engine::Ref<BattleGuide> guide;
    bool isSwept = false, isClosed = false, isGuideWanted = false;
    // Of the officer's, that he casts at the moment.
    int32_t castSlot = 0;
    engine::Point lastTouch;
};
