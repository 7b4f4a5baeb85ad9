#include "engine/platform/Files.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <mutex>
#include <sstream>

#include <SDL_error.h>
#include <SDL_filesystem.h>
#include <SDL_rwops.h>
#include <SDL_stdinc.h>
#include <fcntl.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/platform/ResizableBuffer.h"

namespace engine {

namespace fs = std::filesystem;

namespace {
#ifdef ON_PHONE
constexpr const char* kAssets = "";                 // an app's package holds only assets
#else
constexpr const char* kAssets = "assets/";
#endif

struct Folders {
    std::mutex mutex;
    std::string writable;
    std::string assetRoot = kAssets;
    std::vector<std::string> search;
    std::atomic<int> changes = 0;
};

// Never destroyed: other threads may still read when the process ends.
Folders& folders() {
    static auto* shared = new Folders;
    return *shared;
}

std::string withSlash(const std::string& path) { return path.empty() || path.ends_with('/') ? path : path + '/'; }

std::string toFolder(const std::string& path) {
    std::error_code failed;
    return withSlash(fs::absolute(path.empty() ? "." : path, failed).lexically_normal().string());
}

// Where the system keeps this program's data; the current folder when it has no such place.
std::string findWritableFolder() {
    const std::unique_ptr<char, decltype(&SDL_free)> path(SDL_GetPrefPath("", "Corvena"), SDL_free);
    if (!path) Log::write("The player's files go to the current folder: %s", SDL_GetError());
    return toFolder(path ? path.get() : "");
}

struct Close {
    void operator()(SDL_RWops* file) const { SDL_RWclose(file); }
};
using OpenFile = std::unique_ptr<SDL_RWops, Close>;

// SDL looks for relative names in the package of an app, too.
OpenFile openFile(const std::string& path) {
    if (!path.starts_with('/')) return OpenFile(SDL_RWFromFile(path.c_str(), "rb"));
    std::FILE* file = std::fopen(path.c_str(), "rb");
    return OpenFile(file ? SDL_RWFromFP(file, SDL_TRUE) : nullptr);
}

bool isFile(const std::string& path) {
    std::error_code failed;
    const fs::file_status status = fs::status(path, failed);
    if (fs::exists(status) || path.starts_with('/')) return fs::is_regular_file(status);
    return openFile(path) != nullptr;               // other relative names may lie in an app's package
}

// Calls `resize` with the size of the file, then reads it into the memory that `resize` gave.
template <class Resize>
bool readFile(const std::string& path, Resize resize) {
    const OpenFile file = openFile(path);
    const Sint64 length = file ? SDL_RWsize(file.get()) : -1;
    if (length < 0) return false;

    const auto size = static_cast<size_t>(length);
    void* bytes = resize(size);
    if (size == 0) return true;
    if (bytes && SDL_RWread(file.get(), bytes, 1, size) == size) return true;
    resize(0);
    return false;
}

struct CloseWritten {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using WrittenFile = std::unique_ptr<std::FILE, CloseWritten>;

// Writes a file directly at this path. The system begins to bring it to the disk, but nothing waits for that. Null
// after a failure; then a part of the file may be left there.
WrittenFile writeOut(const std::string& path, const void* bytes, size_t size) {
    WrittenFile file(std::fopen(path.c_str(), "wb"));
    const bool isWritten = file && (size == 0 || std::fwrite(bytes, 1, size, file.get()) == size)
                        && std::fflush(file.get()) == 0;
    if (!isWritten) return nullptr;
#if !defined(__ANDROID_API__) || __ANDROID_API__ >= 26
    sync_file_range(fileno(file.get()), 0, 0, SYNC_FILE_RANGE_WRITE);      // lets several files be written at once
#endif
    return file;
}

bool syncFile(const WrittenFile& file) { return file && fsync(fileno(file.get())) == 0; }

// `writeTogether` writes each new file beside the old one (`readyName`). This list names them until all are in place.
constexpr const char* kReadyList = "ready.txt";

std::string readyName(const std::string& path) { return path + ".ready"; }

// Waits until the folder's directory entries are on the disk. Without that, renamed files may get there in any order.
bool syncFolder(const std::string& folder) {
    const int opened = open(folder.c_str(), O_RDONLY | O_DIRECTORY);
    if (opened < 0) return false;
    const bool isFlushed = fsync(opened) == 0;
    close(opened);
    return isFlushed;
}
}  // namespace

std::string Files::fullPath(const std::string& name) {
    if (name.empty()) return {};
    if (name.front() == '/') return isFile(name) ? name : std::string();

    std::vector<std::string> candidates;
    {
        std::lock_guard lock(folders().mutex);
        for (const std::string& folder : folders().search) candidates.push_back(folders().assetRoot + folder);
        candidates.push_back(folders().assetRoot);
    }
    // `name` may be the result of an earlier call, which is used as it is. When the asset root is relative, such a
    // result begins with one of these folders.
    const bool isFull = std::any_of(candidates.begin(), candidates.end(), [&](const std::string& folder) {
        return !folder.empty() && name.starts_with(folder);
    });
    if (isFull) return isFile(name) ? name : std::string();
    for (std::string& candidate : candidates) if (isFile(candidate += name)) return candidate;
    return {};
}

int Files::countFolderChanges() { return folders().changes; }

bool Files::exists(const std::string& name) { return !fullPath(name).empty(); }

bool Files::read(const std::string& name, ResizableBuffer& into) {
    return readFile(fullPath(name), [&into](size_t size) {
        // The buffer is emptied first: one that can't grow would keep its old, smaller block.
        into.resize(0);
        if (size > 0) into.resize(size);
        return into.buffer();
    });
}

std::string Files::readText(const std::string& name) {
    std::string text;
    readFile(fullPath(name), [&text](size_t size) {
        text.resize(size);
        return text.data();
    });
    return text;
}

size_t Files::getSize(const std::string& name) {
    const OpenFile file = openFile(fullPath(name));
    const Sint64 size = file ? SDL_RWsize(file.get()) : 0;
    return size > 0 ? static_cast<size_t>(size) : 0;
}

std::string Files::readStart(const std::string& name, size_t count) {
    std::string start;
    const OpenFile file = openFile(fullPath(name));
    if (!file) return start;
    start.resize(count);
    const size_t size = SDL_RWread(file.get(), start.data(), 1, count);
    start.resize(size <= count ? size : 0);         // a failed read from an app's package gives a huge size
    return start;
}

// Writes the new file beside the old one and puts it in its place once `finish` has returned true.
static bool replaceFile(const std::string& path, const void* bytes, size_t size, bool (*finish)(const WrittenFile&)) {
    if (path.empty()) return false;
    const std::string beside = path + ".tmp";
    if (!finish(writeOut(beside, bytes, size)) || std::rename(beside.c_str(), path.c_str()) != 0) {
        std::remove(beside.c_str());
        return false;
    }
    std::remove(readyName(path).c_str());           // an older version that waits for `finishWrites`
    return true;
}

bool Files::write(const std::string& path, const void* bytes, size_t size) {
    return replaceFile(path, bytes, size, syncFile);
}

bool Files::syncWritableFolder() { return syncFolder(getWritableFolder()); }

bool Files::writeText(const std::string& path, const std::string& text) { return write(path, text.data(), text.size()); }

bool Files::writeWithoutSync(const std::string& path, const std::string& text) {
    return replaceFile(path, text.data(), text.size(), [](const WrittenFile& file) { return file != nullptr; });
}

bool Files::writeTogether(const std::map<std::string, std::string>& files) {
    if (files.empty()) return true;
    const std::string folder = getWritableFolder(), list = folder + kReadyList;
    std::map<std::string, std::string> ready = files;
    if (!finishWrites()) {
        // Files of an earlier `writeTogether` still wait for their places. The new list names them, too.
        ready[list] = readText(list);
        if (ready[list].empty()) return false;
    }
    for (const auto& entry : files) {               // relative names, since the system may move the folder
        const std::string name = fs::path(entry.first).lexically_relative(folder).string() + "\n";
        // A file that waits must not be overwritten: on a full disk it would be lost.
        if (("\n" + ready[list]).find("\n" + name) != std::string::npos) return false;
        ready[list] += name;
    }
    std::vector<WrittenFile> written;
    for (const auto& [path, text] : ready) written.push_back(writeOut(readyName(path), text.data(), text.size()));
    const bool isReady = std::all_of(written.begin(), written.end(), syncFile);
    if (isReady && std::rename(readyName(list).c_str(), list.c_str()) == 0) {
        syncFolder(folder);                         // from here on `finishWrites` completes it, even after a crash
        return finishWrites();
    }
    for (const auto& entry : ready) std::remove(readyName(entry.first).c_str());
    return false;
}

bool Files::finishWrites() {
    const std::string folder = getWritableFolder(), list = folder + kReadyList;
    if (!isFile(list)) return true;
    const std::string names = readText(list);
    std::error_code failed;
    if (names.empty() && !fs::is_empty(list, failed)) return false;             // it can't be read at this moment

    std::string waiting;
    std::istringstream lines(names);
    for (std::string name; std::getline(lines, name);) {
        const std::string path = folder + name, ready = readyName(path);
        if (isFile(ready) && std::rename(ready.c_str(), path.c_str()) != 0) waiting += name + "\n";
    }
    if (waiting.empty()) {
        std::remove(list.c_str());
        syncFolder(folder);                         // the list must be gone before the next `writeTogether`
        return true;
    }
    // From now on the list names only the files that wait. The next `writeTogether` may write the others again, and if
    // the program or the device stopped meanwhile, only a part of them would count as ready.
    if (waiting != names && syncFolder(folder) && writeText(list, waiting)) syncFolder(folder);
    return false;
}

bool Files::folderExists(const std::string& path) {
    std::error_code failed;
    return fs::is_directory(path, failed);
}

bool Files::createFolder(const std::string& path) {
    std::error_code failed;
    fs::create_directories(path, failed);
    return folderExists(path);
}

std::string Files::getWritableFolder() {
    std::lock_guard lock(folders().mutex);
    if (folders().writable.empty()) folders().writable = findWritableFolder();
    return folders().writable;
}

void Files::setWritableFolder(const std::string& path) {
    std::lock_guard lock(folders().mutex);
    folders().writable = toFolder(path);
}

void Files::setAssetRoot(const std::string& path) {
    std::lock_guard lock(folders().mutex);
    folders().assetRoot = withSlash(path);
    ++folders().changes;
}

void Files::setSearchFolders(const std::vector<std::string>& names) {
    std::lock_guard lock(folders().mutex);
    folders().search.clear();
    for (const std::string& name : names) folders().search.push_back(withSlash(name));
    ++folders().changes;
}

}  // namespace engine
