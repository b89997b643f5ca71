#pragma once

#include "platform/engine/Label.h"
#include "platform/engine/Menu.h"
#include "platform/engine/Sprite.h"
#include "ui/toolkit/GlideLayer.h"
#include "ui/toolkit/ViewLayer.h"
#include "ui/toolkit/XSTableView.h"

// What the shops of the gallery sell.
struct Ware {
    const char* icon;
    const char* name;
    int stock, price;
};
const Ware& wareAt(uint32_t index);

// A screen as the game has them: the player chooses a ware and how much of it. Also as a dialog over another screen,
// with the list alone.
class Market : public ViewLayer, public XSTableViewDataSource, public XSTableViewDelegate, public GlideDelegate {
public:
    enum class Form { Screen, Dialog };
    Market(Form form, uint32_t count);
    // Puts it on the stage and lets it come to rest.
    static engine::Ref<Market> open(engine::Layer* stage, Form form, uint32_t count = 40);

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override { return count; }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView*, XSTableViewCell* cell) override;
    void onValueChanged(GlideLayer*, int quantity) override;

private:
    void buildScreen();
    void buildDialog();
    void addTitle(const std::string& title, engine::Point close);
    void addList(engine::Point corner);
    void onClose() { hide(); }

    const uint32_t count;
    engine::Ref<engine::Menu> menu;
    engine::Ref<GlideLayer> slider;
    uint32_t chosen = 0;
    // Of the chosen ware.
    engine::Ref<engine::Sprite> picture;
    engine::Ref<engine::Label> name, price;
};
