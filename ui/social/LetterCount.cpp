/*
 * Builds the badge hidden; each call of show then decides anew whether it is seen, and a count of
 * zero or less hides it.
 */
#include "ui/social/LetterCount.h"

#include "ui/toolkit/Place.h"

LetterCount::LetterCount() {
    placePicture(this, "quantity-bar.png", {16, 0});
    placePicture(this, "social_envelope.png", {-16, 2});
    number = placeText(this, "", {20, 1}, fonts::small, inks::cream, Align::Center, 36);
    setVisible(false);
}

void LetterCount::show(int64_t letters) {
    setVisible(letters > 0);
    number->setText(std::to_string(letters));
}
