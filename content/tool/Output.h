#pragma once

#include <functional>
#include <string>
#include <vector>

namespace content {

// The assets folder: makes files side by side on all cores, and only those whose source has changed.
class Output {
public:
    explicit Output(std::string folder);

    // Adds work that may run on any thread. If it throws, the error is printed after this name.
    void add(std::string name, std::function<void()> work);

    // Does all that was added. Gives the number of failures.
    int finish();

    // Calls `write`, which writes the files, unless they stand there already and were made from the same source.
    void make(const std::vector<std::string>& files, const std::string& source, const std::function<void()>& write);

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
