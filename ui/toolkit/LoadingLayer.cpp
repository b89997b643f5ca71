/*
 * Keeps one loading picture and hangs it on whatever layer is current. showWithDelegate() makes it
 * visible, picks a captain to name and stores the callback, which an action calls later through
 * onDrawn(). The picture stays up until someone calls hide().
 */
#include "ui/toolkit/LoadingLayer.h"

#include <algorithm>

#include "controller/ActivityCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/RichLabel.h"

using engine::Ref;

namespace {

// This reference keeps the picture alive while it has no parent.
Ref<LoadingLayer> instance;
constexpr int loadingZ = 80;
constexpr engine::Color nameColor{255, 144, 0};

} // namespace

LoadingLayer* LoadingLayer::singleton() {
    if (!instance) instance = engine::make<LoadingLayer>();
    // Checked at each call, since the picture may have lost its parent since the last one; it then
    // goes onto the layer that is current now.
    if (!instance->parent()) currentLayer()->addChild(instance, loadingZ);
    return instance.get();
}

void LoadingLayer::cleanupSingleton() {
    // Dropping the reference alone would leave the picture on its parent, which holds it too.
    if (instance) instance->removeFromParent();
    instance = nullptr;
}

LoadingLayer::LoadingLayer() {
    setVisible(false);
    placePicture(this, "loading.png", {960, 0})->setAnchor({1, 0});
    const auto strip = placePicture(this, "masker.png", {480, 320});
    strip->setScale(9, 1.2f);
    strip->setColor({44, 31, 14});
    placeText(this, BWLocalizedString("ACHIEVEMENT_0001"), {480, 350}, fonts::normal, inks::cream);
    title = RichLabel::labelWithSize({320, 30}, BWFontBMPName(fonts::normal));
    title->setColor(nameColor);
    title->setPosition({240, 160});
    addChild(title);
    name = engine::make<engine::SystemLabel>("", BWDefaultBoldFontName(), BWDefaultFontSize(sizes::small));
    name->setColor(nameColor);
    name->setPosition({240, 145});
    addChild(name);
}

void LoadingLayer::showWithDelegate(const engine::Callback& onShown, const Ref<engine::Object>& object) {
    setVisible(true);
    nameCaptain();
    ending = {onShown, object};
    // Drops a call still waiting from an earlier show, which would otherwise run the new ending a
    // second time.
    stopActions();
    // This frame draws the picture, the next one calls.
    run(engine::actions::call({this, &LoadingLayer::onDrawn}));
}

void LoadingLayer::nameCaptain() {
    const int32_t captains = activityDesk().GetAchieveTopPlayerAmount();
    if (captains < 1) return title->setText(BWLocalizedString("ACHIEVE_012"));
    // The cap of 2 keeps to the first three places, and fewer captains lower it: with two of them
    // the bound is 1.
    const int32_t place = randomIntBetween(0, std::min(captains - 1, 2));
    // Places count from 0 for the player's name but from 1 for the picture and the honour: place 0
    // takes top01, honour 1 and player 0.
    title->setText(StringWithFormat("<image=gui-achieve-icon-top0%d.png>%s", place + 1,
                                    activityDesk().GetHonorByLeaderSort(place + 1)));
    name->setText(activityDesk().GetAchieveTopPlayer(place).name);
}
