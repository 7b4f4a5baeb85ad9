#pragma once

#include <cerrno>
#include <cstdio>
#include <functional>
#include <string>

#include <dlfcn.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <gtest/gtest.h>

// Simulates a full or broken disk. `rename`, `fopen` and `fsync` at the end of this file replace the system's in the
// whole test program. The game saves a file by writing and flushing a temporary one and renaming that.
class Disk {
public:
    // Runs the game in a child process that is killed after this many saved files, just before it renames another one.
    // False when the game finished without being killed.
    static bool endAfter(int writes, const std::function<void()>& game) {
        const pid_t child = fork();
        if (child == 0) {
            writesLeft = writes;
            game();
            _exit(0);
        }
        int status = 0;
        waitpid(child, &status, 0);
        EXPECT_TRUE(WIFEXITED(status));
        return WEXITSTATUS(status) == kCutOff;
    }

    static inline std::string unwritableFile;       // path of a file that can't be written
    static inline bool hasTooManyOpenFiles = false;     // no file can be opened
    static inline bool failsFolderFlush = false;    // flushing a folder fails: a renamed file could be lost

    static int renameFile(const char* from, const char* to) {
        if (writesLeft == 0) _exit(kCutOff);
        if (writesLeft > 0) --writesLeft;
        if (to == unwritableFile) return errno = ENOSPC, -1;
        return renameat(AT_FDCWD, from, AT_FDCWD, to);
    }

    static std::FILE* openFile(const char* path, const char* mode) {
        if (hasTooManyOpenFiles) return errno = EMFILE, nullptr;
        static const auto next = reinterpret_cast<decltype(&std::fopen)>(dlsym(RTLD_NEXT, "fopen"));
        return next(path, mode);
    }

    static int flush(int file) {
        struct stat status{};
        if (failsFolderFlush && fstat(file, &status) == 0 && S_ISDIR(status.st_mode)) return errno = EIO, -1;
        return fdatasync(file);
    }

private:
    static constexpr int kCutOff = 99;
    static inline int writesLeft = -1;              // how many renames are still allowed; -1: any number
};

extern "C" [[gnu::weak]] int rename(const char* from, const char* to) noexcept {
    return Disk::renameFile(from, to);
}

extern "C" [[gnu::weak]] std::FILE* fopen(const char* path, const char* mode) {
    return Disk::openFile(path, mode);
}

extern "C" [[gnu::weak]] int fsync(int file) { return Disk::flush(file); }
