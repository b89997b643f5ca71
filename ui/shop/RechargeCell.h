#pragma once

#include <array>

#include "ui/toolkit/Place.h"

// One award for buying gold.
class RechargeCell : public XSTableViewCell {
public:
    // In layout points. The rest of a row parts it from the next.
    static constexpr engine::Size rowSize{856, 180};
    RechargeCell();

    void updateRecharge(int32_t row);

private:
    void onGetClick();
    void onGoGet();

    engine::Ref<engine::Sprite> picture;
    engine::Ref<engine::Label> title, progress, period, fresh;
    engine::Ref<RichLabel> condition;
    struct Award {
        engine::Ref<engine::Sprite> frame, icon;
        engine::Ref<engine::Label> number;
    };
    std::array<Award, 4> awards;
    engine::Ref<Button> get;
};

// The kinds of purchases that count, in pictures and words.
const char* rechargePicture(int32_t kind);
std::string rechargeTitle(int32_t kind);
