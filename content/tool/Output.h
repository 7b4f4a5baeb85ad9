#pragma once

#include <functional>
#include <string>
#include <vector>

namespace content {

// The assets folder. Jobs make its files, in parallel on all cores, and only those files whose source has changed.
class Output {
public:
    explicit Output(std::string folder);

    // Adds a job, which may run on any thread. If it throws, the error is printed after `name`.
    void add(std::string name, std::function<void()> work);

    // Runs all jobs that were added, and returns how many failed.
    int finish();

    // Calls `write`, which has to write `files`. Does nothing when all of them exist and were made from the same
    // `source`: a text that is different whenever the files would be.
    void makeIfChanged(const std::vector<std::string>& files, const std::string& source,
                       const std::function<void()>& write);

    std::string getPath(const std::string& file) const { return folder + "/" + file; }

private:
    struct Work {
        std::string name;
        std::function<void()> run;
    };

    std::string folder;
    std::vector<Work> works;
};

}  // namespace content
