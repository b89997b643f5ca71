/*
 * Keeps the settings as one dictionary in memory, behind a mutex. The first read or write loads it
 * from the property list, and a setter marks it changed only when the new value differs from the
 * old. flush() then writes the whole dictionary, or nothing when there was no change.
 */
#include "platform/engine/UserDefaults.h"

#include <mutex>
#include <optional>
#include <utility>

#include "platform/engine/Files.h"
#include "platform/engine/PropertyList.h"

namespace engine {

namespace {

constexpr const char* fileName = "UserDefaults.plist";

std::mutex guard;
std::optional<Value> settings;
bool changed = false;

// Call it with guard held. A missing or unreadable file gives the empty value, which the first
// set() turns into a dictionary.
Value& loaded() {
    if (!settings) {
        const auto file = Files::readPath(Files::writablePath() + fileName);
        settings = file ? PropertyList::parse(*file).value_or(Value()) : Value();
    }
    return *settings;
}

void set(std::string_view key, Value value) {
    const std::lock_guard hold(guard);
    Value& all = loaded();
    if (all[key] == value) return;
    all.set(key, std::move(value));
    changed = true;
}

} // namespace

int32_t UserDefaults::getInteger(std::string_view key, int32_t fallback) {
    const std::lock_guard hold(guard);
    const Value& value = loaded()[key];
    return value.isNone() ? fallback : value.toInt();
}

std::string UserDefaults::getString(std::string_view key, std::string_view fallback) {
    const std::lock_guard hold(guard);
    const Value& value = loaded()[key];
    return value.isNone() ? std::string(fallback) : value.text();
}

void UserDefaults::setInteger(std::string_view key, int32_t value) { set(key, Value(value)); }
void UserDefaults::setString(std::string_view key, std::string_view value) { set(key, Value(value)); }

void UserDefaults::flush() {
    const std::lock_guard hold(guard);
    // A full disk is tried again with the next change, not with every frame.
    if (std::exchange(changed, false))
        Files::replacePath(Files::writablePath() + fileName, PropertyList::write(*settings));
}

void UserDefaults::reload() {
    const std::lock_guard hold(guard);
    settings.reset();
    // Changes not yet flushed are dropped with the rest. flush() dereferences settings unchecked,
    // so changed may be true only while they are loaded.
    changed = false;
}

} // namespace engine
