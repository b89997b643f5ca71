/*
 * Builds the port's view from two tables, one of doors at fixed places and one of houses whose
 * boards stand where the city's data puts them, and turns presses into calls on the container. The
 * constructor makes all these buttons once, stored by key; updateFromCity then sets pictures,
 * captions and places, and updateFromUnlock decides which are visible. A highlight goes by key to
 * these buttons first, then to the pier and the bars. Setting sail asks the script, checks the
 * fleet and lays the leave dialog over a veil, and onSetSailClose removes both.
 */
#include "ui/city/CityLayer.h"

#include <algorithm>

#include "controller/ActivityCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/GameNotices.h"
#include "controller/SeaCommands.h"
#include "controller/ShipCommands.h"
#include "controller/TaskCommands.h"
#include "foundation/Chance.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "model/CCityManager.h"
#include "model/City.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/Collect.h"
#include "online/PackSend.h"
#include "online/RechargeMgr.h"
#include "online/TodayActivity.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Director.h"
#include "platform/engine/Particles.h"
#include "platform/engine/PictureReader.h"
#include "script/ScriptMgr.h"
#include "ui/city/BuffSkillBar.h"
#include "ui/city/CityContainer.h"
#include "ui/city/LeaveLayer.h"
#include "ui/city/PortWords.h"
#include "ui/frame/ChatNews.h"
#include "ui/frame/FunctionBar.h"
#include "ui/frame/GameView.h"
#include "ui/frame/GuideView.h"
#include "ui/frame/NoNetBar.h"
#include "ui/frame/ShareBar.h"
#include "ui/frame/TopBar.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/EntitySprite.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/TRMessageBox.h"
#include "ui/toolkit/Veil.h"

// What else there is to do, and the way to sea.
struct CityLayer::Door {
    // The key finds the button in the map and is also the name that highlights use. An empty
    // caption leaves the button without text.
    const char *key, *picture, *caption;
    engine::Point middle;
    // Null marks the one door that the layer handles itself, the way to sea.
    void (CityContainer::*open)();
    // It is there once the story has opened this, and in levels only if it stays.
    Function opensWith = Function::count;
    // With the default, a door is hidden during levels even if its function is open.
    bool staysInLevels = false;
};
constexpr std::array<CityLayer::Door, 8> CityLayer::doors{{
    {"social", "social-button.png", "STRING_01054", {160, 50}, &CityContainer::onSocialClicked, Function::Social},
    {"task", "task-button.png", "STRING_1104", {270, 50}, &CityContainer::onTaskClicked},
    {"challenge",
     "challenge-button.png",
     "STRING_01028",
     {380, 50},
     &CityContainer::onChallengeClicked,
     Function::Challenge},
    {"recharge",
     "activity-button.png",
     "STRING_01055",
     {490, 50},
     &CityContainer::onActivityClicked,
     Function::ActiveIcon},
    {"achieve",
     "achieve-button.png",
     "STRING_01055-1",
     {605, 50},
     &CityContainer::onAchieveClicked,
     Function::Achieve},
    {"defend",
     "defend-icon.png",
     "STRING_DEFEND_10001",
     {710, 50},
     &CityContainer::onDefendClicked,
     Function::DefendActive},
    {"vip", "vip-enter.png", "", {49, 442}, &CityContainer::onVipClicked, Function::Social, true},
    {"sail", "set-sail-button.png", "STRING_1018", {880, 70}, nullptr, Function::GoDock, true},
}};

// A house's board hangs at the spot that the port has for it.
struct CityLayer::House {
    // An empty caption marks the town hall, whose name is asked for when the city is known.
    const char *key, *picture, *caption;
    // Points to a field of the city's data, so one table serves ports that lay their houses out
    // differently.
    engine::Point _GameCity::*spot;
    void (CityContainer::*open)();
    Function opensWith;
};
constexpr std::array<CityLayer::House, 4> CityLayer::houses{{
    {"trade", "market-button.png", "STRING_1014", &_GameCity::trade, &CityContainer::onMarketClicked,
     Function::Trade},
    {"gov", "government-button.png", "", &_GameCity::government, &CityContainer::onGovernmentClicked,
     Function::Government},
    {"pub", "pub-button.png", "STRING_1016", &_GameCity::pub, &CityContainer::onPubClicked, Function::Pub},
    {"shipyard", "shipyard-button.png", "STRING_1017", &_GameCity::shipyard, &CityContainer::onShipyardClicked,
     Function::Shipyard},
}};

