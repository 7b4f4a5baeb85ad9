#include "engine/platform/Worker.h"

#include <utility>

#include <SDL_thread.h>

#include "engine/base/AutoreleasePool.h"

namespace engine {

Worker::~Worker() {
    {
        std::lock_guard lock(mutex);
        ending = true;
    }
    wake.notify_all();
    for (std::thread& thread : threads) thread.join();
}

void Worker::run(std::function<void()> work) {
    std::lock_guard lock(mutex);
    waiting.push_back(std::move(work));
    if (threads.size() < threadCount) threads.emplace_back([this] { loop(); });
    wake.notify_one();
}

void Worker::loop() {
    while (true) {
        std::function<void()> work;
        {
            std::unique_lock lock(mutex);
            wake.wait(lock, [this] { return ending || !waiting.empty(); });
            if (ending) break;
            work = std::move(waiting.front());
            waiting.pop_front();
        }
        const AutoreleasePool pool;
        work();
    }
    SDL_TLSCleanup();                       // frees what SDL keeps for the thread, such as its last error
}

}  // namespace engine
