#include "controller/LoadProgress.h"

#include <string>

#include "foundation/Format.h"
#include "foundation/JavaCalls.h"
#include "foundation/SoundManager.h"
#include "platform/engine/UserDefaults.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/SysSetting.h"

LoadProgress* LoadProgress::singleton() {
    static LoadProgress instance;
    return &instance;
}

int64_t LoadProgress::LoadRoleIDFromPilst() const {
    return engine::Value(reStoreStringToXMLJNI("roleID", "0")).toInt64();
}

void LoadProgress::LoadSettingFile() {
    SysSetting::IsOpenMusic = getNumWithKeyJNI("OpenMusic", 1);
    SysSetting::IsOpenSound = getNumWithKeyJNI("OpenSound", 1);
    SysSetting::IsOpenEffect = getNumWithKeyJNI("OpenEffect", 1);
    SysSetting::IsOpenLocalNotice = getNumWithKeyJNI("OpenLocalNotice", 1);
    SoundManager::singleton()->MusicSetEnabled(SysSetting::IsOpenMusic);
    SoundManager::singleton()->SoundSetEnabled(SysSetting::IsOpenSound);
    setNotificationOnOffJNI(SysSetting::IsOpenLocalNotice);
}

void LoadProgress::LoadSysMsgKey() {
    const int32_t count = engine::UserDefaults::getInteger("MsgKeyCountInt");
    if (count <= 0) return;
    SysSetting::vecSysMsgKey.clear();
    for (int32_t i = 0; i < count; ++i)
        SysSetting::vecSysMsgKey.push_back(engine::UserDefaults::getInteger(StringWithFormat("SysMsgKey-%d", i)));
}
