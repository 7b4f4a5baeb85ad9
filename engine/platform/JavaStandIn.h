#pragma once

#include <jni.h>

namespace engine {

// A Java environment for programs without a Java machine. It knows texts and arrays of objects, no more: what
// `JavaBridge` needs to turn them into our own and back. Its objects go with the thread's autorelease pool.
class JavaStandIn {
public:
    static JNIEnv* getEnv();
};

}  // namespace engine
