#pragma once

#include <functional>
#include <string>

#include "ui/toolkit/GlideLayer.h"
#include "ui/toolkit/ViewLayer.h"

// Asks the player how many: a slider, the screen's own lines that follow it, and two buttons. The screen places its
// lines on it, and writes them anew in the function that it gives:
//
//     buying = engine::make<HowMany>("Buy", engine::Callback{this, &Market::buy}, [this](int) { showSum(); });
class HowMany : public ViewLayer, public GlideDelegate {
public:
    HowMany(const std::string& caption, const engine::Callback& onConfirm, std::function<void(int)> follow);

    void ask(int minimum, int maximum, int start);
    int number() const { return slider->getCurrentNum(); }
    // He can't pay for so many.
    void setPossible(bool on) { confirm->setEnabled(on); }

    void onValueChanged(GlideLayer*, int value) override { follow(value); }

protected:
    // For a screen that derives from it: its base doesn't know it yet.
    engine::Callback onConfirm;

private:
    void onConfirmed();

    const std::function<void(int)> follow;
    engine::Ref<GlideLayer> slider;
    engine::Ref<Button> confirm;
};
