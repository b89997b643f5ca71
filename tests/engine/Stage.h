/*
 * Gives tests a scene that is already running in the shared director: put() adds nodes to it,
 * play() steps it and tap() sends a touch down and up at one point.
 */
#pragma once

#include <gtest/gtest.h>

#include "platform/engine/Director.h"
#include "platform/engine/Node.h"

// A running scene without a window, stepped by hand.
class Stage : public testing::Test {
protected:
    Stage() { director.runScene(scene); }
    // The director outlives the test, so it has to let go of the scene here.
    void TearDown() override { director.runScene(nullptr); }

    template <class T>
    engine::Ref<T> put(const engine::Ref<T>& node, int z = 0) {
        scene->addChild(node, z);
        return node;
    }
    void play(int frames) {
        while (frames-- > 0) director.step(frame);
    }
    void tap(engine::Point point) {
        director.touchDown(0, point);
        director.touchUp(0, point);
    }

    static constexpr float frame = 1.0f / 30;
    engine::Director& director = engine::Director::singleton();
    const engine::Ref<engine::Node> scene = engine::make<engine::Node>();
};
