#include "framework/platform/LMFileHelper.h"

#include <filesystem>

#include "engine/platform/Files.h"
#include "framework/values/LMData.h"

using namespace engine;

namespace lumaro2d {

bool LMFileHelper::copyFile(const std::string& from, const std::string& to) {
    std::error_code ignored;
    if (std::filesystem::equivalent(Files::fullPath(from), to, ignored)) return true;      // both are the same file
    LMData content;
    return Files::read(from, content) && Files::write(to, content.bytes(), content.size());
}

}  // namespace lumaro2d
