#include "framework/localisation/LMLocalizedFile.h"

#include <vector>

#include "engine/platform/Files.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/values/LMString.h"

using namespace engine;

namespace lumaro2d {

namespace {
// The index at which a suffix goes: the last dot, or the last but one in the name of a packed file ("a.pvr.ccz").
size_t findSuffixIndex(const std::string& name) {
    const size_t dot = name.rfind('.');
    if (dot == std::string::npos) return name.size();

    const std::string extension = name.substr(dot + 1);
    const bool packed = extension == "ccz" || extension == "CCZ" || extension == "gz" || extension == "GZ";
    const size_t inner = packed && dot > 0 ? name.rfind('.', dot - 1) : std::string::npos;
    return inner == std::string::npos ? dot : inner;
}

// The languages whose variant is used when there is none for this language, best first.
std::vector<LMLanguageType> getFallbacks(LMLanguageType language) {
    using enum LMLanguageType;
    if (language == English) return {};
    if (language == SimpleChinese) return {TraditionalChinese, English};
    if (language == TraditionalChinese) return {SimpleChinese, English};
    return {English};
}
}  // namespace

LMLocalizedFile* LMLocalizedFile::sharedInstance() {
    static auto* shared = new LMLocalizedFile;
    return shared;
}

LMString* LMLocalizedFile::getSuffix(LMLanguageType language) {
    std::lock_guard lock(mutex);
    return findSuffix(language);
}

std::string LMLocalizedFile::copySuffix(LMLanguageType language) {
    std::lock_guard lock(mutex);
    return findSuffix(language)->getString();
}

LMString* LMLocalizedFile::findSuffix(LMLanguageType language) {
    if (!suffixes.contains(language)) {
        const std::string text = "-" + LMLanguageManager::getLanguageCode(language);
        suffixes.set(language, RefPtr<LMString>::adopt(new LMString(text)));
    }
    return suffixes.at(language);
}

void LMLocalizedFile::setSuffixForLanguage(const std::string& suffix, LMLanguageType language) {
    std::lock_guard lock(mutex);
    suffixes.set(language, RefPtr<LMString>::adopt(new LMString(suffix)));
}

std::string LMLocalizedFile::getLocalizedFile(const std::string& fileName, bool checkExists) {
    const LMLanguageType language = LMLanguageManager::currentGameLanguage();
    const std::string suffix = copySuffix(language);
    if (suffix.empty() || fileName.find(suffix) != std::string::npos) return fileName;

    const size_t index = findSuffixIndex(fileName);
    const auto variant = [&](const std::string& text) { return std::string(fileName).insert(index, text); };
    if (!checkExists) return variant(suffix);

    std::vector<std::string> candidates = {variant(suffix)};
    for (LMLanguageType other : getFallbacks(language)) candidates.push_back(variant(copySuffix(other)));
    for (const std::string& candidate : candidates) if (!Files::fullPath(candidate).empty()) return candidate;
    return fileName;
}

}  // namespace lumaro2d
