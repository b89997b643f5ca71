#pragma once

#include "ui/toolkit/Place.h"

// A row in the list beside what runs today: a picture, a name, what it takes, and a button.
class OfferRow : public XSTableViewCell {
public:
    // In layout points.
    static constexpr engine::Size rowSize{640, 106};

protected:
    explicit OfferRow(const char* caption);
    void show(const std::string& picture, const std::string& name, const std::string& costs);
    virtual void onPress() = 0;

private:
    const engine::Ref<engine::Sprite> icon;
    const engine::Ref<engine::Label> name;
    const engine::Ref<RichLabel> costs;
};

// The list, in the room that the activities leave.
engine::Ref<XSTableView> placeOffers(ViewLayer* screen, XSTableViewDataSource* source, float height = 426);
