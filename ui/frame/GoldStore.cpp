/*
 * Opens the gold dialog on the current layer, at once or after a confirmed question, and keeps
 * hold of it until it closes.
 */
#include "ui/frame/GoldStore.h"

#include "platform/engine/Layer.h"
#include "ui/frame/BuyGoldLayer.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/MessageBox.h"

namespace {
constexpr int storeZ = 89;
}

GoldStore* GoldStore::singleton() {
    static const auto store = engine::make<GoldStore>();
    return store.get();
}

void GoldStore::open() { singleton()->show(); }

void GoldStore::offer(const std::string& question) {
    MessageBox::showConfirmCancel(question, {singleton(), &GoldStore::show});
}

void GoldStore::show() {
    // Removes a dialog that is still open, so a second call replaces it instead of stacking
    // another on top.
    close();
    dialog = engine::make<BuyGoldLayer>(engine::Callback{this, &GoldStore::close});
    currentLayer()->addChild(dialog, storeZ);
    dialog->show();
}

void GoldStore::close() {
    if (dialog) dialog->removeFromParent();
    dialog = nullptr;
}
