#pragma once

#include "platform/engine/Menu.h"
#include "ui/toolkit/QuestionBox.h"

// Tells or asks the player something, in the middle of the screen; nothing beneath reacts until he answers. The
// callbacks get the user object:
//
//     MessageBox::showOK(BWLocalizedString("STRING_2302"));
//     MessageBox::showConfirmCancel(question, {this, &Market::onSell}, nullptr, goods);
class MessageBox : public QuestionBox {
public:
    // Without a caption the button says "OK".
    static MessageBox* showOK(const std::string& text, const engine::Callback& onOK = nullptr,
                              const engine::Ref<engine::Object>& userObject = nullptr,
                              const std::string& caption = "");
    // "Yes" and "No".
    static MessageBox* showConfirmCancel(const std::string& text, const engine::Callback& onConfirm,
                                         const engine::Callback& onCancel = nullptr,
                                         const engine::Ref<engine::Object>& userObject = nullptr);
    static MessageBox* showFree(const std::string& text, const std::string& caption1, const std::string& caption2,
                                const engine::Callback& onFirst, const engine::Callback& onSecond = nullptr,
                                const engine::Ref<engine::Object>& userObject = nullptr);
    // The player has to choose coins or gold before he can confirm.
    static MessageBox* showLotteryMsg(const std::string& text, const engine::Callback& onConfirm,
                                      const engine::Callback& onCancel, const engine::Callback& onChooseCoin,
                                      const engine::Callback& onChooseGold,
                                      const engine::Ref<engine::Object>& userObject = nullptr);

    MessageBox();
    void show() override;
    void onHidden() override;

private:
    void setButtons(const std::string& caption1, const std::string& caption2);
    void onFirstClicked() override;
    void onCoinClicked() { choose(coin, onChooseCoin); }
    void onGoldClicked() { choose(gold, onChooseGold); }
    void choose(const engine::Ref<engine::ToggleItem>& choice, const engine::Callback& callback);
    engine::Ref<engine::ToggleItem> makeChoice(const char* icon, int64_t price, float height,
                                               const engine::Callback& onPress);

    engine::Ref<engine::ToggleItem> coin, gold;
    engine::Callback onChooseCoin, onChooseGold;
};
