/*
 * Gives native threads their way into Java and converts texts between UTF-8 and Java's UTF-16.
 * JNI_OnLoad() stores the virtual machine when Java loads the library; until then environment()
 * answers null. A thread attached here is detached again when it ends, through a thread-local
 * object.
 */
#include "foundation/JavaMachine.h"

#include <atomic>

#include "platform/engine/Utf8.h"

namespace {

std::atomic<JavaVM*> machine = nullptr;

// Java must not find a dead thread in its lists.
struct Attachment {
    // Remains false on threads that Java already knew, which must not be detached from here.
    bool made = false;
    ~Attachment() {
        if (made) machine.load()->DetachCurrentThread();
    }
};

} // namespace

extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* vm, void*) {
    machine = vm;
    return JNI_VERSION_1_6;
}

JNIEnv* JavaMachine::environment() {
    JavaVM* vm = machine;
    if (!vm) return nullptr;
    void* java = nullptr;
    // Threads already attached leave here, including those that an earlier call attached.
    if (vm->GetEnv(&java, JNI_VERSION_1_6) == JNI_OK) return static_cast<JNIEnv*>(java);
    if (vm->AttachCurrentThreadAsDaemon(&java, nullptr) != JNI_OK) return nullptr;
    // Constructed when a thread first gets here and destroyed when it ends, which triggers the
    // detach.
    thread_local Attachment attachment;
    attachment.made = true;
    return static_cast<JNIEnv*>(java);
}

std::string JavaMachine::toText(JNIEnv* java, jstring text) {
    if (!text) return {};
    std::u16string units(java->GetStringLength(text), u'\0');
    java->GetStringRegion(text, 0, jsize(units.size()), reinterpret_cast<jchar*>(units.data()));
    std::string bytes;
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t character = units[i];
        // Two halves make one character; a half alone is a broken one.
        const bool paired =
            (units[i] & 0xFC00) == 0xD800 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00;
        // The halves D83D and DE00 give 0x10000 + 0xF400 + 0x200 = 0x1F600. The increment skips
        // the second half.
        if (paired) character = 0x10000 + ((character & 0x3FF) << 10) + (units[++i] & 0x3FF);
        engine::appendCharacter(bytes, character);
    }
    return bytes;
}

jstring JavaMachine::fromText(JNIEnv* java, std::string_view text) {
    std::u16string units;
    while (!text.empty()) {
        const char32_t character = engine::takeCharacter(text);
        if (character < 0x10000) {
            units += char16_t(character);
        } else {
            // The reverse of toText(): 0x1F600 less 0x10000 is 0xF600, whose upper bits 0x3D give
            // D83D and whose lower ten, 0x200, give DE00.
            units += char16_t(0xD800 + ((character - 0x10000) >> 10));
            units += char16_t(0xDC00 + (character & 0x3FF));
        }
    }
    // The length is passed along, so a zero character inside the text does not end it.
    return java->NewString(reinterpret_cast<const jchar*>(units.data()), jsize(units.size()));
}
