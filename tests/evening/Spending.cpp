/*
 * Goes through the ways to earn and spend: awards, play money, boxes, shops, a fund and a lottery,
 * and reads news and achievements besides. A typical deed notes the money or gold, asks a
 * singleton or the server, waits until the change is there, and reports the difference. The
 * singletons belong to one captain's process, so what Ann has loaded is not there for Bob.
 */
#include "battle/BuffSkillMgr.h"
#include "battle/Challenge.h"
#include "battle/ChallengeController.h"
#include "foundation/JavaCalls.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/CAchieve.h"
#include "online/CFloatMsg.h"
#include "online/CVipManager.h"
#include "online/ExchangeActivity.h"
#include "online/LoginActivity.h"
#include "online/Lottery.h"
#include "online/MohoMgr.h"
#include "online/PackSend.h"
#include "online/RechargeMgr.h"
#include "online/SailFundActivity.h"
#include "online/SaleActivity.h"
#include "online/ShoppingMall.h"
#include "online/SocialInfo.h"
#include "online/TreasureBoxMgr.h"
#include "tests/evening/Deed.h"
#include "tests/evening/Finger.h"

namespace {

PackSend& post() { return *PackSend::singleton(); }
int64_t gold() { return GameModel::singleton()->getGold(); }

std::string takeLoginAward() {
    LoginActivity* days = LoginActivity::singleton();
    post().sendQueryLoginAward();
    waitUntil([&] { return !days->isEmpty(); });
    const int64_t before = player().getMoney();
    // The game takes the award first, and then the server is asked whether it knows. Without the
    // second wait, the deed could end before it is booked there.
    expect(days->getDayAward(), "has it already");
    post().sendQueryLoginAwardLogToday();
    waitUntil([&] { return days->isTakenOnServer(); });
    return std::to_string(player().getMoney() - before) + " coins";
}

// Play money, since no desktop has a shop for the other.
std::string buyGold() {
    constexpr int32_t pack = 2;
    const int64_t before = gold();
    InAppPurchaseJNI(pack, "evening");
    waitToRead("Pay");
    takePicture("play money");
    pressWhenThere("Pay");
    waitUntil([&] { return gold() > before; });
    return std::to_string(gold() - before) + " for play money";
}

std::string rise() {
    CVipManager* vip = CVipManager::singleton();
    const int64_t before = player().getMoney();
    // 0 means success. Nothing is awaited here, so the gold must have been bought by an earlier
    // deed; the money is read first because the coins come with this call.
    expect(vip->getVipQualification() == 0, "has bought too little");
    return "level " + std::to_string(vip->getPlayerVipLevel()) + ", and " +
           std::to_string(player().getMoney() - before) + " coins";
}

std::string takeGoldAward() {
    RechargeMgr* awards = RechargeMgr::singleton();
    waitUntil([&] { return awards->hasDueAward(); });
    // Remembered by id, not by place, since the award may stand elsewhere in the list once it is
    // taken.
    const int32_t id = awards->getRecharge(0)->id;
    awards->RechargeGet(0);
    // Searches the whole list at each call, and stays false for an award that is no longer in it.
    const auto isTaken = [&] {
        for (int32_t i = 0; i < awards->getSizeOfRech(); ++i)
            if (awards->getRecharge(i)->id == id && awards->getRecharge(i)->state == _actTaken) return true;
        return false;
    };
    waitUntil(isTaken);
    return "";
}

std::string openTreasureBox() {
    TreasureBoxMgr* box = TreasureBoxMgr::singleton();
    post().sendRequestTreasureBoxData();
    waitUntil([&] { return box->isLoaded(); });
    return std::to_string(box->onOPenTreasureBox(true).size()) + " things in it";
}

std::string openAwardBox() {
    constexpr int32_t box = 6001;
    MohoMgr* boxes = MohoMgr::singleton();
    boxes->requestMohoData();
    waitUntil([&] { return boxes->isLoaded(); });
    // He is simply given the box, so the deed doesn't depend on his having won one. Opening it is
    // then settled twice: at once by the game, and later by the server's permit.
    player().addMaterialProperty(box, 1);
    expect(boxes->openMohoById(box, false).result == _MohoOpened, "it stays shut");
    waitUntil([&] { return boxes->getPermitState() == _MohoPermitted; });
    return "and the server agrees";
}

std::string shop() {
    ShoppingMall* mall = ShoppingMall::singleton();
    mall->downloadGoods();
    waitUntil([&] { return mall->numOfTrainings() > 0; });
    const int64_t before = gold();
    for (int32_t i = 0; i < mall->numOfTrainings(); ++i) {
        // Tries the goods in turn and stops at the first that buy accepts with 0. The gold was
        // read before the loop: 500 then and 380 now give "for 120 gold".
        if (mall->buy(_ShopTrainings, i) == 0)
            return mall->PropertyAtIndexWithType(_ShopTrainings, i)->name + " for " +
                   std::to_string(before - gold()) + " gold";
    }
    throw std::runtime_error("can't pay anything");
}

std::string compareOffers() {
    SaleActivity::singleton()->downloadGoodsForSale();
    ExchangeActivity::singleton()->downloadItems();
    BuffSkillMgr::singleton()->downloadBuffData();
    // All three lists are requested together, so one wait does for them, in whatever order they
    // come. An empty list of sales or exchanges counts as not yet there.
    waitUntil([] {
        return SaleActivity::singleton()->numOfGoods() && ExchangeActivity::singleton()->numOfItems() &&
               BuffSkillMgr::singleton()->isListReceived();
    });
    return std::to_string(SaleActivity::singleton()->numOfGoods()) + " things on sale, " +
           std::to_string(ExchangeActivity::singleton()->numOfItems()) + " to exchange, and a buff called " +
           BuffSkillMgr::singleton()->lookUpBuffById(1)->title;
}

std::string buyBuff() {
    BuffSkillMgr* buffs = BuffSkillMgr::singleton();
    // Bob has loaded this list in compareOffers, but in his own process. The price below can be
    // read only when it has come here too.
    buffs->downloadBuffData();
    waitUntil([&] { return buffs->isListReceived(); });
    // Adds just the price, so the purchase doesn't hang on what her earlier deeds have left her.
    player().addCoins(buffs->lookUpBuffById(1)->price);
    expect(buffs->buyBuffSkill(1) == 0, "it is refused");
    return buffs->lookUpBuffById(1)->title;
}

std::string buyFund() {
    SailFundActivity::singleton()->buySailFund(0);
    return std::to_string(SailFundActivity::singleton()->getFundInfo(1)->totalReturn) + " gold will come back";
}

std::string readNews() {
    CFloatMsg* news = CFloatMsg::singleton();
    post().sendFloatMsgQuery();
    const std::string& name = SocialInfo::singleton()->getFriends().front().name;
    std::string text;
    // Each look pops one message, and those that don't name the friend are dropped. When the wait
    // ends, text holds the one that does. The friends must have been found before, or there is no
    // front to take the name from.
    waitUntil([&] { return news->PopFloatMsg(text) && text.find(name) != std::string::npos; });
    return text;
}

std::string buyNumber() {
    constexpr int32_t forGold = 1, number = 7;
    Lottery* lottery = Lottery::singleton();
    post().sendNumLuck(forGold, number);
    waitUntil([&] { return lottery->boughtNumber == number; });
    // Forgets the number again. Else the next wait would end at once on the answer to the
    // purchase, and lastNumber might not have come yet.
    lottery->boughtNumber = 0;
    post().sendQueryLastAndNewLuckNum();
    waitUntil([&] { return lottery->boughtNumber == number; });
    return std::to_string(number) + "; the last draw was " + std::to_string(lottery->lastNumber);
}

std::string seeLevelAwards() {
    constexpr int32_t first = 1;
    post().sendRequestChallengeAwardData(first);
    // Asks with challenge 1, but watches the flag of number 6. The pointer is fetched once, so the
    // challenge must stay in its place during the wait.
    const Challenge* level = ChallengeController::singleton()->getChallengeWithID(first + 5);
    waitUntil([&] { return level->awardDataReady; });
    return "";
}

std::string readAchievements() {
    CAchieve* achievements = CAchieve::singleton();
    post().sendQueryAchieve();
    post().sendQueryTopTenPlayer();
    // One wait for both requests. It also ensures that there is a first player, whom the sentence
    // below reads without a check.
    waitUntil([&] { return achievements->GetHaveDownAchieve() && !achievements->getTopPlayers().empty(); });
    return std::to_string(achievements->GetAchieveAmount()) + " of them; " + achievements->getTopPlayers()[0].name +
           ", " + achievements->getTopPlayers()[0].honor + ", has the most";
}

// buyGold has to stay before takeGoldAward and rise, which both build on that purchase.
constexpr Deed deeds[] = {
    {Ann, "takes the day's award", takeLoginAward},
    {Ann, "buys gold", buyGold},
    {Ann, "takes the award for that", takeGoldAward},
    {Ann, "becomes a VIP", rise},
    {Ann, "opens a treasure box", openTreasureBox},
    {Bob, "opens an award box", openAwardBox},
    {Bob, "goes shopping", shop},
    {Bob, "looks at all offers", compareOffers},
    {Ann, "buys a buff for her ship", buyBuff},
    {Ann, "buys a sail fund", buyFund},
    {Bob, "reads the news", readNews},
    {Bob, "buys a lucky number", buyNumber},
    {Bob, "looks what the first challenge gives", seeLevelAwards},
    {Bob, "reads about the achievements", readAchievements},
};

} // namespace

constinit const std::span<const Deed> spending = deeds;
