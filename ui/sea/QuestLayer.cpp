/*
 * Leads the player through one search of the sea. show holds the ship and asks whether he will
 * pay; if he agrees, a spyglass plays above his ship for a second, and then showResult does the
 * search and tells what came of it. Refusing, lacking the coins or closing a result that is no dig
 * goes through onCancleClicked, which frees the ship and hides the layer. A dig is handed to the
 * callback given to the constructor.
 */
#include "ui/sea/QuestLayer.h"

#include "controller/ChallengeCommands.h"
#include "controller/DigCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "online/AchieveStatistics.h"
#include "script/ScriptMgr.h"
#include "ui/items/ExcavateLayer.h"
#include "ui/sea/Sailing.h"
#include "ui/sea/ShipSprite.h"
#include "ui/sea/SpriteLayer.h"
#include "ui/sea/WorldLayer.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/TRMessageBox.h"

namespace {

// Above the sea's own buttons.
constexpr int questPriority = -148;

// What the scouting skill makes of the full price; a fraction of a coin is cut off.
int64_t price() { return int64_t(SkillTotalMgr::forPlayer(skills::scouting, float(digDesk().coinForExploring()))); }

} // namespace

QuestLayer::QuestLayer(const engine::Callback& onGoExcavation) : onGoExcavation(onGoExcavation) {
    setTouchPriority(questPriority);
    setTouchEnabled(true);
    setVisible(false);
}

void QuestLayer::show() {
    ViewLayer::show();
    // The ship stays held until sailOn is called, so each way out of the layer has to see to that
    // or leave it to whoever takes over.
    holdShip();
    updateQuest();
}

void QuestLayer::updateQuest() {
    const int64_t full = digDesk().coinForExploring(), asked = price();
    const engine::Callback back{this, &QuestLayer::onCancleClicked};
    if (playerDesk().gamePlayer().coins < asked)
        return void(TRMessageBox::showOK(BWLocalizedString("STRING_5013"), back));
    std::string coins = FormatNumber(asked);
    // Only a changed price gets the coloured addition: with a full price of 100 and 80 asked, the
    // text reads 80 and then (-20).
    if (asked != full)
        coins += StringWithFormat("<color=0,150,50>(-%s)<color=default>", FormatNumber(full - asked));
    TRMessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_5003"), coins),
                                    {this, &QuestLayer::onSureClicked}, back);
}

void QuestLayer::onCancleClicked() {
    sailOn();
    hideWithStyle(_HideStyleNone);
}

void QuestLayer::onSureClicked() {
    // Requested before the wait, so that the second of animation can be used for reading the
    // pictures.
    ExcavateLayer::readPicturesAhead();
    showQuestAnimation();
    // The search itself waits for showResult; nothing is found or spent in this method.
    run(engine::actions::sequence(
        {engine::actions::wait(1), engine::actions::call({this, &QuestLayer::showResult})}));
    ScriptMgr::singleton()->onExplore();
    if (!challengeDesk().isInChallenge()) AchieveStatistics::singleton()->AddStatisticsExploreSea();
}

void QuestLayer::showQuestAnimation() {
    const WorldLayer* world = GameView::singleton()->world();
    ShipSprite* ship = world && world->getSprites() ? world->getSprites()->getMyShip() : nullptr;
    // Without a ship on the screen there is no spyglass, but the result still comes after the
    // wait.
    if (!ship) return;
    engine::SpriteFrames::load("Explore.plist");
    spyglass = engine::make<EntitySprite>();
    spyglass->animations.addAnimationFromFile("explore.amt.plist", "play");
    spyglass->setAnimation("play");
    // Above the masts, which larger ships have higher.
    constexpr uint32_t lastSmallShip = 132005;
    const bool isLarge = shipDesk().gameShipInFleetAtIndex(0).id > lastSmallShip;
    // The spyglass is a child of the ship, so these places are relative to her and it moves with
    // her.
    spyglass->setPosition(isLarge ? engine::Point{30, 55} : engine::Point{22.5f, 50});
    ship->addChild(spyglass);
}

void QuestLayer::showResult() {
    // It may be null here, if there was no ship to put it on.
    if (spyglass) spyglass->removeFromParent();
    spyglass = nullptr;
    const _GameExploration found = digDesk().exploreAtSea(playerDesk().gamePlayer().position);
    const bool begins = found.result == exploreAnswers::dig;
    // In a challenge a dig is offered to the challenge first. If it takes it, the layer closes
    // without a message and without calling sailOn.
    if (begins && challengeDesk().isInChallenge() && challengeDesk().onPlayerEnterQuest())
        return hideWithStyle(_HideStyleNone);
    constexpr struct {
        int32_t result;
        const char* text;
    } results[] = {{exploreAnswers::nothing, "STRING_5007"}, {exploreAnswers::supply, "STRING_5005"},
                   {exploreAnswers::dig, "STRING_5008"},     {exploreAnswers::coinsShort, "STRING_5013"},
                   {exploreAnswers::missed, "STRING_5014"},  {exploreAnswers::cantReadMap, "STRING_5012"}};
    for (const auto& row : results) {
        if (row.result != found.result) continue;
        const std::string text = StringWithFormat(BWLocalizedString(row.text), found.supply);
        // Only a dig goes on to the excavation; after the other results the OK button does the
        // same as a refusal and lets the ship sail.
        TRMessageBox::showOK(text, begins ? onGoExcavation : engine::Callback{this, &QuestLayer::onCancleClicked});
    }
}
