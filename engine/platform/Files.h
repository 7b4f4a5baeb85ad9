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
    static std::string fullPath(const std::string& name);   // relative below a relative root; empty: no such file
    static int countFolderChanges();                        // so far: how often names may have got other paths
    static bool exists(const std::string& name);
    static bool read(const std::string& name, ResizableBuffer& into);   // an empty file is a success
    static std::string readText(const std::string& name);   // bytes unchanged; empty when missing
    static size_t getSize(const std::string& name);         // in bytes; 0 when missing
    static std::string readStart(const std::string& name, size_t count);    // its first bytes, or all when there are fewer

    // Replaces the file whole or not at all: true only when everything has reached the disk, else the old content
    // stays, also when the program or the device dies meanwhile.
    static bool write(const std::string& path, const void* bytes, size_t size);
    static bool writeText(const std::string& path, const std::string& text);

    // Phones keep new names in memory for up to a minute: should one die before, the files are as they were. True once
    // those of the writable folder are on the disk. Only for what somebody outside relies on: it can halt a phone for a
    // tenth of a second.
    static bool keepWrites();

    // Without waiting for the disk, for what another file holds there already: should the device die, the copy may be lost.
    static bool writeCopy(const std::string& path, const std::string& text);

    // The same as `write` for files of the writable folder that belong to one event, each path with its content:
    // whatever moment the program or the device dies at, either all of them are new or all are old once `finishWrites`
    // has run. False when they are not in place; a later write of one of them counts more.
    static bool writeTogether(const std::map<std::string, std::string>& files);

    // At the start of the program, before it reads the first of such files. False when some can't be put in place.
    static bool finishWrites();

    static bool folderExists(const std::string& path);
    static bool createFolder(const std::string& path);      // with its parents

    static std::string getWritableFolder();                 // absolute, ends in "/"
    static void setWritableFolder(const std::string& path); // tests: one for each run
    // The packaged assets, only read. At first "assets", or the package of an app: relative names are looked for there.
    static void setAssetRoot(const std::string& path);
    static void setSearchFolders(const std::vector<std::string>& folders);  // below the asset root; may be empty
};

}  // namespace engine
