#include "controller/SaveProgress.h"

#include <string>

#include "controller/GameController.h"
#include "controller/SavedFields.h"
#include "foundation/Format.h"
#include "model/GameModel.h"
#include "platform/engine/Clock.h"
#include "platform/engine/UserDefaults.h"
#include "platform/engine/Value.h"

SaveProgress* SaveProgress::singleton() {
    static SaveProgress instance;
    return &instance;
}

void SaveProgress::saveRoleIDtoPilst() {
    storeStringToXMLJNI(savedRoleID, std::to_string(GameController::singleton()->getPlayerRoleID()));
}

void SaveProgress::saveSettingFile() {
    for (const auto& field : savedSwitches) saveNumWithKeyJNI(field.key, field.get());
}

void SaveProgress::saveSysMsgKey() {
    const auto& keys = SysSetting::vecSysMsgKey;
    for (size_t i = 0; i < keys.size(); ++i) {
        engine::UserDefaults::setInteger(StringWithFormat(savedMessage, i), keys[i]);
    }
    engine::UserDefaults::setInteger(savedMessageCount, int32_t(keys.size()));
}

void SaveProgress::savePlayTimeToPlist() {
    const int64_t before = engine::Value(engine::UserDefaults::getString("GameplayTime")).toInt64();
    const int64_t played = getCurrentSecondTime() - GameModel::singleton()->getStartTime();
    engine::UserDefaults::setString("GameplayTime", std::to_string(before + played));
}

int64_t SaveProgress::getCurrentSecondTime() const { return engine::Clock::seconds(); }
