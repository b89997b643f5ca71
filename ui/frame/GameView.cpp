/*
 * Sets up the root view and drives the game from its frame update, which passes time to the game
 * controller, the messages, the sea, the sound, the chats, the timed veils and the fade between
 * screens. Calls meant for the sea go to the WorldLayer from world() and are dropped while there
 * is none, so callers need not ask first which screen stands. Events about saving, news and
 * seasons end as a passing message, a count of unread news or the season picture. The constructor
 * names the current layer and loads the shared sheets before onEnter builds the launch screen.
 */
#include "ui/frame/GameView.h"

#include <algorithm>
#include <iterator>

#include "controller/ActivityCommands.h"
#include "controller/AwardCommands.h"
#include "controller/GameController.h"
#include "controller/GameRecord.h"
#include "controller/LoadProgress.h"
#include "controller/RecordCommands.h"
#include "controller/SaveProgress.h"
#include "controller/SeaCommands.h"
#include "controller/SeaMusic.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/Settings.h"
#include "foundation/SoundManager.h"
#include "online/CChatsManager.h"
#include "online/SocialInfo.h"
#include "platform/engine/Action.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/PropertyList.h"
#include "platform/engine/SpriteFrame.h"
#include "ui/frame/ScreenOrder.h"
#include "ui/frame/ScriptRequests.h"
#include "ui/launch/LaunchLayer.h"
#include "ui/logbook/StoryView.h"
#include "ui/sea/SpriteLayer.h"
#include "ui/sea/WorldLayer.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/FloatMessageMgr.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Veil.h"

using engine::Value;

namespace {

// It ends when it is told to: after the program's last line nothing is left that it could lower or hide.
engine::Ref<GameView>& instance = *new engine::Ref<GameView>;
// The season picture lies above the gains and the level's shade, which share screenZ.
constexpr int screenZ = 50, seasonZ = 100;
// Longer than any of its effects.
constexpr float effectSeconds = 10;

// Of a sheet or a font.
std::string pictureOf(const std::string& file) { return file.substr(0, file.rfind('.')) + ".png"; }

// Empty when the list can't be read; both the reading ahead and the loading then have no resident
// sheets to work on.
std::vector<std::string> residentSheets() {
    std::vector<std::string> sheets;
    const auto resident = engine::PropertyList::read("resident-resource.plist");
    if (resident)
        for (const Value& sheet : (*resident)["SpriteFrameFiles"].list()) sheets.push_back(sheet.text());
    return sheets;
}

} // namespace

// The view is made on the first call. instance is still null while the constructor runs, so
// nothing reached from there may call this: it would make a second view.
engine::Ref<GameView> GameView::singleton() {
    if (!instance) instance = engine::make<GameView>();
    return instance;
}

void GameView::cleanupSingleton() {
    instance = nullptr;
    // The current layer belonged to the view just released, so popups must not find it any more.
    setCurrentLayer(nullptr);
}

// levelShade is given curLayer.get(), which works because the header declares curLayer before it.
// Members are initialised in the order of their declaration, not of this list.
GameView::GameView()
    : curLayer(engine::make<engine::Layer>()), passage(Veil::ScreenSwitch), levelEffect(Waiting::Veil),
      levelShade(Waiting::Shade, curLayer.get(), screenZ), seasonEffect(Waiting::Veil) {
    setCurrentLayer(curLayer.get());
    hear({ObserverKind::Time, ObserverKind::SaveGame, ObserverKind::Social});
    hearScripts();
    initResouce();
    addChild(curLayer);
}

void GameView::readPicturesAhead() {
    std::vector<std::string> pictures = residentSheets();
    // "gui-shipyard-1.plist", for example, becomes "gui-shipyard-1.png": the picture is read here,
    // the sheet itself only in initResouce.
    for (std::string& sheet : pictures) sheet = pictureOf(sheet);
    std::ranges::copy(LaunchLayer::pictures(), std::back_inserter(pictures));
    engine::PictureReader::begin(std::move(pictures));
}

