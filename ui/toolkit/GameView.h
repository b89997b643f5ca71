#pragma once

#include <cstdint>
#include <vector>

#include "platform/engine/Layer.h"
#include "platform/engine/Texture.h"

// The root view: shows one top-level screen at a time, and drives the whole game from its frame update. Every
// popup is a child of its current layer.
class GameView : public engine::Layer {
public:
    static engine::Ref<GameView> singleton();
    static void cleanupSingleton();
    GameView();
    // Begins to read what the first screen shows, while the window opens.
    static void readPicturesAhead();

    engine::Layer* getCurLayer() const { return curLayer.get(); }
    // Where a point of the screen, or a finger, lies on the current layer.
    engine::Point convertToGameSpace(engine::Point onScreen) const { return curLayer->toNodeSpace(onScreen); }
    engine::Point convertTouchToGameSpace(const engine::Touch& touch) const;

    // The challenge's name bounces onto the screen and flies apart; then the callback comes.
    void showChallengeBeginEffect(const engine::Callback& onEnd,
                                  const engine::Ref<engine::Object>& object = nullptr);
    void onEnterChallengeEffectEnd();

    void onEnter() override;
    void update(float seconds) override;

private:
    // The pieces that every screen uses stay loaded.
    void initResouce();

    std::vector<engine::Ref<engine::Texture>> residentPictures;
    engine::Ref<engine::Layer> curLayer;
};

// The app's Java part reports that the player has shared the game.
extern "C" void BWShareSuccess();

// Holds the player's ship on the sea map, or lets it sail on. It sails while no reason holds it: each is a bit of its
// own.
extern "C" void BWSetActive(bool active, int32_t reason);
