#include "desktop/restless/Disk.h"

#include <filesystem>
#include <utility>

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace fs = std::filesystem;

static std::function<bool(const std::string& name)> isEnd;
static std::function<void()> endProcess;

void Disk::failWhen(std::function<bool(const std::string& name)> decide, std::function<void()> end) {
    isEnd = std::move(decide);
    endProcess = std::move(end);
}

// Replaces the system's function. The game calls it for each file that it has written, while the file still has a
// temporary name such as "userdata.bin.tmp".
extern "C" int fsync(int file) {
    struct stat written {};
    std::error_code failed;
    const bool isFile = isEnd && fstat(file, &written) == 0 && S_ISREG(written.st_mode);
    if (!isFile || !isEnd(fs::read_symlink("/proc/self/fd/" + std::to_string(file), failed).stem())) {
        return static_cast<int>(syscall(SYS_fsync, file));
    }
    if (ftruncate(file, written.st_size / 2) == 0) endProcess();
    return -1;
}

// Replaces the system's function that gives a file its final name.
extern "C" int rename(const char* from, const char* to) noexcept {
    const std::string name = fs::path(to).filename();
    if (isEnd && isEnd(name)) endProcess();
    const int result = static_cast<int>(syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, 0));
    if (isEnd && isEnd(name)) endProcess();
    return result;
}