void GameView::initResouce() {
    for (const std::string& sheet : residentSheets()) residentPictures.push_back(engine::SpriteFrames::load(sheet));
}

void GameView::onEnter() {
    Listening::onEnter();
    SoundManager::singleton()->MusicPlay("bgm-00.mp3", true);
    hideCompanyLogoJNI();
    heading = Screen::Launch;
    // Nothing stands yet that could fade out, so this goes straight to build.
    build({.next = Screen::Launch});
    scheduleUpdate();
    // For the way to the first port.
    std::vector<std::string> next{"loading.png"};
    for (const int32_t font : {fonts::raisedLarge, fonts::raisedSmall})
        next.push_back(pictureOf(BWFontBMPName(font)));
    engine::PictureReader::begin(next);
    if (Settings::isOpenBillBoard) showAnnouncementDlgJNI();
    else EnterPlaydeckJNI();
}

// Two clocks run here. The game, the messages and the ship get at most 1/30 second a frame, while
// the sound, the chats, the waits and the fade get the real time. A frame of 0.5 seconds moves the
// ship by 0.033 seconds but the fade by the full 0.5.
void GameView::update(float seconds) {
    // After a long frame nothing jumps.
    const float calm = std::min(seconds, 1.0f / 30);
    GameController::singleton()->updateAlways(calm);
    FloatMessageMgr::singleton()->update(calm);
    if (WorldLayer* sea = world()) sea->sail(calm);
    SoundManager::singleton()->update(seconds);
    CChatsManager::singleton()->update(seconds);
    Waiting::updateAll(seconds);
    passage.update(seconds);
}

// --- The sea's screen ---

void GameView::enterBattlefield() {
    setSailingActive(false, holds::shared);
    if (WorldLayer* sea = world()) sea->enterBattlefield();
}

void GameView::exitBattlefield(_BattleCreateType kind, _BattleOverType outcome) {
    if (WorldLayer* sea = world()) sea->exitBattlefield(kind, outcome);
}

void GameView::setSailingActive(bool active, uint64_t reasons) {
    if (WorldLayer* sea = world()) sea->setActive(active, reasons);
}

// Also false while there is no sea, so a false answer doesn't prove that a hold is on her.
bool GameView::isSailingActive(uint64_t reasons) const { return world() && world()->getActive(reasons); }
bool GameView::isInBattleEndView() const { return world() && world()->isInBattleEndView(); }
void GameView::autoSailStart() {
    if (WorldLayer* sea = world()) sea->autoSailStart();
    ActiveWorldLayer();
}

void GameView::onRefreshExcavate() {
    if (WorldLayer* sea = world()) sea->onRefreshExcavateLayer();
}

// Nothing is kept for later: without a sea, or without its sprite layer, the picture is simply not
// added.
void GameView::addCustomImage(const std::string& key, const std::string& picture, engine::Point place,
                              const std::string& action, float frequency, float height) {
    if (SpriteLayer* things = world() ? world()->getSprites() : nullptr)
        things->addCustomImage(key, picture, place, action, frequency, height);
}

void GameView::removeCustomImage(const std::string& key) {
    if (SpriteLayer* things = world() ? world()->getSprites() : nullptr) things->removeCustomImage(key);
}

// --- The guide's stories ---

void GameView::startStory() { StoryView::singleton()->startStory(); }
void GameView::continueStory() { StoryView::singleton()->continueStory(); }

// --- What he gets ---

void GameView::obtainItemEffect(_AwardType type, uint32_t id, int32_t number, bool notForSale, bool grant) {
    // Booked before the effect starts, so that the save at the effect's end already contains the
    // gold. Without grant the effect is only shown, and nothing is booked or saved.
    if (grant) awardDesk().pickupItem(type, id, number, notForSale);
    const engine::Callback onEnd =
        grant && type == _AwardTypeGold ? engine::Callback{this, &GameView::onGoldObtained} : nullptr;
    showGain(curLayer.get(), {type, id, number}, onEnd, screenZ);
}

void GameView::onGoldObtained() { recordDesk().saveAndUploadRecord(); }

