#pragma once

#include <functional>
#include <string>

namespace lumaro2d {
class LMCoder;
class LMCoding;
class LMData;
}

// Writes and reads the files of save records. Each record has a main file and a backup, one of which is always intact.
class SaveFile {
public:
    // Reads the main file or, if that fails, the backup. Null when neither can be read.
    static lumaro2d::LMCoder* read(const std::string& path, const std::string& backup);

    // Fills a new record, which keeps its defaults when neither file can be read. If a file exists but can't be opened
    // at this moment, it isn't lost: saving the record tries to read it again before it overwrites it.
    static void load(lumaro2d::LMCoding* record, const std::string& path, const std::string& backup);

    // Whether one of the files exists but can't be opened at this moment, for lack of file handles or memory.
    static bool isTemporarilyUnreadable(const std::string& path, const std::string& backup);

    // Writes the record, clears its changed flags and copies the file over its backup. When the write fails,
    // the flags stay for the next save and the backup stays as it is.
    static bool write(lumaro2d::LMCoding* record, const std::string& path, const std::string& backup);

    // Like `write`, but only for a record with changes. True when nothing had to be written.
    static bool saveChanges(lumaro2d::LMCoding* record, const std::string& path, const std::string& backup);

    // Writes encoded content; null counts as a failure. `written` is called as soon as the main file is written.
    static bool write(const lumaro2d::LMData* content, const std::string& path, const std::string& backup,
                      std::function<void()> written);

    // Runs `save`, then writes in one step all that it has saved by these functions: whenever the process ends, the
    // next start finds either all of it or nothing. When it returns false, all of it must be saved again. A nested
    // call adds to the outer one.
    static bool writeTogether(const std::function<void()>& save);
};
