/*
 * Reads small stored settings from the key store or a file and hands them to the code that uses
 * them. The object keeps no state of its own, so each call reads the storage afresh.
 */
#include "controller/LoadProgress.h"

#include "controller/PlayerCommands.h"
#include "controller/SavedFields.h"
#include "foundation/Format.h"
#include "foundation/JsonObject.h"
#include "online/CChatsManager.h"
#include "platform/engine/UserDefaults.h"
#include "platform/engine/Value.h"

LoadProgress* LoadProgress::singleton() {
    static LoadProgress instance;
    return &instance;
}

int64_t LoadProgress::LoadRoleIDFromPilst() const {
    return engine::Value(reStoreStringToXMLJNI(savedRoleID, "0")).toInt64();
}

std::string LoadProgress::LoadRoleNicknameFromPilst() const {
    return engine::UserDefaults::getString(savedNickname);
}

void LoadProgress::LoadSettingFile() {
    for (const auto& field : savedSwitches) field.set(getNumWithKeyJNI(field.key, true));
}

void LoadProgress::LoadSysMsgKey() {
    // The count is stored apart from the keys. At 0 or less nothing is cleared, so the list in
    // memory stays as it was.
    const int32_t count = engine::UserDefaults::getInteger(savedMessageCount);
    if (count <= 0) return;
    // Cleared first, or a second load would append the same keys again.
    Settings::vecSysMsgKey.clear();
    for (int32_t i = 0; i < count; ++i) {
        Settings::vecSysMsgKey.push_back(engine::UserDefaults::getInteger(StringWithFormat(savedMessage, i)));
    }
}

void LoadProgress::loadPrivateChats() {
    JsonObject chats;
    // Any result but 0 ends it here, before the chats are touched.
    if (chats.loadFromFile(GetFullPath(savedPrivateChats)) != 0) return;
    // The file holds chats under a key made from the role ID, so the player's ID has to be known
    // before this runs.
    const int64_t roleID = playerDesk().getPlayerRoleID();
    CChatsManager::singleton()->initPrivateChatData(chats.parsedDict[privateChatsOf(roleID)]);
}
