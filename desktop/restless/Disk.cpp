#include "desktop/restless/Disk.h"

#include <utility>

#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

static int filesLeft = -1;                          // below 0: all of them
static std::function<void()> endProcess;

void Disk::failAfter(int files, std::function<void()> end) {
    filesLeft = files;
    endProcess = std::move(end);
}

// In place of the system's own: each file passes here before it gets its name, and so does each folder with new names.
extern "C" int fsync(int file) {
    if (filesLeft < 0 || filesLeft-- > 0) return static_cast<int>(syscall(SYS_fsync, file));
    struct stat written {};
    fstat(file, &written);
    if (S_ISREG(written.st_mode) && ftruncate(file, written.st_size / 2) != 0) return -1;
    endProcess();
    return -1;
}
