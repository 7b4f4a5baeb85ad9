#include "content/tool/Texts.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "engine/base/Value.h"
#include "engine/platform/Plist.h"

namespace content {

// A key stands alone on a line. Below it, indented, is a line for each language: "    De Spielen". In a text "\n" is a
// line break, "\s" a space at its beginning or end, and "|" a place without a space where a line may break.
Texts::Texts(const std::string& path) {
    std::ifstream lines(path);
    std::string key;
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        if (line.empty() || line[0] == '#') continue;
        if (line[0] != ' ') {
            key = line;
            continue;
        }
        std::stringstream words(line);
        std::string language, text;
        std::getline(words >> language >> std::ws, text);
        for (size_t at; (at = text.find("\\n")) != std::string::npos;) text.replace(at, 2, "\n");
        for (size_t at; (at = text.find("\\s")) != std::string::npos;) text.replace(at, 2, " ");
        for (size_t at; (at = text.find('|')) != std::string::npos;) text.replace(at, 1, "\u200B");
        const bool known = std::find(std::begin(kLanguages), std::end(kLanguages), language) != std::end(kLanguages);
        if (key.empty() || !known || !entries[key].emplace(language, text).second) {
            throw std::runtime_error(path + ":" + std::to_string(number) + ": " + language
                                     + " is no language, stands here twice or has no key above it");
        }
    }
    for (const auto& [name, texts] : entries) {
        if (!texts.contains("En")) throw std::runtime_error(path + ": " + name + " has no English text");
    }
}

const std::string& Texts::get(const std::string& key, const std::string& language) const {
    const auto found = entries.find(key);
    if (found == entries.end()) throw std::runtime_error("there is no text " + key);
    const auto own = found->second.find(language);
    return own == found->second.end() ? found->second.at("En") : own->second;
}

void addTexts(const std::string& source, Output& output) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(source + "/texts")) {
        if (entry.path().extension() != ".txt") continue;
        const std::string name = std::filesystem::relative(entry.path(), source + "/texts").replace_extension();
        output.add(entry.path().string(), [&output, path = entry.path(), name] {
            const Texts table(path);
            for (const std::string language : kLanguages) {
                engine::Value::Map texts;
                std::string all;
                for (const auto& [key, translated] : table.entries) {
                    const std::string& text = table.get(key, language);
                    texts[key] = text;
                    all += key + "=" + text + "\n";
                }
                const std::string file = "Text/" + name + "-" + language + ".plist";
                output.makeIfChanged({file}, all, [&] {
                    if (!engine::Plist::write(texts, output.getPath(file))) throw std::runtime_error("can't write " + file);
                });
            }
        });
    }
}

}  // namespace content
