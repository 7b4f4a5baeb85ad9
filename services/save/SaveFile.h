#pragma once

#include <functional>
#include <string>

namespace lumaro2d {
class LMCoder;
class LMCoding;
class LMData;
}

// How every record reaches its file and comes back: two copies, of which one is always whole.
class SaveFile {
public:
    // What the main file holds, or else the backup; null when neither can be read. Writes nothing.
    static lumaro2d::LMCoder* read(const std::string& path, const std::string& backup);

    // Fills a new record, which keeps its defaults when neither file can be read. Files that can't be opened at this
    // moment are not lost: they are read again before they would be written over.
    static void load(lumaro2d::LMCoding* record, const std::string& path, const std::string& backup);

    // Whether a file stands there that can't be opened at this moment, for want of file handles or memory.
    static bool isOutOfReach(const std::string& path, const std::string& backup);

    // Writes the record, clears its changed flags and copies the file over its backup. When the write fails,
    // the flags stay for the next save and the backup stays as it is.
    static bool write(lumaro2d::LMCoding* record, const std::string& path, const std::string& backup);

    // Like `write`, but only for a record with changes. True when nothing had to be written.
    static bool saveChanges(lumaro2d::LMCoding* record, const std::string& path, const std::string& backup);

    // Writes finished content like a record; null counts as a failure. `written` is called once the main file holds it.
    static bool write(const lumaro2d::LMData* content, const std::string& path, const std::string& backup,
                      std::function<void()> written);

    // Runs `save`, then writes as one all that it has saved by these functions: whatever moment the process ends at,
    // the next start finds all of it or nothing. After false everything is still to be saved. A call from within
    // `save` belongs to the outer one.
    static bool writeTogether(const std::function<void()>& save);
};