namespace {

// Later drawers lie higher. The shade at 30 covers all that is at 28 or below, while the pier at
// 50 stays bright above it.
constexpr int viewZ = 10, doorZ = 12, thingZ = 20, drawerZ = 22, guideZ = 28, shadeZ = 30, pierZ = 50;

bool isOpen(Function function) { return FunctionMgr::singleton()->isOpen(function); }

// Some screen or dialog waits for him there.
bool hasOpenScreen(const engine::Node& node) {
    // Goes down the tree and stops at the first layer that is visible and takes touches. A hidden
    // node ends its branch, so what lies inside it does not count.
    const auto* screen = dynamic_cast<const ViewLayer*>(&node);
    return node.isVisible() &&
           ((screen && screen->isTouchEnabled()) ||
            std::ranges::any_of(node.children(), [](const auto& child) { return hasOpenScreen(*child); }));
}

// The half of the view that the port has behind it.
std::string viewPicture(const _GameCity& city, int32_t half) {
    // Background 3 and half 1 give city-bg-3-1.jpg.
    return StringWithFormat("city-bg-%u-%d.jpg", city.backgroundID, half);
}

} // namespace

// Runs before the port's view exists, so it asks the desk for the city. The names must match those
// that updateFromCity sets, or the reading ahead gains nothing.
void CityLayer::readPicturesAhead() {
    const _GameCity city = cityDesk().gameCity();
    engine::PictureReader::begin(
        {"gui-city.png", viewPicture(city, 1), viewPicture(city, 2), "gui-light.png", "gui-buff-skill.png"});
    // The same flag makes showGuideAfterDefeat open the guide, so its pictures are read only when
    // it will come up.
    if (GameModel::singleton()->getGuidePending())
        engine::PictureReader::begin({"gui-shipyard-1.png", "gui-out-sea.png", "beijing.png"});
}

CityLayer::CityLayer(CityContainer& hub) : hub(hub), menu(placeMenu(this, engine::Menu::defaultPriority, doorZ)) {
    hear({ListenerKind::City, ListenerKind::Unlock});
    setBackKeyEnabled(true);
    // Both halves stay empty until updateFromCity names their pictures.
    upperView = placePicture(this, "", {480, 384}, viewZ);
    lowerView = placePicture(this, "", {480, 64}, viewZ);
    // The doors come before the bars, because placeBars already highlights some of them.
    placeDoors();
    placeBars();
    showGuideAfterDefeat();
}

void CityLayer::placeDoors() {
    // The boards start at the origin; updateFromCity moves them to their spots.
    for (const House& house : houses)
        buttons[house.key] = placeButton(menu, BWLocalizedString(house.picture), {}, {&hub, house.open});
    for (const Door& door : doors) {
        // The sail door has no container method, so its press comes to this layer.
        const engine::Callback open =
            door.open ? engine::Callback{&hub, door.open} : engine::Callback{this, &CityLayer::onSetSailClicked};
        const auto button = placeButton(menu, BWLocalizedString(door.picture), door.middle, open);
        buttons[door.key] = button;
        const engine::Size size = button->contentSizeInPixels();
        const bool sails = !door.open;
        // The sail caption sits near the button's middle and may be as wide as the button less 30;
        // the others sit at its foot with 104 to fill.
        if (*door.caption)
            placeText(button.get(), BWLocalizedString(door.caption),
                      {size.width / 2, sails ? size.height / 2 - 1 : 4},
                      sails ? fonts::raisedLarge : fonts::raisedNormal, inks::cream, Align::Center,
                      sails ? size.width - 30 : 104, 1);
    }
}

void CityLayer::placeBars() {
    addChild(engine::make<ChatNews>(engine::Point{100, 94}, engine::Point{170, 74}), thingZ);
    addChild(buffs = engine::make<BuffSkillBar>());
    addChild(engine::make<TopBar>(), thingZ);
    placePicture(this, "city-bar.png", {480, 556}, thingZ);
    cityName = placeText(this, "", {480, 534}, fonts::raisedNormal, inks::cream, Align::Center, 220, thingZ);
    addChild(engine::make<ShareBar>(engine::Menu::defaultPriority), thingZ);
    addChild(functions = engine::make<FunctionBar>(), drawerZ);
    // setHighlight uses buffs and functions without a null check, so both bars have to be made
    // before the first call.
    if (taskDesk().hasFinishedTask()) setHighlight("task");
    if (activityDesk().highlightDefend()) setHighlight("defend");
    // What follows is for a game without network: a bar, a warning and the message about leaving.
    if (g_NetworkState) return;
    const auto offline = engine::make<NoNetBar>();
    offline->setPositionInPixels({-10, -30});
    addChild(offline, thingZ);
    engine::Director::alert("Warning", BWLocalizedString("STRING_2096"));
    BWPostMessage(messageExitGameByDevice);
}

