/*
 * Shows a held mine island as a card: its holder, the time, what it has earned and what the player
 * can do there. updateMineLotInforByID must run before the card is shown, as it sets the island
 * that the later steps read. While the card is visible, the countdown refreshes the income, and a
 * face that arrives late replaces the default. The buttons close the card and let the ship sail
 * on, then call one of the callbacks given at construction or give up the island.
 */
#include "ui/sea/MineLotInforLayer.h"

#include "controller/GameListener.h"
#include "controller/MineCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "online/SocialInfo.h"
#include "ui/sea/Sailing.h"
#include "ui/toolkit/Honour.h"
#include "world/MineRecords.h"

using engine::Point;

namespace {

constexpr float cardHeight = 440, left = 290, firstAmount = 356, amountStep = 44;
constexpr Point headPlace{left + 22, 450}, honourPlace{500, 478};

_MineislandData dataOf(int32_t island) {
    return mineDesk().getIslandDataByIndexWithGrade(mineDesk().getIslandCurrentGrade(), island);
}

// Hours aren't split off: 125 seconds become 02:05 and 3725 become 62:05.
std::string minutes(int64_t seconds) { return StringWithFormat("%02d:%02d", seconds / 60, seconds % 60); }

} // namespace

MineLotInforLayer::MineLotInforLayer(const engine::Callback& onOccupy, const engine::Callback& onGrab)
    : Popup(cardHeight), onOccupy(onOccupy), onGrab(onGrab) {
    hear({ObserverKind::Countdown, ObserverKind::Social});
    placePicture(this, "gui-mine-detail-bg.png", {480, 358});
    head = placePicture(this, "", headPlace, 1);
    placePicture(this, "gui-mine-nickname.png", {372, 444});
    nickname = placeWords(this, "", {394, 444}, 290, sizes::normal, inks::dark);
    placePicture(this, "gui-mine-time.png", {372, 410});
    time = placeText(this, "", {394, 410}, fonts::normal, inks::dark, Align::Left);

    const char* icons[] = {"coin-icon-small.png", "gui-mine-exp.png", ""};
    for (size_t i = 0; i < amounts.size(); ++i) {
        const float y = firstAmount - amountStep * float(i);
        // Overwritten in each round, so after the loop material is the third icon, whose picture
        // stays empty until showMaterial sets it. The rows stand at 356, 312 and 268.
        material = placePicture(this, icons[i], {left, y});
        amounts[i] = placeText(this, "", {left + 28, y}, fonts::normal, inks::dark, Align::Left, 180);
    }
    protection = placeNode(this, engine::make<engine::Node>(), {600, 312});
    placeText(protection.get(), BWLocalizedString("STRING_4049"), {0, 44}, fonts::normal, inks::dark, Align::Center,
              180);
    placePicture(protection.get(), "gui-mine-protectedtime.png", {});
    protectedFor = placeText(protection.get(), "", {16, 1}, fonts::large, inks::cream);

    const auto button = [this](float x, const char* caption, void (MineLotInforLayer::*press)()) {
        return placeButton(menu, "common-button-bg-2.png", {x, 166}, {this, press}, BWLocalizedString(caption));
    };
    occupy = button(390, "STRING_4047", &MineLotInforLayer::onOccupyClick);
    grab = button(570, "STRING_4051", &MineLotInforLayer::onRobClick);
    // In the middle between the other two, (390 + 570) / 2 = 480, because it is shown in their
    // place and not beside them.
    evacuate = button(480, "STRING_4050", &MineLotInforLayer::onLeaveClick);
}

void MineLotInforLayer::updateMineLotInforByID(int32_t islandID) {
    island = islandID;
    const _MineislandData data = dataOf(island);
    showMaterial();
    showHead(data.platformID);
    // Comes after showHead, which may just have noted the holder's face as one to load.
    SocialInfo::singleton()->beginLoadHeadImageForMineUser();
    // The honour is given when the piece is made, so each update needs a new one.
    if (honour) honour->removeFromParent();
    honour = placeNode(this, engine::make<Honour>(data.honor, inks::leather, 300), honourPlace);
    nickname->setText(data.nickname.empty() ? StringWithFormat("ID:%lld", data.roleID) : data.nickname);
    const bool isOwn = data.roleID == playerDesk().getPlayerRoleID();
    // On his own island there is nothing to occupy or grab, and no protection to wait out; he can
    // only leave.
    for (engine::Node* piece :
         {protection.get(), static_cast<engine::Node*>(occupy.get()), static_cast<engine::Node*>(grab.get())})
        piece->setVisible(!isOwn);
    evacuate->setVisible(isOwn);
    showIncome();
}

// --- His face ---

void MineLotInforLayer::showHead(const std::string& key) {
    constexpr float size = 74;
    std::string face = SocialInfo::singleton()->getMineUserHead(key);
    if (face.empty()) {
        face = "gui-mine-defaulthead.png";
        SocialInfo::singleton()->addMineUserInfo(key);
    }
    head->setPicture(face);
    const engine::Size real = head->contentSizeInPixels();
    // Reckoned for each new picture, since faces differ in size: one of 148 x 100 gets 0.5 and
    // 0.74 and so fills 74 x 74. A size of 0 would divide by zero.
    if (real.width > 0 && real.height > 0) head->setScale(size / real.width, size / real.height);
}

void MineLotInforLayer::dealwithHeadImage(const std::string& key) {
    // Faces of other holders are announced here too. A hidden card can skip its own, as the next
    // update asks SocialInfo again.
    if (isVisible() && key == dataOf(island).platformID) showHead(key);
}

// --- What it yields, second by second ---

void MineLotInforLayer::showMaterial() {
    constexpr float iconSize = 40;
    // What an island yields is looked up by grade, so the number of the island doesn't matter
    // here.
    const _mineGradeData& yield = mineDesk().mineDataByGrade(mineDesk().getIslandCurrentGrade());
    material->setPicture(StringWithFormat("property-icon-%u.png", yield.lines[_outputMaterial].materialID));
    // Scaled by the height alone, which keeps the picture's proportions: a height of 80 gives 0.5.
    if (const float height = material->contentSizeInPixels().height; height > 0)
        material->setScale(iconSize / height);
}

void MineLotInforLayer::eventCountdown(float) {
    // A hidden card can miss the ticks, because updateMineLotInforByID calls showIncome itself.
    if (isVisible()) showIncome();
}

void MineLotInforLayer::showIncome() {
    const _mineIslandIncome income = mineDesk().getIncome(mineDesk().getIslandCurrentGrade(), island);
    time->setText(minutes(income.time));
    protectedFor->setText(minutes(income.protectTimeLeft));
    // Set again at each refresh, so the button opens by itself when the protection runs out under
    // the player's eyes.
    grab->setEnabled(income.protectTimeLeft <= 0);
    // In the order of the icons in the constructor: coins, experience, material.
    const int64_t earned[] = {income.coins, income.experience, income.materialCount};
    for (size_t i = 0; i < amounts.size(); ++i) amounts[i]->setText(FormatNumber(earned[i]));
}

// --- What he does there ---

void MineLotInforLayer::onClose() {
    hide();
    sailOn();
}

void MineLotInforLayer::onOccupyClick() {
    // Closed first, so that the callback can show a message or begin to wait without the card in
    // the way.
    onClose();
    onOccupy();
}

void MineLotInforLayer::onRobClick() {
    onClose();
    onGrab();
}

void MineLotInforLayer::onLeaveClick() {
    onClose();
    // Closing doesn't reset island, so it still names the one that the card showed.
    mineDesk().maunalToEvacuate(island);
}
