#pragma once

#include "ui/toolkit/QuestionBox.h"

// Somebody offers the captain a task. The sheet whirls onto the screen; when he accepts it flies into his task book, else
// it whirls away. The next offer may come while one is still flying.
class TaskTriggerLayer : public QuestionBox {
public:
    // On the layer that is current now.
    static TaskTriggerLayer* showConfirmCancel(const std::string& title, const std::string& text,
                                               const engine::Callback& onConfirm, const engine::Callback& onCancel);
    TaskTriggerLayer();

    void show() override;
    void hide() override;

private:
    void onFirstClicked() override;
    void onArrived() { menu->setTouchEnabled(true); }
    void onGone() { hideWithStyle(_HideStyleNone); }

    engine::Ref<engine::Label> title;
    bool accepted = false;
};
