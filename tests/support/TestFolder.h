#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>

#include <unistd.h>

// A new temporary folder. It is deleted with this object, but not by a forked child process.
class TestFolder {
public:
    TestFolder() {
        std::string pattern = (std::filesystem::temp_directory_path() / "corvena-XXXXXX").string();
        path = std::string(mkdtemp(pattern.data())) + "/";
    }
    ~TestFolder() {
        if (getpid() != owner) return;
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

    const std::string& getPath() const { return path; }     // absolute, ends in "/"

    // Writes a file, creates the subfolders in its name, and returns its full path.
    std::string write(const std::string& name, const std::string& bytes) const {
        const std::string file = path + name;
        std::filesystem::create_directories(std::filesystem::path(file).parent_path());
        std::ofstream(file, std::ios::binary) << bytes;
        return file;
    }

private:
    std::string path;
    pid_t owner = getpid();
};
