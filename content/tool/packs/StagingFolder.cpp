#include "content/tool/packs/StagingFolder.h"

#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "content/tool/Output.h"
#include "engine/platform/Files.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMPlistHelper.h"
#include "framework/values/LMString.h"

using engine::Files;
using namespace lumaro2d;

namespace content {

StagingFolder::StagingFolder(const Output& output) : output(output), folder(output.getPath(".made/stage/")) {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder + "packs");
    Files::setAssetRoot(folder);
    Files::setWritableFolder(folder + "packs");
}

StagingFolder::~StagingFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
}

static std::string prepare(const std::string& path) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    return path;
}

// The text goes straight into the file: the framework would wait for the disk each time.
template <class Container>
static bool writeJson(const Container* source, const std::string& path) {
    const auto* json = LMJson::writeJson(source);
    return json && std::ofstream(path, std::ios::binary) << json->getString();
}

void StagingFolder::add(const std::string& name, const LMDictionary* source) const {
    const std::string path = prepare(folder + "ConfigDev/" + name);
    const bool isPlist = path.ends_with(".plist");
    if (!(isPlist ? LMPlistHelper::writeDictionaryToFile(source, path) : writeJson(source, path))) {
        throw std::runtime_error("can't write " + name);
    }
}

void StagingFolder::add(const std::string& name, const LMArray* source) const {
    const std::string path = prepare(folder + "ConfigDev/" + name);
    const bool isPlist = path.ends_with(".plist");
    if (!(isPlist ? LMPlistHelper::writeArrayToFile(source, path) : writeJson(source, path))) {
        throw std::runtime_error("can't write " + name);
    }
}

void StagingFolder::moveToAssets(const std::string& pack, const std::string& asset) const {
    const std::string from = folder + "packs/" + pack;
    if (!std::filesystem::exists(from)) throw std::runtime_error("the game wrote no " + pack);
    std::filesystem::rename(from, prepare(output.getPath(asset)));
}

}  // namespace content
