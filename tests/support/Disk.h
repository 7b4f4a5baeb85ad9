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

// Lets files fail. The functions below replace the system's in the whole test program: by them every file is put in its
// place, opened, and brought to the disk, as are the new names in a folder.
class Disk {
public:
    // Runs the game in a process of its own, which ends when so many files are in place and another is due. False when
    // the game came to its end before.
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

    static inline std::string refused;              // a file that can't be written
    static inline bool isBusy = false;              // no file can be opened, as when too many are open
    static inline bool keepsNoNames = false;        // new names stay in memory

    static int putInPlace(const char* from, const char* to) {
        if (writesLeft == 0) _exit(kCutOff);
        if (writesLeft > 0) --writesLeft;
        if (to == refused) return errno = ENOSPC, -1;
        return renameat(AT_FDCWD, from, AT_FDCWD, to);
    }

    static std::FILE* openFile(const char* path, const char* mode) {
        if (isBusy) return errno = EMFILE, nullptr;
        static const auto next = reinterpret_cast<decltype(&std::fopen)>(dlsym(RTLD_NEXT, "fopen"));
        return next(path, mode);
    }

    static int flush(int file) {
        struct stat status{};
        if (keepsNoNames && fstat(file, &status) == 0 && S_ISDIR(status.st_mode)) return errno = EIO, -1;
        return fdatasync(file);
    }

private:
    static constexpr int kCutOff = 99;
    static inline int writesLeft = -1;              // how many files may still be put in place; below 0: any number
};

extern "C" [[gnu::weak]] int rename(const char* from, const char* to) noexcept {
    return Disk::putInPlace(from, to);
}

extern "C" [[gnu::weak]] std::FILE* fopen(const char* path, const char* mode) {
    return Disk::openFile(path, mode);
}

extern "C" [[gnu::weak]] int fsync(int file) { return Disk::flush(file); }
