#pragma once

#include <initializer_list>
#include <utility>
#include <vector>

#include "framework/localisation/LMLanguageType.h"

class LanguageFitNumber;

// A font size or another length for `px` that depends on the language:
// `{100, {{Russian, 90}, {{French, Italian}, 80}}}`. Sources write `using enum lumaro2d::LMLanguageType;`.
class TextSizes {
public:
    struct LanguageSize {
        LanguageSize(lumaro2d::LMLanguageType language, float size) : languages{language}, size(size) {}
        LanguageSize(std::initializer_list<lumaro2d::LMLanguageType> languages, float size)
            : languages(languages), size(size) {}

        std::vector<lumaro2d::LMLanguageType> languages;
        float size;
    };

    TextSizes(float size, std::vector<LanguageSize> languageSizes = {})
        : size(size), languageSizes(std::move(languageSizes)) {}

    // In points, for the current language.
    float get() const;

    // The same for labels, which look it up again when the language changes.
    LanguageFitNumber* createNumber() const;

private:
    float size;
    std::vector<LanguageSize> languageSizes;
};

// The space for a text, in points. The text wraps at the width and becomes smaller if it is higher than the height.
// 0 means no limit.
struct TextBounds {
    TextBounds(float width = 0, float height = 0) : width(width), height(height) {}

    float width, height;
};
