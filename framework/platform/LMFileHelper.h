#pragma once

#include <string>

namespace lumaro2d {

// Copies files, for backups.
class LMFileHelper {
public:
    // The target is replaced as a whole: when the copy fails, it stays as it was.
    static bool copyFile(const std::string& from, const std::string& to);
};

}  // namespace lumaro2d
