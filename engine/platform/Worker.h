#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

// Runs functions on one or more threads of its own, in the order in which they were added. The threads start with the
// first functions. The destructor waits for running functions and drops the others, so a static worker ends cleanly
// with the process.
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
