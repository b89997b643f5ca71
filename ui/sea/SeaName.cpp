#include "ui/sea/SeaName.h"

#include "ui/toolkit/Place.h"

void placeSeaName(engine::Node* parent, const std::string& name, engine::Point place, engine::Color color) {
    constexpr int32_t smallWithRim = 3;
    placeText(parent, name, place, smallWithRim)->setColor(color);
}

void placeCaptainName(engine::Node* parent, const std::string& name, engine::Point place) {
    constexpr float room = 200;
    constexpr engine::Point shadow{1.5f, -1.5f};
    for (const bool isShadow : {true, false}) {
        const auto words = placeWords(parent, name, isShadow ? place + shadow : place, room, 2, 1, Align::Center);
        words->setColor(isShadow ? engine::black : engine::white);
    }
}
