#pragma once

#include <cstddef>
#include <map>
#include <string>
#include <vector>

namespace engine {

class ResizableBuffer;

// The packaged assets, found by search folders, and the folder that the game writes to. Any thread may read.
// A name is a full path, used as it is, or a relative one, looked for in each search folder in order and then in the
// asset root itself. A miss is never remembered: files appear later.
class Files {
public:
    static std::string fullPath(const std::string& name);   // relative if the asset root is; empty: no such file
    static int countFolderChanges();                        // changes whenever names may have got other paths
    static bool exists(const std::string& name);
    static bool read(const std::string& name, ResizableBuffer& into);   // an empty file is a success
    static std::string readText(const std::string& name);   // bytes unchanged; empty when missing
    static size_t getSize(const std::string& name);         // in bytes; 0 when missing
    static std::string readStart(const std::string& name, size_t count);    // its first bytes, or all when there are fewer

    // Replaces the file whole or not at all, even if the program or the device dies meanwhile. True when the new content
    // is on the disk; `keepWrites` makes sure of its name, too. False when the old content stays.
    static bool write(const std::string& path, const void* bytes, size_t size);
    static bool writeText(const std::string& path, const std::string& text);

    // Waits until the names of new files in the writable folder are on the disk; false when that fails. A phone keeps
    // them in memory for up to a minute, and if it dies before, it has the old files again. Only for what somebody
    // outside relies on, since it can halt a phone for a tenth of a second.
    static bool keepWrites();

    // Like `writeText`, but without waiting for the disk, so the text may be lost if the device dies. For copies of
    // what another file holds already.
    static bool writeCopy(const std::string& path, const std::string& text);

    // Like `write`, for several files of the writable folder that belong to one event: each path with its content.
    // Whenever the program or the device dies, `finishWrites` leaves either all of them new or all old. False when they
    // aren't in place; a later write of one of them still wins.
    static bool writeTogether(const std::map<std::string, std::string>& files);

    // Puts files in place that `writeTogether` left waiting. Called at the start of the program, before the first of
    // them is read. False when some still can't be put in place.
    static bool finishWrites();

    static bool folderExists(const std::string& path);
    static bool createFolder(const std::string& path);      // also creates missing parents

    static std::string getWritableFolder();                 // absolute, ends in "/"
    static void setWritableFolder(const std::string& path); // for tests: a folder for each run
    // The folder of the packaged assets, below which relative names are looked for. It is only read. At first "assets",
    // or an app's package.
    static void setAssetRoot(const std::string& path);
    static void setSearchFolders(const std::vector<std::string>& folders);  // below the asset root; may be empty
};

}  // namespace engine
