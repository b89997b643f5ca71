#pragma once

#include <array>

#include "ui/city/House.h"

class CityContainer;
struct YardWindow;

// The shipyard: seven windows for the player's ships. Each is built when he first opens it, and stays until he leaves.
class ShipyardView : public House {
public:
    explicit ShipyardView(CityContainer& hub);

    bool setHighlight(std::string_view key) override;

    // From one window to another.
    void showStoreForPapers();
    void showNewShip();
    // As by the button of his ships.
    void openNewShip();
    // The next one begins anew.
    void closeRemaking();

private:
    static constexpr size_t windowCount = 7;
    void open(engine::Object* button);
    void enter(size_t window);
    ViewLayer* window(size_t index);
    void chooseNewShip();

    std::array<engine::Ref<Button>, windowCount> buttons;
    std::array<engine::Ref<ViewLayer>, windowCount> windows;
};
