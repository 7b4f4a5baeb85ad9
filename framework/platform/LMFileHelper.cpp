#include "framework/platform/LMFileHelper.h"

#include "engine/platform/Files.h"
#include "framework/values/LMData.h"

using namespace engine;

namespace lumaro2d {

bool LMFileHelper::copyFile(const std::string& from, const std::string& to) {
    LMData content;
    return Files::read(from, content) && Files::writeText(to, content.asString());
}

}  // namespace lumaro2d