// --- What the game tells in passing ---

void GameView::eventLocalSaveGame(int32_t result) {
    if (result == recordAnswers::done) FloatMessage::showContent(BWLocalizedString("STRING_8021"));
    else if (result == recordAnswers::notWritten) FloatMessage::showContent(BWLocalizedString("STRING_8021_4"));
}

void GameView::eventSaveGame(int32_t result) {
    // While it can't be written here, the server's copy is all that he has.
    const bool isOnBoard = GameRecord::singleton()->isWritten();
    // The order of the cases decides. Result -2 gives its own text whether or not the record is
    // written here; after that a missing local record outweighs the server's answer, so result 1
    // gives STRING_8021_6 then, and STRING_8021_1 otherwise.
    const char* const key = result == 0    ? (isOnBoard ? "STRING_8021_UPLOAD" : "STRING_8021_5")
                            : result == -2 ? "STRING_8021_3"
                            : !isOnBoard   ? "STRING_8021_6"
                            : result == 1  ? "STRING_8021_1"
                                           : "STRING_8021_2";
    FloatMessage::showContent(BWLocalizedString(key));
}

// Unread are the server's total plus the announcements whose number is not yet among the known
// keys. With a total of 3 and announcements 7, 8 and 9, of which 8 is known, that makes 5. A
// failed answer leaves the old count.
void GameView::receiveMsgNum(const Value& counts) {
    if (counts["result"].toInt() != 0) return;
    LoadProgress::singleton()->LoadSysMsgKey();
    const auto isNew = [](const Value& news) {
        return std::ranges::find(Settings::vecSysMsgKey, news.toInt()) == Settings::vecSysMsgKey.end();
    };
    const auto unread = std::ranges::count_if(counts["announces"].list(), isNew);
    SaveProgress::singleton()->saveSysMsgKey();
    SocialInfo::singleton()->unreadMessages = counts["total"].toInt() + int32_t(unread);
}

// Sound and music change even when effects are switched off; only the picture and the hold on the
// ship depend on that setting.
void GameView::eventSeasonChanged(uint32_t season) {
    using namespace engine::actions;
    if (season < 1 || season > 4) return;
    SoundManager::singleton()->SoundPlay(StringWithFormat("sd-season-%02u.wav", season));
    playSeaMusic(seaDesk().getCurMapID());
    if (!Settings::IsOpenEffect) return;
    // A picture from the season before may still stand; two of them would overlap, and
    // seasonPicture can name only one.
    if (seasonPicture) seasonPicture->removeFromParent();
    const auto picture =
        placePicture(curLayer.get(), StringWithFormat("season-show-%u.png", season), {480, 320}, seasonZ);
    seasonPicture = picture;
    picture->setScale(1.2f);
    picture->setOpacity(0);
    // These steps take 4.8 seconds together, well within effectSeconds. The picture is invisible
    // again after 3.6, so the last bit of the 4 second shrinking from 1.2 to 1 isn't seen.
    picture->run(sequence(
        {wait(0.6f), fadeIn(0.8f), wait(1.4f), fadeOut(0.8f), wait(1.2f), call({this, &GameView::onSeasonShown})}));
    picture->run(scaleTo(4, 1));
    // The season has a bit of its own, so a box that closes meanwhile and lifts the shared hold
    // doesn't let her sail behind the picture.
    setSailingActive(false, holds::season);
    seasonEffect.begin(effectSeconds);
}

// Comes as the last step of the picture's sequence and undoes what eventSeasonChanged set up:
// picture, veil and hold. It relies on seasonPicture being set.
void GameView::onSeasonShown() {
    seasonPicture->removeFromParent();
    seasonPicture = nullptr;
    seasonEffect.end();
    setSailingActive(true, holds::season);
}

void BWShareSuccess() { activityDesk().onShareSuccess(); }
// The cast keeps the sign: a reason of -1 becomes 64 set bits, the same as holds::all, and 1 is
// the shared hold.
void BWSetActive(bool active, int32_t reason) { GameView::singleton()->setSailingActive(active, uint64_t(reason)); }
