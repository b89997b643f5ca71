/*
 * Builds the whole board at once, hides its parts, and uncovers them by piece number. The
 * constructor adds the pieces to hidden in the order in which they are shown, so an entry's index
 * is its number. The caller counts the pieces and waits the seconds that reveal answers.
 */
#include "ui/levels/ResultBar.h"

#include "controller/ChallengeCommands.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "platform/engine/Action.h"
#include "ui/toolkit/Place.h"

using engine::Point;

namespace {

// Pieces 0 to 2 are the lines of points, 3 is their sum, 4 is the experience and 5 to 7 are the
// stars.
constexpr int32_t learnt = 4, firstStar = 5;

} // namespace

ResultBar::ResultBar(const _GameChallengeResult& result) : stars(result.level) {
    setPicture("result-bar.png");
    placePicture(this, BWLocalizedStringNeedPrefix("result-title.png"), {150, 436});
    const auto line = [this](const std::string& caption, const std::string& number, float y) {
        hidden.push_back({placeText(this, caption, {26, y}, fonts::normal, inks::straw, Align::Left, 160),
                          placeText(this, number, {274, y}, fonts::normal, inks::cream, Align::Right, 86)});
    };
    // The lines go down in steps of 42: 364, 322, 280.
    float y = 364;
    for (const auto& part : result.lines) {
        line(part.caption, FormatNumber(part.score), y);
        y -= 42;
    }
    hidden.push_back(
        {placeText(this, FormatNumber(result.total), {150, 206}, fonts::blow, inks::cream, Align::Center, 250)});
    if (result.experience > 0) line(BWLocalizedString("STRING_01008"), "+" + FormatNumber(result.experience), 126);
    else hidden.emplace_back();
    for (int32_t i = 0; i < 3; ++i) {
        const auto star = placePicture(this, "grade-icon.png", {60 + 90 * float(i), 62});
        // A star that wasn't earned is still a piece, only dark and half transparent.
        if (i >= stars) {
            star->setColor({50, 50, 50});
            star->setOpacity(150);
        }
        hidden.push_back({star});
    }
    for (const auto& piece : hidden)
        for (const auto& part : piece) part->setVisible(false);
}

float ResultBar::reveal(int32_t piece) {
    using namespace engine::actions;
    constexpr float flight = 0.3f, pause = 0.3f, shortPause = 0.1f;
    const auto& parts = hidden[size_t(piece)];
    for (const auto& part : parts) part->setVisible(true);
    // Nothing to see, so the next piece may follow at once.
    if (parts.empty()) return 0;
    if (piece < firstStar) return pause;
    if (piece - firstStar >= stars) return shortPause;
    // It flies in from the side.
    const engine::Ref<engine::Node> star = parts.front();
    // The goal has to be noted before the star is moved aside, since it flies back to exactly this
    // place.
    const Point place = star->position();
    star->setPositionInPixels(star->positionInPixels() + Point{240, 80});
    star->run(ease(engine::Ease::BackInOut, moveTo(flight, place)));
    return flight;
}

void ResultBar::playSound(int32_t piece) {
    // Pieces 0 to 4 share one sound, the last piece has another, and the two between them are
    // silent.
    if (piece <= learnt) SoundManager::singleton()->SoundPlay("sd-getpoints-01.wav");
    if (piece == pieces - 1) SoundManager::singleton()->SoundPlay("sd-levelup-00.wav");
}
