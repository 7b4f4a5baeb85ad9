#include "engine/platform/GameThread.h"

#include <atomic>
#include <memory>
#include <type_traits>

#include "engine/base/Log.h"
#include "engine/platform/InputQueue.h"
#include "engine/platform/JavaBridge.h"

namespace engine {

namespace {
std::atomic<int> starts = 0;                        // how often the game has started in this process
thread_local int startHere = 0;                     // the number of the latest start on this thread; 0: none

using Task = std::shared_ptr<std::remove_pointer_t<jobject>>;

Task keep(jobject task) {
    return {JavaBridge::getEnv()->NewGlobalRef(task), [](jobject kept) { JavaBridge::getEnv()->DeleteGlobalRef(kept); }};
}

void run(const Task& task) {
    JNIEnv* env = JavaBridge::getEnv();
    const jclass type = env->GetObjectClass(task.get());
    env->CallVoidMethod(task.get(), env->GetMethodID(type, "run", "()V"));
    env->DeleteLocalRef(type);
    if (!env->ExceptionCheck()) return;
    Log::write("Warning: a Runnable threw an exception");
    env->ExceptionDescribe();
    env->ExceptionClear();
}
}  // namespace

void GameThread::enter() { startHere = ++starts; }

bool GameThread::checkThread() {
    const bool hasStarted = starts > 0 || !JavaBridge::hasJavaMachine();
    if (hasStarted && startHere == starts) return true;
    JavaBridge::throwIllegalState("Not on the game's thread. Global.GameThread.run(Runnable) leads there.");
    return false;
}

}  // namespace engine

// Java may call this on any thread. A Runnable that still waits when the game ends is dropped: it belongs to that game
// and not to the next one that starts in this process.
extern "C" JNIEXPORT void JNICALL Java_Global_GameThread_run(JNIEnv*, jclass, jobject runnable) {
    using namespace engine;
    if (!runnable) return;
    InputQueue::call([task = keep(runnable), start = starts.load()] { if (start == 0 || start == starts) run(task); });
}
