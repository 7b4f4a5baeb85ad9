#include <algorithm>

#include <gtest/gtest.h>

#include "services/promotion/PromoteManager.h"
#include "tests/content/GameNames.h"

// The beginning of a name is enough: the code adds numbers and endings.
static bool isKnown(const std::string& name, const std::set<std::string>& assets) {
    const auto next = assets.lower_bound(name.substr(0, name.find('%')));
    return next != assets.end() && next->starts_with(name.substr(0, name.find('%')));
}

// Digits are frames in a folder of their sheet, such as "Num/". The code adds that folder to the name of the sheet.
static bool isSubfolder(const std::string& name, const std::set<std::string>& assets) {
    const auto contains = [part = "/" + name](const std::string& asset) { return asset.find(part) != std::string::npos; };
    return name.ends_with('/') && std::any_of(assets.begin(), assets.end(), contains);
}

TEST(NamesTest, EveryAssetOfTheCodeHasAFile) {
    const auto assets = findAssets();
    // These names aren't assets: Java classes, and folders that the packagers read and write.
    const std::set<std::string> others = {"Ads", "Analysis", "IAP", "Lumaro2D",
                                          "ConfigDev", "LevelPackgae", "Rooms", "Buildings"};
    Names missing;
    for (const auto& [name, place] : findInCode("[A-Z][A-Za-z0-9]+(?:/[A-Za-z0-9_%.-]*)+")) {
        // Texts, and pictures with words in them, have a file for each language.
        const std::string stem = name.substr(0, name.rfind('.')), localized = stem + "-En";
        if (others.count(name.substr(0, name.find('/'))) || isSubfolder(name, assets)) continue;
        if (isKnown(name.starts_with("Text/") ? stem : name, assets) || isKnown(localized, assets)) continue;
        missing.emplace(name, place);
    }
    EXPECT_TRUE(missing.empty()) << missing.size() << " names have no file:" << listNames(missing);
}

TEST(NamesTest, EveryTextKeyOfTheCodeHasAText) {
    const auto keys = findTextKeys();
    ASSERT_FALSE(keys.empty());
    std::set<std::string> groups;
    for (const std::string& key : keys) groups.insert(key.substr(0, key.find('.')));
    Names missing;
    for (const auto& [key, place] : findInCode("[A-Z][A-Za-z]+(?:\\.[A-Za-z0-9_%]+)+\\.?")) {
        if (groups.count(key.substr(0, key.find('.'))) && !isKnown(key, keys)) missing.emplace(key, place);
    }
    EXPECT_TRUE(missing.empty()) << listNames(missing);
}

TEST(NamesTest, TheGameAdvertisesOthersOnly) {
    const auto& apps = PromoteManager::sharedInstance()->getItems();
    EXPECT_FALSE(apps.empty());
    for (const PromoteItem* app : apps) EXPECT_NE(app->getUrlScheme(), "corvena");
}
