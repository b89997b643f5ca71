/*
 * Writes a title in the given colour, then looks up its honour number; if that is in the table,
 * the words turn golden and get the matching laurel. An empty title leaves the node empty.
 */
#include "ui/toolkit/Honour.h"

#include "controller/ActivityCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr struct {
    int32_t honour;
    const char* picture;
} laurels[] = {
    {1001, "gui-achieve-icon-top01.png"},
    {1002, "gui-achieve-icon-top02.png"},
    {1003, "gui-achieve-icon-top03.png"},
};
constexpr engine::Color gold{255, 144, 0};
constexpr float laurelWidth = 40;

} // namespace

Honour::Honour(const std::string& title, int32_t color, float room) {
    if (title.empty()) return;
    const auto words = placeWords(this, title, {}, room - laurelWidth, sizes::normal, color, Align::Center);
    const int32_t honour = activityDesk().GetHonorIndex(title);
    for (const auto& laurel : laurels) {
        if (laurel.honour != honour) continue;
        words->setColor(gold);
        // Half a laurel to the right, so that both together stay centred: words 100 wide reach
        // from -30 to 70, and the laurel around -50 fills -70 to -30.
        words->setPositionInPixels({laurelWidth / 2, 0});
        placePicture(this, laurel.picture, {-words->contentSizeInPixels().width / 2, 0});
    }
}
