#pragma once

#include <string>
#include <vector>

class LevelCfg;

namespace content {

// Levels as text that people can read and write (see content/levels/README.md).
class LevelText {
public:
    // The levels are autoreleased. Throws std::runtime_error that names the line.
    static std::vector<LevelCfg*> readFile(const std::string& file);

    static std::string write(LevelCfg* level);
};

}  // namespace content
