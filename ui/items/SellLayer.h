#pragma once

#include <string>

#include "platform/engine/Label.h"
#include "ui/toolkit/HowMany.h"

// The captain sells some of a thing: what one brings, how many, and what he gets for them. It belongs to the screen over
// which it opens, and is gone when he has answered.
class SellLayer : public HowMany {
public:
    struct Ware {
        std::string name;
        // What he is paid in.
        const char* coin = "coin-icon-small.png";
        int64_t price = 0, most = 1;
    };
    explicit SellLayer(const Ware& ware);

    void openOver(engine::Node* screen);
    void onHidden() override { removeFromParent(); }

protected:
    virtual void sell(int number) = 0;

private:
    void agree();
    void follow(int number);

    const Ware ware;
    engine::Ref<engine::Label> each, count, total;
};
