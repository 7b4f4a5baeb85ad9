#pragma once

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <string>

#include "engine/base/AutoreleasePool.h"
#include "framework/json/LMPlistHelper.h"
#include "framework/values/LMDictionary.h"

// Each name with the file that it was found in.
using Names = std::map<std::string, std::string>;

// Texts in the code of the game that match the pattern, includes and comments aside.
inline Names findInCode(const std::string& pattern) {
    namespace fs = std::filesystem;
    static const std::set<std::string> kOthers = {"bench", "build", "check", "content", "desktop", "engine", "tests"};
    const std::regex text("\"(" + pattern + ")\"");
    Names names;
    for (const auto& folder : fs::directory_iterator(".")) {
        const std::string name = folder.path().filename();
        if (!folder.is_directory() || name[0] == '.' || kOthers.count(name)) continue;
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            if (file.path().extension() != ".cpp" && file.path().extension() != ".h") continue;
            std::ifstream lines(file.path());
            for (std::string line; std::getline(lines, line);) {
                if (line.starts_with("#include") || line.find("//") == line.find_first_not_of(' ')) continue;
                for (std::sregex_iterator found(line.begin(), line.end(), text), end; found != end; ++found) {
                    names.emplace((*found)[1], file.path().lexically_normal());
                }
            }
        }
    }
    return names;
}

// Calls `visit` for every file of a part of the assets folder, which may be missing.
template <class Visit>
void eachAsset(const std::string& part, Visit visit) {
    namespace fs = std::filesystem;
    if (!fs::exists(ASSETS_FOLDER + part)) return;
    for (fs::recursive_directory_iterator file(ASSETS_FOLDER + part), end; file != end; ++file) {
        if (file->path().filename().string().starts_with('.')) file.disable_recursion_pending();       // hidden tool folders
        if (file->is_regular_file()) visit(file->path());
    }
}

// The files of the assets folder as the game names them, and the frames of all sheets.
inline std::set<std::string> findAssets() {
    const std::regex resolution("^(1080P|720P|720P-R|480P-R)/");
    std::set<std::string> assets;
    eachAsset("", [&](const std::filesystem::path& file) {
        assets.insert(std::regex_replace(std::filesystem::relative(file, ASSETS_FOLDER).string(), resolution, ""));
        if (file.extension() != ".plist") return;
        const engine::AutoreleasePool pool;
        const auto* sheet = lumaro2d::LMPlistHelper::createDictionaryWithPlist(file);
        const auto* frames = lumaro2d::LMDictionary::tryToGetDictionaryValue(sheet, "frames");
        if (!frames) return;
        for (const auto& frame : *frames) assets.insert(frame.first);
    });
    return assets;
}

// All keys of a table of texts, or of every table.
inline std::set<std::string> findTextKeys(const std::string& table = "") {
    std::set<std::string> keys;
    eachAsset("/Text", [&](const std::filesystem::path& file) {
        if (!file.filename().string().ends_with(table + "-En.plist")) return;
        const engine::AutoreleasePool pool;
        for (const auto& text : *lumaro2d::LMPlistHelper::createDictionaryWithPlist(file)) keys.insert(text.first);
    });
    return keys;
}

inline std::string listNames(const Names& names) {
    std::string list;
    for (const auto& [name, place] : names) list += "\n    " + name + "  (" + place + ")";
    return list;
}