// Whoever has lost a battle is shown how others grow strong.
void CityLayer::showGuideAfterDefeat() {
    // The flag stays set until the guide is closed, so a port that is built again before then
    // shows it again.
    if (!GameModel::singleton()->getGuidePending()) return;
    const auto view = engine::make<GuideView>(engine::Callback{this, &CityLayer::onGuideViewClose});
    addChild(guide = view, guideZ);
    view->show();
}

void CityLayer::onGuideViewClose() {
    if (guide) guide->removeFromParent();
    // The reference is dropped as well, so that the view is not held after it has left the tree.
    guide = nullptr;
    GameModel::singleton()->setGuidePending(false);
}

void CityLayer::onEnter() {
    Listening::onEnter();
    if (g_NetworkState) PackSend::singleton()->sendRequestFriendsMSG(false);
    // Set or cleared at each entering, so the light follows what is waiting now.
    if (activityDesk().hasWaitGainAchieve()) setHighlight("achieve");
    else stopHighlight("achieve");
    // One second short of a day, and compared with greater than: if the stored time is 1000, 87399
    // is too early and 87400 is enough.
    constexpr int64_t day = 86'399;
    const int64_t since = player().getAppStoreEvaluate();
    // A stored time of zero means there is nothing to count from, and no notice is given.
    if (since != 0 && engine::Clock::seconds() - since > day) notices().NoticeAppStoreEvaluate();
}

void CityLayer::onBackKey() {
    // One press undoes one thing: it closes the pier first, does nothing while another screen is
    // open, and asks about leaving only when neither is there.
    if (pier) return onSetSailClose();
    if (hasOpenScreen(*currentLayer())) return;
    const char* const question = challengeDesk().isInChallenge() ? "STRING_0015" : "STRING_0013";
    MessageBox::showConfirmCancel(BWLocalizedString(question), {this, &CityLayer::leaveGame});
}

void CityLayer::leaveGame() { ExitGameJNI(); }

// --- What is there ---

bool CityLayer::isThere(const Door& door) const {
    // During levels the task door is gone although it has no condition, while the VIP door stays
    // if its function is open.
    if (!door.staysInLevels && challengeDesk().isInChallenge()) return false;
    // Function::count stands for no condition here and is not passed to isOpen.
    return door.opensWith == Function::count || isOpen(door.opensWith);
}

void CityLayer::updateFromCity(const _GameCity& city) {
    // Ports of this type leave the pictures, name and boards untouched.
    if (city.type == minePort) return;
    upperView->setPicture(viewPicture(city, 1));
    lowerView->setPicture(viewPicture(city, 2));
    cityName->setText(city.name);
    for (const House& house : houses) {
        const auto& board = buttons[house.key];
        const std::string caption = *house.caption ? BWLocalizedString(house.caption) : townHallName();
        // A long name has a long board.
        if (!*house.caption && caption != BWLocalizedString("STRING_1015"))
            board->setPicture("government-button-long.png");
        // Measured after the board may have got its longer picture, since both the place and the
        // caption's width follow from it.
        const engine::Size size = board->contentSizeInPixels();
        const engine::Point spot = city.*house.spot;
        // The spot is a corner and the position the middle, so half the size is added: a board of
        // 160 by 80 at spot 100, 200 goes to 180, 240.
        board->setPositionInPixels(spot + engine::Point{size.width, size.height} / 2);
        // Tag 1 marks the caption from the last update. Without removing it, every update would
        // lay one more text over the old ones.
        if (const auto before = board->childByTag(1)) before->removeFromParent();
        placeText(board.get(), caption, {size.width / 2 + 2, size.height / 2 - 28}, fonts::raisedNormal,
                  inks::cream, Align::Center, size.width - 94, 1)
            ->setTag(1);
    }
    // Comes last because whether a board is visible depends on the city as well as on what is
    // open.
    updateFromUnlock();
}

void CityLayer::updateFromUnlock() {
    // Asks for the city itself, because an unlock arrives without one.
    const _GameCity city = cityDesk().gameCity();
    // A negative x means that this port has no such house, whatever the story has opened.
    for (const House& house : houses)
        buttons[house.key]->setVisible((city.*house.spot).x >= 0 && isOpen(house.opensWith));
    for (const Door& door : doors) buttons[door.key]->setVisible(isThere(door));
    // This only turns the light on; CityContainer::onActivityClicked puts it out.
    if (RechargeMgr::singleton()->hasDueAward() || TodayActivity::singleton()->GetHightLights())
        setHighlight("recharge");
}

// --- What he shall press ---

bool CityLayer::setHighlight(std::string_view key) {
    // The first that knows the key takes it, and the rest are not asked. False makes the container
    // keep the key for later.
    if (const auto button = buttons.find(key); button != buttons.end()) {
        BWSetSpriteHighlight(button->second->sprite(), true);
        return true;
    }
    if (pier && pier->setHighlight(key)) return true;
    if (buffs->setHighlight(key)) return true;
    return functions->setHighlight(key);
}

