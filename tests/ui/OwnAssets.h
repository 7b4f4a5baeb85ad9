#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "engine/platform/Files.h"
#include "framework/localisation/LMLocalizedString.h"
#include "tests/support/TestFolder.h"

// Lets a test write assets of its own. They are found before the game's assets of the same name.
class OwnAssets {
public:
    OwnAssets() {
        std::filesystem::create_directory_symlink(ASSETS_FOLDER, folder.getPath() + "game");
        engine::Files::setAssetRoot(folder.getPath());
        engine::Files::setSearchFolders({"own", "game", "game/1080P"});
        lumaro2d::LMLocalizedString::clearCache();
    }
    ~OwnAssets() {
        engine::Files::setAssetRoot(ASSETS_FOLDER);
        engine::Files::setSearchFolders({});
        lumaro2d::LMLocalizedString::clearCache();
    }
    OwnAssets(const OwnAssets&) = delete;
    OwnAssets& operator=(const OwnAssets&) = delete;

    void write(const std::string& name, const std::string& bytes) const { folder.write("own/" + name, bytes); }

    // Writes texts of the screens in one language. `language` is a code such as "En".
    void writeTexts(const std::string& language, const std::map<std::string, std::string>& texts) const {
        std::string plist = "<plist version=\"1.0\"><dict>";
        for (const auto& [key, text] : texts) plist += "<key>" + key + "</key><string>" + text + "</string>";
        write("Text/UIGameText/UIGameText-" + language + ".plist", plist + "</dict></plist>");
    }

private:
    TestFolder folder;
};
