#pragma once

#include <string>

namespace lumaro2d {
class LMCoder;
class LMCoding;
}

// How every record reaches its file and comes back: two copies, of which one is always whole.
class SaveFile {
public:
    // What the main file holds, or else the backup; null when neither can be read. Writes nothing.
    static lumaro2d::LMCoder* read(const std::string& path, const std::string& backup);

    // Fills a new record, which keeps its defaults when neither file can be read.
    static void load(lumaro2d::LMCoding* record, const std::string& path, const std::string& backup);

    // Writes the record, clears its changed flags and copies the file over its backup. When the write fails,
    // the flags stay for the next save and the backup stays as it is.
    static bool write(lumaro2d::LMCoding* record, const std::string& path, const std::string& backup);

    // The same, only for a record with changes. True when nothing had to be written.
    static bool saveChanges(lumaro2d::LMCoding* record, const std::string& path, const std::string& backup);
};
