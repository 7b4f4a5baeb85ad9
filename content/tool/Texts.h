#pragma once

#include <map>
#include <string>

#include "content/tool/Output.h"

namespace content {

inline constexpr const char* kLanguages[] = {"En", "Ru", "Pt", "Es", "Zh", "Zht", "De", "It", "Fr", "Ja", "Ko", "Vi", "Tr", "Th"};

// The texts of a table by key and language.
class Texts {
public:
    Texts() = default;

    // Throws std::runtime_error that names file and line.
    explicit Texts(const std::string& file);

    // Gives the English text where a language has none of its own.
    const std::string& get(const std::string& key, const std::string& language) const;

    using Translations = std::map<std::string, std::string>;
    std::map<std::string, Translations> entries;
};

// Adds the jobs that make a property list for each text table in `source`/texts and each language. Where a language has
// no text for a key, its list has the English one.
void addTexts(const std::string& source, Output& output);

}  // namespace content
