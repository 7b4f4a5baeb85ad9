#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

// A thread that does one piece of work after another. It starts with the first piece. The destructor waits for the
// piece that runs and drops those that wait, so a static worker ends cleanly with the process.
class Worker {
public:
    Worker() = default;
    ~Worker();
    Worker(const Worker&) = delete;
    Worker& operator=(const Worker&) = delete;

    void run(std::function<void()> work);

private:
    void loop();

    std::mutex mutex;
    std::condition_variable wake;
    std::deque<std::function<void()>> waiting;
    bool ending = false;
    std::thread thread;
};

}  // namespace engine
