/*
 * Builds a popup for one place on a leaderboard. Show takes a box from availableBox, fills it
 * through updateLayer and then shows it, so the constructor sets up just the panel, its heading
 * and the close button. What depends on the place sits on the content layer, which updateLayer
 * replaces as a whole. Award data come from activityDesk and icon names from awardDesk;
 * placeAwards and placeBonus lay them out, and the veil behind the panel goes up in show and comes
 * down in onHidden.
 */
#include "ui/honours/AchieveViewLayer.h"

#include <algorithm>

#include "controller/ActivityCommands.h"
#include "controller/AwardCommands.h"
#include "foundation/Global.h"
#include "online/CAchieve.h"
#include "ui/toolkit/AvailableBox.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Veil.h"

using engine::Point;

namespace {

constexpr int boxZ = 90, shadeZ = 10, panelZ = 20;
constexpr float width = 520, height = 360, iconWidth = 40;
constexpr int32_t titledPlaces = 3;

// Turns fractions of the panel into layout points: at(0.5, 0.85) is {260, 306}.
Point at(float x, float y) { return {x * width, y * height}; }

} // namespace

AchieveViewLayer::AchieveViewLayer() {
    setVisible(false);
    setTouchPriority(dialogPriority);
    panel = DialogBackground::dialogWithHeight(height);
    addChild(panel, panelZ);
    placeText(panel.get(), BWLocalizedString("STRING_1107"), at(0.5f, 0.85f), fonts::large, inks::dark);
    placeButton(placeMenu(panel.get()), "common-button-bg-2.png", at(0.5f, 0.17f),
                {this, &AchieveViewLayer::onCloseClicked}, BWLocalizedString("STRING_0001"));
    setTargetShowHideStyle(panel.get(), _ShowStylePopUp, _HideStyleNone);
}

void AchieveViewLayer::Show(int32_t place) {
    const auto box = availableBox<AchieveViewLayer>(boxZ);
    box->updateLayer(place);
    box->show();
}

void AchieveViewLayer::show() {
    ViewLayer::show();
    // The veil's depth of 10 lies below the panel's 20, so it darkens what is behind the box and
    // not the box.
    Veil::singleton()->showBackVeilWithParent(this, shadeZ);
}

void AchieveViewLayer::onHidden() { Veil::singleton()->hideBackVeil(this); }

void AchieveViewLayer::updateLayer(int32_t place) {
    // Old content has to go first, or a box filled a second time would draw both places' texts
    // over one another.
    if (content) content->removeFromParent();
    panel->addChild(content = engine::make<engine::Layer>(), 1);
    // Places count from 1 but the desk counts from 0, so place 1 asks for entry 0.
    const _AchieveAwards awards = activityDesk().GetAchieveAwards(place - 1);
    const bool hasAward = awards.award1.type != _AwardTypeNone || awards.award2.type != _AwardTypeNone;
    const bool hasTitle = place >= 1 && place <= titledPlaces;
    // A place below 1, or one with neither award nor title, gets one sentence and nothing else.
    if (place < 1 || (!hasAward && !hasTitle)) {
        placeRichText(content.get(), BWLocalizedString("LEADER_0006"), at(0.5f, 0.52f), 0.76f * width,
                      fonts::normal, inks::dark, Align::Center);
        return;
    }
    if (hasAward)
        placeText(content.get(), BWLocalizedString("LEADER_0003"), at(0.5f, hasTitle ? 0.6f : 0.75f), fonts::small,
                  inks::red);
    // With a title the awards move up to 259.2 points to leave the lower half to placeBonus;
    // without one they stand at 198.
    placeAwards(awards, height * (hasTitle ? 0.72f : 0.55f));
    if (hasTitle) placeBonus(place, awards);
}

void AchieveViewLayer::placeAwards(const _AchieveAwards& awards, float y) {
    std::vector<_GameAward> shown;
    for (const _GameAward& award : {awards.award1, awards.award2})
        if (award.type != _AwardTypeNone) shown.push_back(award);
    for (size_t i = 0; i < shown.size(); ++i) {
        const _GameAward& award = shown[i];
        // A single award stands at 244.4 points, two at 176.8 and 332.8. Empty awards were dropped
        // above, so a lone second award also takes the single position.
        const float x = width * (shown.size() == 1 ? 0.47f : 0.34f + 0.3f * float(i));
        const bool isSum = !awardDesk().iconFrameNameWithAward(award.type, award.subID).empty();
        const auto icon =
            placePicture(content.get(), awardDesk().iconFileNameWithAward(award.type, award.subID), {x, y});
        // Brings icons of different sizes to a width of 40: one 80 pixels wide is halved. A
        // picture without width keeps its scale, which avoids a division by zero.
        if (icon->contentSizeInPixels().width > 0) icon->setScale(iconWidth / icon->contentSizeInPixels().width);
        placeText(content.get(), (isSum ? "" : "x") + FormatNumber(award.number), {x + iconWidth * 0.7f, y},
                  fonts::small, inks::dark, Align::Left);
    }
}

// The title, and what his ships gain.
void AchieveViewLayer::placeBonus(int32_t place, const _AchieveAwards& awards) {
    placeText(content.get(), BWLocalizedString("LEADER_0004"), at(0.15f, 0.5f), fonts::small, inks::bronze,
              Align::Left);
    placeWords(content.get(), activityDesk().GetHonorByLeaderSort(place), at(0.32f, 0.5f), 0.56f * width,
               sizes::small, inks::dark);
    placeText(content.get(), BWLocalizedString("LEADER_0005"), at(0.15f, 0.41f), fonts::small, inks::bronze,
              Align::Left);
    const struct {
        const char* name;
        int32_t value;
    } bonuses[] = {{"STRING_2070", awards.power},
                   {"STRING_2071", awards.armor},
                   {"STRING_2074", awards.durability},
                   {"STRING_2077", awards.sailor}};
    std::string line;
    for (const auto& bonus : bonuses)
        line += StringWithFormat("%s%s <color=0,130,0>+%d<color=default>", line.empty() ? "" : "   ",
                                 BWLocalizedString(bonus.name), bonus.value);
    // In one line, also where the words are longer.
    constexpr float room = 0.82f * width;
    const auto words =
        placeRichText(content.get(), line, at(0.5f, 0.32f), 2 * width, fonts::small, inks::dark, Align::Center);
    words->setScale(std::min(1.0f, room / words->contentSizeInPixels().width));
}
