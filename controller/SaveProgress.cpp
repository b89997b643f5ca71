#include "controller/SaveProgress.h"

#include <string>

#include "controller/GameController.h"
#include "foundation/Format.h"
#include "foundation/JavaCalls.h"
#include "model/GameModel.h"
#include "platform/engine/Clock.h"
#include "platform/engine/UserDefaults.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/SysSetting.h"

SaveProgress* SaveProgress::singleton() {
    static SaveProgress instance;
    return &instance;
}

void SaveProgress::saveRoleIDtoPilst() {
    storeStringToXMLJNI("roleID", std::to_string(GameController::singleton()->getPlayerRoleID()));
}

void SaveProgress::saveSettingFile() {
    saveNumWithKeyJNI("OpenMusic", SysSetting::IsOpenMusic);
    saveNumWithKeyJNI("OpenSound", SysSetting::IsOpenSound);
    saveNumWithKeyJNI("OpenEffect", SysSetting::IsOpenEffect);
    saveNumWithKeyJNI("OpenLocalNotice", SysSetting::IsOpenLocalNotice);
}

void SaveProgress::saveSysMsgKey() {
    const auto& keys = SysSetting::vecSysMsgKey;
    for (size_t i = 0; i < keys.size(); ++i)
        engine::UserDefaults::setInteger(StringWithFormat("SysMsgKey-%d", i), keys[i]);
    engine::UserDefaults::setInteger("MsgKeyCountInt", int32_t(keys.size()));
}

void SaveProgress::savePlayTimeToPlist() {
    const int64_t before = engine::Value(engine::UserDefaults::getString("GameplayTime")).toInt64();
    const int64_t played = getCurrentSecondTime() - GameModel::singleton()->getStartTime();
    engine::UserDefaults::setString("GameplayTime", std::to_string(before + played));
}

int64_t SaveProgress::getCurrentSecondTime() const { return engine::Clock::seconds(); }
