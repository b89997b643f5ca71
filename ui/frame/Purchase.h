#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string>

namespace engine {
class Object;
}

// What the player sees when a purchase doesn't go through.
struct Refusal {
    enum Kind : uint8_t {
        Notice,    // a box with a button
        Passing,   // a notice that floats by
        GoldShort, // a question that leads to the gold dialog, and back to where he was
    };

    // The command's answer, and the key of the text, which may name the price.
    int32_t answer;
    const char* text;
    Kind kind = Notice;
};
void showRefusal(std::span<const Refusal> refusals, int32_t answer, int64_t price = 0);

// Something that costs money. The question names the price; the command pays and hands over, and answers 0 when it has.
//
//     constexpr Refusal refusals[] = {{shopAnswers::goldShort, "STRING_02008", Refusal::GoldShort},
//                                     {shopAnswers::noRoom, "STRING_02009"}};
//     askToBuy(this, {.question = StringWithFormat(BWLocalizedString("STRING_02005"), FormatNumber(price), name),
//                     .command = [index] { return shopDesk().buyInShoppingMallWithTypeAtIndex(_ShopPapers, index); },
//                     .refusals = refusals,
//                     .onBought = [this] { showPage(); }});
struct Purchase {
    std::string question;
    std::function<int32_t()> command;
    // The table outlives the question.
    std::span<const Refusal> refusals;
    std::function<void()> onBought = [] {};
    int64_t price = 0;
};
// Asks, and buys when the player agrees; nothing when his screen is gone by then.
void askToBuy(engine::Object* screen, const Purchase& purchase);
// At once.
void buyNow(const Purchase& purchase);

// A line for the question where VIPs pay less: his level, and the factor on the price. Empty for all others.
std::string vipPriceLine(float discount);
