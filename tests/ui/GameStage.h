#pragma once

#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "tests/GameFolder.h"
#include "tests/NewManagers.h"
#include "tests/engine/Stage.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/LoadingLayer.h"
#include "ui/toolkit/Veil.h"

// A running scene with the game's own pictures and texts, and with the root view's current layer, which is empty.
class GameStage : public Stage {
protected:
    GameStage() {
        renewManagers();
        layer = GameView::singleton()->getCurLayer();
        put(layer);
    }
    ~GameStage() override {
        FloatMessage::clearAllMessageBox();
        LoadingLayer::cleanupSingleton();
        Veil::cleanupSingleton();
        GameView::cleanupSingleton();
        engine::Files::setPackagePath("");
        engine::Files::setWritablePath("");
    }
    // A new game, as scripts and players have not touched it yet.
    static void beginGame() {
        GameModel* model = GameModel::singleton();
        model->loadBasicGameData();
        FunctionMgr::singleton()->initState();
        model->resetGameData();
        model->initNewGameInfo();
    }
    template <class T>
    engine::Ref<T> show(const engine::Ref<T>& piece, engine::Point place = {}) {
        piece->setPosition(place);
        layer->addChild(piece);
        return piece;
    }
    // At a layout point, as screens place things.
    void press(engine::Point place) { tap(place / engine::pixelsPerUnit); }
    // What the texts on a piece say, in drawing order.
    static std::string textsOf(const engine::Node& piece) {
        std::string all;
        for (const auto& child : piece.children()) {
            if (!child->isVisible()) continue;
            if (const auto label = dynamic_cast<const engine::Label*>(child.get())) all += label->text();
            all += textsOf(*child);
        }
        return all;
    }

    const GameFolder folder;
    engine::Ref<engine::Layer> layer;
};

// Counts its calls, and keeps what came with the last one.
struct Ear : engine::Object {
    void hear(engine::Object* object) { ++calls, last = object; }
    operator engine::Callback() { return {this, &Ear::hear}; }

    int calls = 0;
    engine::Object* last = nullptr;
};
