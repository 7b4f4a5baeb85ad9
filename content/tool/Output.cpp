#include "content/tool/Output.h"

#include <atomic>
#include <cstdint>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <thread>

namespace content {

namespace {
// FNV-1a. A weak hash is enough, as it only tells whether one source has changed since the last build.
std::string hash(const std::string& text) {
    uint64_t value = 14695981039346656037u;
    for (const unsigned char c : text) value = (value ^ c) * 1099511628211u;
    return std::to_string(value);
}
}  // namespace

Output::Output(std::string folder) : folder(std::move(folder)) {}

void Output::add(std::string name, std::function<void()> work) { works.push_back({std::move(name), std::move(work)}); }

int Output::finish() {
    std::atomic<size_t> next = 0;
    std::atomic<int> failures = 0;
    const auto work = [&] {
        for (size_t i; (i = next++) < works.size();) {
            try {
                works[i].run();
            } catch (const std::exception& error) {
                ++failures;
                std::fprintf(stderr, "%s: %s\n", works[i].name.c_str(), error.what());
            }
        }
    };
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) threads.emplace_back(work);
    threads.clear();
    works.clear();
    return failures;
}

void Output::makeIfChanged(const std::vector<std::string>& files, const std::string& source,
                           const std::function<void()>& write) {
    const std::string stamp = getPath(".made/" + files[0]), made = hash(source);
    std::string before;
    std::ifstream(stamp) >> before;
    bool complete = before == made;
    for (const std::string& file : files) complete = complete && std::filesystem::exists(getPath(file));
    if (complete) return;

    std::filesystem::remove(stamp);             // a failure may leave some of the files changed
    for (const std::string& file : files) std::filesystem::create_directories(std::filesystem::path(getPath(file)).parent_path());
    write();
    std::filesystem::create_directories(std::filesystem::path(stamp).parent_path());
    std::ofstream(stamp) << made;
}

}  // namespace content
