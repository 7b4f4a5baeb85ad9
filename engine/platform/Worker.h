#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

// A thread that does one piece of work after another, or several that share them. They start with the first pieces. The
// destructor waits for the pieces that run and drops those that wait, so a static worker ends cleanly with the process.
class Worker {
public:
    explicit Worker(size_t threadCount = 1) : threadCount(threadCount) {}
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
    const size_t threadCount;
    std::vector<std::thread> threads;
};

}  // namespace engine
