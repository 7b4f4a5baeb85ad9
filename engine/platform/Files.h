#pragma once

#include <cstddef>
#include <map>
#include <string>
#include <vector>

namespace engine {

class ResizableBuffer;

// The packaged assets, found by search folders, and the folder that the game writes to. Any thread may read.
// A name is a full path, used as it is, or a relative one, looked for in each search folder in order and then in the
// asset root itself. A missing file is looked for again each time, since it may appear later.
class Files {
public:
    static std::string fullPath(const std::string& name);   // empty: no such file; relative if the asset root is
    static int countFolderChanges();                        // changes when the asset root or the search folders change
    static bool exists(const std::string& name);
    static bool read(const std::string& name, ResizableBuffer& into);   // an empty file is a success
    static std::string readText(const std::string& name);   // bytes unchanged; empty when missing
    static size_t getSize(const std::string& name);         // in bytes; 0 when missing
    static std::string readStart(const std::string& name, size_t count);    // at most the first `count` bytes

    // Replaces the whole file or nothing, even if the program or the device stops meanwhile. True when the new content
    // is on the disk; its directory entry may still be in memory until `syncWritableFolder`. False when the old
    // content stays.
    static bool write(const std::string& path, const void* bytes, size_t size);
    static bool writeText(const std::string& path, const std::string& text);

    // Waits until the directory entries of written files in the writable folder are on the disk; false when that fails.
    // A phone keeps them in memory for up to a minute, and if it stops before, it has the old files again. This can
    // halt a phone for a tenth of a second, so it is only for what can't be restored, such as a purchase.
    static bool syncWritableFolder();

    // Like `writeText`, but without waiting for the disk, so the text may be lost if the device dies. For copies of
    // what another file holds already.
    static bool writeWithoutSync(const std::string& path, const std::string& text);

    // Like `write`, for several files of the writable folder that must change together: each path with its content. If
    // the program or the device stops meanwhile, `finishWrites` leaves either all of them new or all old. False when
    // they aren't replaced yet; `finishWrites` may still do that, but it never undoes a later `write`.
    static bool writeTogether(const std::map<std::string, std::string>& files);

    // Completes a `writeTogether` that was interrupted. Called at the start of the program, before any of its files is
    // read. False when some files still can't be replaced.
    static bool finishWrites();

    static bool folderExists(const std::string& path);
    static bool createFolder(const std::string& path);      // also creates missing parents

    static std::string getWritableFolder();                 // absolute, ends in "/"
    static void setWritableFolder(const std::string& path); // for tests and tools: a folder for each run
    // Sets the folder of the packaged assets, where relative names are looked for. Nothing is written there. By
    // default it is "assets"; in an app it is the app's package.
    static void setAssetRoot(const std::string& path);
    static void setSearchFolders(const std::vector<std::string>& folders);  // below the asset root; may be empty
};

}  // namespace engine
