#pragma once

#include <mutex>
#include <string>

#include "engine/base/Map.h"
#include "framework/localisation/LMLanguageType.h"

namespace lumaro2d {

class LMString;

// Finds the variant of a file that belongs to the current language: in French, "Text/a.plist" is "Text/a-Fr.plist".
// Any thread may ask for a file.
class LMLocalizedFile : public engine::Ref {
public:
    static LMLocalizedFile* sharedInstance();

    // "-Fr" for French, unless another was set.
    LMString* getSuffix(LMLanguageType language);
    void setSuffixForLanguage(const std::string& suffix, LMLanguageType language);

    // With `checkExists` returns the first of these names for which a file exists: the variant for the current
    // language, for Chinese also the variant for the other script, the variant for English, and the unchanged name.
    // Without it returns the variant for the current language; that is for sprite frames, whose names are no files.
    std::string getLocalizedFile(const std::string& fileName, bool checkExists);

private:
    std::string copySuffix(LMLanguageType language);        // may be called on any thread
    LMString* findSuffix(LMLanguageType language);          // called with the lock held

    std::mutex mutex;                                       // guards the suffixes
    engine::Map<LMLanguageType, LMString*> suffixes;
};

}  // namespace lumaro2d
