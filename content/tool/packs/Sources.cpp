#include "content/tool/packs/Sources.h"

#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"

using namespace lumaro2d;

namespace content {

// The path has to be absolute: the game's functions look for a relative one among its assets.
Sources::Sources(const std::string& folder) : folder(std::filesystem::absolute(folder)) {}

template <class Container>
static Container* check(Container* container, const std::string& name) {
    if (!container) throw std::runtime_error(name + " is missing or not the JSON that it should be");
    return container;
}

LMDictionary* Sources::readDictionary(const std::string& name) const {
    const auto* json = LMJson::parseFile(getPath(name));
    return check(json && json->isDictionary() ? json->dictionaryValue() : nullptr, name);
}

LMArray* Sources::readArray(const std::string& name) const {
    const auto* json = LMJson::parseFile(getPath(name));
    return check(json && json->isArray() ? json->arrayValue() : nullptr, name);
}

std::string Sources::join(const std::vector<std::string>& names) const {
    std::string text;
    for (const std::string& name : names) {
        std::ifstream file(getPath(name), std::ios::binary);
        text.append(std::istreambuf_iterator<char>(file), {}).push_back('\0');
    }
    return text;
}

}  // namespace content
