#pragma once

#include <jni.h>

#include <string>
#include <string_view>

// The Java virtual machine that loaded this library; tests and tools run without one. Texts pass as UTF-16,
// because Java's own form of UTF-8 garbles everything beyond the first 65,536 characters.
class JavaMachine {
public:
    // The calling thread's way into Java. A thread that Java does not know yet becomes one of its daemons.
    static JNIEnv* environment();

    static std::string toText(JNIEnv* java, jstring text);
    static jstring fromText(JNIEnv* java, std::string_view text);
};
