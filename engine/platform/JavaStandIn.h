#pragma once

#include <jni.h>

namespace engine {

// A Java environment for programs without a Java machine. It knows texts and arrays of objects, no more: what
// `JavaBridge` needs to convert them to C++ and back. Its objects live until the thread's autorelease pool drains.
class JavaStandIn {
public:
    static JNIEnv* getEnv();
};

}  // namespace engine
