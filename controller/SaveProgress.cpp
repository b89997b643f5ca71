/*
 * Stores the small values that live outside the player's record. The methods keep no state and
 * don't depend on each other's order; each writes what the game or the caller holds at that
 * moment. Short values go under keys of their own, the private chats into a file.
 */
#include "controller/SaveProgress.h"

#include <filesystem>
#include <string>
#include <vector>

#include "controller/PlayerCommands.h"
#include "controller/SavedFields.h"
#include "foundation/Format.h"
#include "foundation/JsonText.h"
#include "model/GameModel.h"
#include "online/CChatsManager.h"
#include "platform/engine/Clock.h"
#include "platform/engine/UserDefaults.h"
#include "platform/engine/Value.h"

SaveProgress* SaveProgress::singleton() {
    static SaveProgress instance;
    return &instance;
}

void SaveProgress::saveRoleIDtoPilst() {
    storeStringToXMLJNI(savedRoleID, std::to_string(playerDesk().getPlayerRoleID()));
}

void SaveProgress::saveRoleNicknametoPilst(const std::string& nickname) {
    engine::UserDefaults::setString(savedNickname, nickname);
}

void SaveProgress::saveSettingFile() {
    for (const auto& field : savedSwitches) saveNumWithKeyJNI(field.key, field.get());
}

void SaveProgress::saveSysMsgKey() {
    const auto& keys = Settings::vecSysMsgKey;
    for (size_t i = 0; i < keys.size(); ++i) {
        engine::UserDefaults::setInteger(StringWithFormat(savedMessage, i), keys[i]);
    }
    // Tells where the list ends. When it shrinks from five messages to three, SysMsgKey-3 and
    // SysMsgKey-4 are still stored, and only the count of 3 rules them out.
    engine::UserDefaults::setInteger(savedMessageCount, int32_t(keys.size()));
}

void SaveProgress::savePrivateChats() {
    std::vector<JsonText> lines;
    for (const CChatData& line : CChatsManager::singleton()->getPrivateChats()) {
        lines.push_back({
            {"id", line.id},
            {"role_id1", line.roleID},
            {"name1", line.name},
            {"role_id2", line.receiverID},
            {"name2", line.receiverName},
            {"adj", line.adjutantID},
            {"content", line.content},
            {"status", line.status},
            {"timestamp", line.timestamp},
        });
    }
    // The object has a single key, made from the role: role 42 gives 42_PrivateChats.
    const JsonText chats{{privateChatsOf(playerDesk().getPlayerRoleID()), lines}};
    const std::string path = GetFullPath(savedPrivateChats);
    std::error_code ignored;
    // The folder may not exist yet. With the error code a failure doesn't throw.
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    engine::Files::replacePath(path, chats.text());
}

void SaveProgress::savePlayTimeToPlist() {
    // The total is kept as a text. With 3600 stored and 120 seconds since the start, 3720 is
    // written.
    const int64_t before = engine::Value(engine::UserDefaults::getString("GameplayTime")).toInt64();
    const int64_t played = getCurrentSecondTime() - GameModel::singleton()->getStartTime();
    engine::UserDefaults::setString("GameplayTime", std::to_string(before + played));
}

int64_t SaveProgress::getCurrentSecondTime() const { return engine::Clock::seconds(); }
