/*
 * Holds the lines of the world's and the private chat, asks the server for new ones and sends what
 * the player writes. update runs the clocks of both chats and sends the requests. Lists come in
 * through initWorldChatData, which replaces what is held, and initPrivateChatData, which merges
 * into it. A written line goes through the word filter and then sets its chat's clocks, which
 * holds back the next line and hastens the next request.
 */
#include "online/CChatsManager.h"

#include <algorithm>

#include "controller/PlayerCommands.h"
#include "foundation/Lookup.h"
#include "foundation/TextTools.h"
#include "online/PackSend.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

// Captains without a name are called by their role; some lines come without the number.
std::string nameOf(const Value& line, const char* nameKey, const char* roleKey) {
    const std::string& name = line[nameKey].text();
    // A writer with role 1234 whose name came as "ID:0" becomes "ID:1234".
    return name == "ID:0" ? "ID:" + std::to_string(line[roleKey].toInt64()) : name;
}

} // namespace

CChatsManager* CChatsManager::singleton() {
    static CChatsManager manager;
    return &manager;
}

// --- Asking for new lines ---

bool CChatsManager::Chat::isDue(float dt) {
    // This clock stands still while the chat is closed: closed 4 seconds after a request, it asks
    // 11 seconds after it is opened again.
    if (!open) return false;
    sinceRequest += dt;
    if (sinceRequest < pollInterval) return false;
    // Set to 0 and not lowered by the interval, so that one long frame leads to a single request.
    sinceRequest = 0;
    return true;
}

// He wants to see his line on the board.
void CChatsManager::Chat::onWritten() {
    breath = writeInterval;
    sinceRequest = pollInterval;
}

void CChatsManager::update(float dt) {
    for (Chat* chat : {&worldChat, &privateChat}) chat->breath = std::max(0.0f, chat->breath - dt);
    if (worldChat.isDue(dt)) PackSend::singleton()->requestWorldChatsData();
    if (privateChat.isDue(dt)) PackSend::singleton()->requestPrivateChatsData();
}

void CChatsManager::setCanRequest(bool on, _ChatType type) {
    if (type == _ChatWorld) worldChat.open = on;
    if (type == _ChatPrivate) privateChat.open = on;
}

// --- The lines ---

const std::vector<CChatData>& CChatsManager::lines(_ChatType type) const {
    // Static, since a reference to it is returned and has to outlive the call.
    static const std::vector<CChatData> none;
    if (type == _ChatWorld) return worldChat.lines;
    return type == _ChatPrivate ? privateChat.lines : none;
}

CChatData CChatsManager::getChatData(_ChatType type, int32_t index) const {
    const CChatData* line = elementAt(lines(type), index);
    return line ? *line : CChatData();
}

void CChatsManager::initWorldChatData(const Value& list) {
    worldChat.lines.clear();
    worldChat.heard = true;
    for (const Value& line : list.list()) {
        worldChat.lines.push_back({
            .id = line["id"].toInt(),
            .roleID = line["role_id"].toInt64(),
            .name = nameOf(line, "name", "role_id"),
            .content = line["content"].text(),
            .timestamp = line["timestamp"].toInt64(),
            .status = line["status"].toInt(),
            .adjutantID = line["adj"].toInt(),
            .adjutantLevel = line["adj_lev"].toInt(),
            .fleetPower = line["fire"].toInt(),
        });
    }
}

void CChatsManager::initPrivateChatData(const Value& list) {
    privateChat.heard = true;
    std::vector<CChatData>& held = privateChat.lines;
    // Foreign is a line that he neither wrote nor got.
    const auto isForeign = [own = playerDesk().getPlayerRoleID()](const CChatData& line) {
        return line.roleID != own && line.receiverID != own;
    };
    // Another captain may have played here before him, and have had a partner of his own.
    if (std::erase_if(held, isForeign) > 0) setPrivateChatUser(0, "");
    for (const Value& line : list.list()) {
        CChatData data{
            .id = line["id"].toInt(),
            .roleID = line["role_id1"].toInt64(),
            .name = nameOf(line, "name1", "role_id1"),
            .content = line["content"].text(),
            .timestamp = line["timestamp"].toInt64(),
            .status = line["status"].toInt(),
            .adjutantID = line["adj"].toInt(),
            .receiverID = line["role_id2"].toInt64(),
            .receiverName = nameOf(line, "name2", "role_id2"),
        };
        // The held lines grow in this loop, so a line that comes twice in the same list is caught
        // as well.
        const bool known = std::ranges::any_of(
            held, [&](const CChatData& old) { return old.id == data.id && old.timestamp == data.timestamp; });
        if (!isForeign(data) && !known) held.push_back(std::move(data));
    }
    // Newest first; lines of the same time keep the order they had.
    std::ranges::stable_sort(held, std::greater(), &CChatData::timestamp);
}

void CChatsManager::Clear() {
    // The partner, the word list and the clocks stay; hasHeard says false until a list comes in
    // again.
    for (Chat* chat : {&worldChat, &privateChat}) {
        chat->lines.clear();
        chat->heard = false;
    }
}

// --- Writing ---

void CChatsManager::sendWorldChatData(const std::string& text) {
    // canWrite isn't asked here: that is left to the caller, before he sends.
    PackSend::singleton()->sendWorldChatData(checkSensitive(text));
    worldChat.onWritten();
}

void CChatsManager::sendPrivateChatData(const std::string& text, int32_t check) {
    PackSend::singleton()->sendPrivateChatData(partnerID, partnerName, checkSensitive(text), check);
    privateChat.onWritten();
}

void CChatsManager::setPrivateChatUser(int64_t roleID, std::string name) {
    partnerID = roleID;
    partnerName = std::move(name);
}

std::string CChatsManager::checkSensitive(std::string text) const {
    // Line breaks go first, so that a word broken over two lines is whole again when the filter
    // looks for it.
    std::erase_if(text, [](char character) { return character == '\r' || character == '\n'; });
    for (const std::string& word : sensitiveWords) replace_all_distinct(text, word, "*");
    return text;
}
