/*
 * Keeps the buffs by id and joins two sources: the server's list says what each one is, the
 * player's record what has been bought. They may come in either order, since loadBuffSkill() makes
 * entries that aren't defined yet and downloadBuffDataCallback() carries existing purchases over.
 * Until the list is here, and during a challenge, areActing() is false, and nothing is added,
 * ended or offered.
 */
#include "battle/BuffSkillMgr.h"

#include <algorithm>

#include "controller/ChallengeCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Lookup.h"
#include "foundation/TrackMgr.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "platform/engine/Clock.h"

BuffSkillMgr* BuffSkillMgr::singleton() {
    static BuffSkillMgr manager;
    return &manager;
}

bool BuffSkillMgr::areActing() const { return listReceived && !challengeDesk().isInChallenge(); }

// Each buff is reckoned from the same base, so they don't compound: on a base of 200 a relative
// 0.1 and an absolute 15 add 20 + 15 = 35.
float BuffSkillMgr::addition(float BuffSkill::*value, float base) const {
    if (!areActing()) return 0;
    float sum = 0;
    for (const auto& [id, buff] : buffs) {
        if (buff.getIsEffect()) sum += buff.*value * (buff.relative ? base : 1);
    }
    return sum;
}

// --- How they run out ---

void BuffSkillMgr::addBattleCount() {
    if (!areActing()) return;
    for (auto& [id, buff] : buffs) {
        // Buffs that nobody bought count along; buyOnce() puts status back to 0 when a purchase
        // begins.
        if (buff.defined && buff.term == BuffSkill::battles) ++buff.status;
    }
}

void BuffSkillMgr::updateRealDays() {
    constexpr int64_t pause = 2;
    const int64_t now = engine::Clock::seconds();
    // A player may have set his clock back.
    if (now >= lastCheck && now < lastCheck + pause) return;
    lastCheck = now;
    endThoseOf(BuffSkill::realDays);
}

void BuffSkillMgr::endThoseOf(BuffSkill::Term term) {
    if (!areActing()) return;
    for (auto& [id, buff] : buffs) {
        // An accumulate of 0 means not bought or already ended, so each end is reported once. The
        // reset comes before the message, so whoever receives it finds the buff ended.
        if (!buff.defined || buff.term != term || buff.accumulate == 0 || buff.getIsEffect()) continue;
        buff.reset();
        BWPostMessage(messageBuffOver);
    }
}

// --- The server's list ---

void BuffSkillMgr::downloadBuffData() { PackSend::singleton()->sendQueryBuff(); }

void BuffSkillMgr::downloadBuffDataCallback(const engine::Value& reply) {
    for (const engine::Value& row : reply["buffskills"].list()) {
        const int32_t id = row["id"].toInt(), term = row["effect_type"].toInt();
        // The term picks the text in getStatusSting(), so a value outside the enum must not get
        // in.
        if (term < BuffSkill::gameDays || term > BuffSkill::battles) continue;
        const auto share = [&row](const char* column) { return std::max(0.f, row[column].toFloat()); };
        // It may run already.
        const BuffSkill saved = buffs[id];
        // The whole entry is replaced. Whatever belongs to the running purchase has to be copied
        // from saved, or a new list would end it.
        buffs[id] = {
            .id = id,
            .title = row["title"].text(),
            .description = row["desc"].text(),
            .payment = BuffSkill::Payment(row["payment"].toInt()),
            .price = row["price"].toInt(),
            .term = BuffSkill::Term(term),
            .length = row["effect_val"].toInt(),
            .relative = row["addtion_type"].toInt() == 0,
            .attack = share("attack"),
            .defense = share("defense"),
            .speed = share("speed"),
            .range = share("range"),
            .defined = true,
            .status = saved.status,
            .accumulate = saved.accumulate,
        };
    }
    // Holds for an empty list, too. From now on saveBuffSkill() leaves out purchases that the
    // server hasn't described.
    listReceived = true;
}

// --- Buying ---

std::vector<int32_t> BuffSkillMgr::getBuffIds() const {
    // Level 0 offers nothing, level 1 the buff with id 1, and higher levels all that are defined.
    const int32_t level = FunctionMgr::singleton()->getBuffLevel();
    if (!areActing() || level == 0) return {};
    std::vector<int32_t> ids;
    for (const auto& [id, buff] : buffs) {
        if (buff.defined && (level > 1 || id == 1)) ids.push_back(id);
    }
    return ids;
}

const BuffSkill* BuffSkillMgr::lookUpBuffById(int32_t id) const {
    const BuffSkill* buff = lookUp(buffs, id);
    return buff && buff->defined ? buff : nullptr;
}

// A result other than 0 leaves purse and buff as they were. The record is saved after both have
// changed, so it can't hold the payment without the purchase.
int32_t BuffSkillMgr::buyBuffSkill(int32_t id) {
    BuffSkill* buff = lookUp(buffs, id);
    if (!buff || !buff->defined) return 4;
    const int64_t price = buff->price;
    switch (buff->payment) {
    case BuffSkill::gold:
        if (GameModel::singleton()->getGold() < price) return 1;
        GameModel::singleton()->ConsumeGold(int32_t(price), "buy skill");
        break;
    case BuffSkill::reputation:
        if (player().getPrestige() < price) return 2;
        player().costPrestige(price);
        TrackMgr::singleton()->addRawConsumeRecord("buy skill", id, 0, int32_t(price), 0, 0);
        break;
    case BuffSkill::coins:
        if (player().getMoney() < price) return 3;
        player().addCoins(-price);
        break;
    default: return 4;
    }
    buff->buyOnce();
    recordDesk().saveRecord();
    PackSend::singleton()->sendBuffSkillRecord(id, buff->payment, int32_t(price));
    return 0;
}

// --- The player's record ---

void BuffSkillMgr::clear() {
    // The descriptions stay, so the list needn't be fetched again.
    for (auto& [id, buff] : buffs) buff.reset();
}

JsonText BuffSkillMgr::saveBuffSkill() const {
    std::vector<JsonText> saved;
    for (const auto& [id, buff] : buffs) {
        // Until the server has listed them, nobody knows which still run: he may close the game before he plays.
        if (listReceived ? buff.getIsEffect() : buff.accumulate > 0)
            saved.push_back({{"id", id}, {"status", buff.status}, {"accumulate", buff.accumulate}});
    }
    return saved;
}

void BuffSkillMgr::loadBuffSkill(const engine::Value& saved) {
    for (const engine::Value& entry : saved.list()) {
        // Makes the entry if the list hasn't come yet; it has no effect until it is defined. Buffs
        // missing from the record keep what they had.
        BuffSkill& buff = buffs[entry["id"].toInt()];
        buff.status = entry["status"].toInt64();
        buff.accumulate = entry["accumulate"].toInt64();
    }
}
