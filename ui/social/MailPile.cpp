/*
 * Gathers pages of letters from the server into one list without duplicates, the newest first, and
 * remembers where the next page begins. Each add merges an answer into what is held already, so
 * the same page may come twice without harm to the list.
 */
#include "ui/social/MailPile.h"

#include <algorithm>
#include <set>

#include "controller/AwardCommands.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

constexpr size_t pageLength = 20;
// How the server marks news without an award, and the last page's records.
constexpr int32_t deletableFlag = 2, lastFlag = 3;

Mail mailFrom(const Value& entry, const Value& presents) {
    const std::string& key = entry["present_id"].text();
    // An entry either names its award by a key into the answer's shared presents or carries the
    // award itself.
    const Value& award = key.empty() ? entry["present"] : presents[key];
    return {
        .record = entry["record"].toInt(),
        .time = entry["ts"].toInt64(),
        .name = entry["name"].text(),
        .content = entry["content"].text(),
        .role = entry["role_id"].toInt64(),
        .platformID = entry["plat_id"].text(),
        .award = AwardCommands::awardFromDict(award),
        .isGranted = entry.has("back"),
        .isDeletable = entry["flag"].toInt() == deletableFlag,
    };
}

} // namespace

void MailPile::add(const Value& answer) {
    const Value::List& page = answer["list"].list();
    std::set<int32_t> held;
    for (const Mail& mail : mails) held.insert(mail.record);
    for (const Value& entry : page) {
        Mail mail = mailFrom(entry, answer["presents"]);
        // Records of zero or less are dropped, and so is a record that is already held, whether
        // from an earlier page or from this one.
        if (mail.record > 0 && held.insert(mail.record).second) mails.push_back(std::move(mail));
    }
    // Stable, so letters of the same time keep the order in which they were added.
    std::ranges::stable_sort(mails, std::greater(), &Mail::time);
    // The page is judged as it came, before duplicates were dropped. With 20 entries, the last of
    // them at time 500 and without lastFlag, next becomes 500; with 19 it becomes 0, the end. The
    // size is checked first, so back() is never called on an empty page.
    const bool goesOn = page.size() >= pageLength && page.back()["flag"].toInt() != lastFlag;
    next = goesOn ? page.back()["ts"].toInt64() : 0;
}

void MailPile::remove(const Value& records) {
    std::set<int32_t> gone;
    for (const Value& record : records.list()) gone.insert(record.toInt());
    std::erase_if(mails, [&](const Mail& mail) { return gone.contains(mail.record); });
}

// The pointer leads into the list itself and holds only until the next add or remove. It is null
// for an unknown record.
const Mail* MailPile::find(int64_t record) const {
    const auto mail = std::ranges::find(mails, record, &Mail::record);
    return mail == mails.end() ? nullptr : &*mail;
}
