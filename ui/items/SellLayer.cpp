/*
 * Asks how many of a thing to sell and keeps the count and the sum in step with the choice.
 * HowMany reports each number to follow and the confirmation to agree, which passes the final
 * number to sell in the derived class.
 */
#include "ui/items/SellLayer.h"

#include <algorithm>

#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "ui/toolkit/Place.h"

namespace {
constexpr int dialogZ = 60;
}

SellLayer::SellLayer(const Ware& ware)
    : HowMany(BWLocalizedString("STRING_4020"), nullptr, [this](int number) { follow(number); }), ware(ware) {
    placeText(this, ware.name, {480, 460}, fonts::normal, inks::brown, Align::Center, 400);
    const auto line = [&](const char* caption, engine::Point place, float number, bool paid) {
        placeText(this, BWLocalizedString(caption), place, fonts::normal, inks::brown, Align::Left, 80);
        if (paid) placePicture(this, ware.coin, {number - 24, place.y + 2});
        return placeText(this, "", {number, place.y}, fonts::normal, inks::umber, Align::Left, 700 - number);
    };
    each = line("STRING_4015", {256, 380}, 376, true);
    count = line("STRING_4017", {256, 330}, 376, false);
    total = line("STRING_4018", {448, 330}, 586, true);
    each->setText(FormatNumber(ware.price));
    onConfirm = {this, &SellLayer::agree};
}

void SellLayer::openOver(engine::Node* screen) {
    screen->addChild(this, dialogZ);
    // The choice starts at 1 and never has an upper end below 1, even if "most" is 0. Larger
    // stocks are cut to what an int can hold.
    ask(1, int(std::clamp<int64_t>(ware.most, 1, INT32_MAX)), 1);
}

void SellLayer::follow(int number) {
    count->setText(std::to_string(number));
    // The price has 64 bits, so the product is reckoned in 64 bits too.
    total->setText(FormatNumber(number * ware.price));
}

void SellLayer::agree() {
    sell(number());
    SoundManager::singleton()->SoundPlay("sd-exchange-01.wav");
}
