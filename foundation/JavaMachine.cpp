#include "foundation/JavaMachine.h"

#include <SDL2/SDL_stdinc.h>

#include <atomic>
#include <clocale>
#include <memory>

namespace {

std::atomic<JavaVM*> machine = nullptr;

// Java must not find a dead thread in its lists.
struct Attachment {
    bool made = false;
    ~Attachment() {
        if (made) machine.load()->DetachCurrentThread();
    }
};

std::string convert(const char* to, const char* from, const void* bytes, size_t size) {
    const std::unique_ptr<char, decltype(&SDL_free)> converted(
        SDL_iconv_string(to, from, static_cast<const char*>(bytes), size), SDL_free);
    if (!converted) return {};
    if (std::string_view(to) == "UTF-8") return converted.get();
    const auto* units = reinterpret_cast<const char16_t*>(converted.get());
    return {converted.get(), std::char_traits<char16_t>::length(units) * sizeof *units};
}

} // namespace

extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* vm, void*) {
    machine = vm;
    // Java takes over the player's locale, and "1.5" would read as 1 on many a desktop.
    std::setlocale(LC_NUMERIC, "C");
    return JNI_VERSION_1_6;
}

JNIEnv* JavaMachine::environment() {
    JavaVM* vm = machine;
    if (!vm) return nullptr;
    void* java = nullptr;
    if (vm->GetEnv(&java, JNI_VERSION_1_6) == JNI_OK) return static_cast<JNIEnv*>(java);
    if (vm->AttachCurrentThreadAsDaemon(&java, nullptr) != JNI_OK) return nullptr;
    thread_local Attachment attachment;
    attachment.made = true;
    return static_cast<JNIEnv*>(java);
}

std::string JavaMachine::toText(JNIEnv* java, jstring text) {
    if (!text) return {};
    std::u16string units(java->GetStringLength(text), u'\0');
    java->GetStringRegion(text, 0, jsize(units.size()), reinterpret_cast<jchar*>(units.data()));
    return convert("UTF-8", "UTF-16LE", units.data(), units.size() * sizeof(char16_t));
}

jstring JavaMachine::fromText(JNIEnv* java, std::string_view text) {
    const std::string units = convert("UTF-16LE", "UTF-8", text.data(), text.size());
    return java->NewString(reinterpret_cast<const jchar*>(units.data()), jsize(units.size() / sizeof(jchar)));
}