void CityLayer::stopHighlight(std::string_view key) {
    // Reaches the layer's own buttons only; an unknown key does nothing.
    if (const auto button = buttons.find(key); button != buttons.end())
        BWSetSpriteHighlight(button->second->sprite(), false);
}

// --- To sea ---

void CityLayer::onSetSailClicked() {
    stopHighlight("sail");
    // A script that returns true takes the departure over, and neither the checks nor the pier
    // follow.
    if (ScriptMgr::singleton()->onGoDock(cityDesk().gameCity().id)) return;
    const _GameFleet fleet = shipDesk().gameFleet();
    // The first reason that fits is the one he is told: no ship at all, none in the fleet, then
    // too much cargo. A load equal to the limit may sail, so 100 of 100 passes and 101 does not.
    const char* const refusal = shipDesk().numOfBoat() == 0          ? "STRING_2310"
                                : shipDesk().numOfShipInFleet() == 0 ? "STRING_2315"
                                : fleet.burden > fleet.burdenMax     ? "OUT_SEA_DESC_0406"
                                                                     : nullptr;
    if (refusal) return (void)TRMessageBox::showOK(BWLocalizedString(refusal));
    // A pier that is still up is used again, so there is never a second one.
    if (!pier) addChild(pier = engine::make<LeaveLayer>(engine::Callback{this, &CityLayer::onSetSailClose}), pierZ);
    pier->updateAdjutantSp();
    pier->show();
    Veil::singleton()->showBackVeilWithParent(this, shadeZ);
    noteCitiesOfThisSea();
}

void CityLayer::onSetSailClose() {
    // The back key and the dialog's own callback both end here, and the veil is lifted even if no
    // pier stands.
    if (pier) pier->removeFromParent();
    pier = nullptr;
    Veil::singleton()->hideBackVeil(this);
}

void CityLayer::noteCitiesOfThisSea() const {
    std::vector<int32_t> known;
    // Takes the cities that are shown and lie on the current map; the others are left out of the
    // report.
    for (const auto& [id, city] : CCityManager::singleton()->getCities())
        if (city->getShowCity() && city->getMapID() == seaDesk().getCurMapID()) known.push_back(int32_t(id));
    Collect::singleton()->noteCities(known);
}

// --- What lies on the quay ---

void CityLayer::setCityItem(_AwardType type, uint32_t id, int32_t quantity, engine::Point place, int32_t tag) {
    // Only money is heaped. 250 coins give two pictures besides the button, from 25 and then 2; 9
    // coins give none, and goods show just the one.
    const bool isMoney = type == _AwardTypeCoin || type == _AwardTypeGold;
    if (!isMoney && type != _AwardTypeGoods) return;
    // There is room for one item, so a new one takes the place of the old.
    if (found.button) found.button->removeFromParent();
    const std::string picture = type == _AwardTypeCoin   ? "coin-icon.png"
                                : type == _AwardTypeGold ? "gold-icon.png"
                                                         : StringWithFormat("goods-icon-%u.png", id);
    // Type, number and tag are stored with the button because the press brings none of them along.
    found = {type, id, quantity, tag, placeButton(menu, picture, place, {this, &CityLayer::onItemClicked})};
    engine::Node* item = found.button.get();
    const engine::Size size = found.button->contentSizeInPixels();
    const engine::Point middle{size.width / 2, size.height / 2};
    // The more, the higher the heap: a coin for each digit.
    for (int32_t rest = quantity / 10; isMoney && rest > 0; rest /= 10)
        placePicture(item, picture,
                     middle + engine::Point{float(randomIntBetween(-12, 12)), float(randomIntBetween(-10, 10))},
                     -1);

    // The light lies at -2, behind the heap at -1 and the button's own picture.
    const auto glow = placeNode(item, engine::make<EntitySprite>(), middle, -2);
    glow->animations.addAnimationFromFile("light.amt.plist", "light");
    // One and one adds the light's colours to what is behind, so its black parts do not show.
    glow->setBlend({engine::Blend::one, engine::Blend::one});
    glow->setScale(1.5f);
    glow->setAnimation("light");
    const auto sparks = engine::Particles::create("ps-get-effects-01.plist");
    // If the effect could not be made, the item lies there without sparks.
    if (sparks) placeNode(item, sparks, middle, -2);
}

void CityLayer::onItemClicked() {
    found.button->removeFromParent();
    // Otherwise the container would lay the same item out again in the next port that it builds.
    hub.forgetCityItem();
    GameView::singleton()->obtainItemEffect(found.type, found.id, found.quantity, false, true);
    ScriptMgr::singleton()->onPickup(found.tag);
    // Cleared last, because the reward and the script's call still read it.
    found = {};
}
