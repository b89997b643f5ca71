/*
 * Writes names as text: the game's own in a raised font, a captain's as words with a shadow drawn
 * behind them.
 */
#include "ui/sea/SeaName.h"

#include "ui/toolkit/Place.h"

void placeSeaName(engine::Node* parent, const std::string& name, engine::Point place, engine::Color color) {
    placeText(parent, name, place, fonts::raisedSmall)->setColor(color);
}

float placeCaptainName(engine::Node* parent, const std::string& name, engine::Point place) {
    constexpr float room = 200;
    constexpr engine::Point shadow{1.5f, -1.5f};
    float width = 0;
    // The shadow goes first, so that the white words lie over it.
    for (const bool isShadow : {true, false}) {
        const auto words = placeWords(parent, name, isShadow ? place + shadow : place, room, sizes::small,
                                      inks::leather, Align::Center);
        words->setColor(isShadow ? engine::black : engine::white);
        width = words->contentSizeInPixels().width;
    }
    return width;
}
