/*
 * Lets one request run at a time, with the state of waiting as the only record of it.
 */
#include "ui/toolkit/Delivery.h"

#include "foundation/Global.h"
#include "ui/toolkit/MessageBox.h"

namespace {
constexpr float patience = 30;
}

void Delivery::order(const std::function<void()>& ask) {
    if (isUnderWay()) return;
    // Begins before ask(), so that an answer that comes within the call still finds it under way.
    waiting.begin(patience, {this, &Delivery::onSilence});
    ask();
}

bool Delivery::arrive() {
    // Has to be read before end(), which clears it.
    const bool expected = isUnderWay();
    waiting.end();
    return expected;
}

void Delivery::onSilence() { MessageBox::showOK(BWLocalizedString("STRING_211061")); }
