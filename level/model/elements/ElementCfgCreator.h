#pragma once

#include <string>

class ElementCfg;

// Turns the code of a piece in a level into an `ElementCfg` of its kind.
class ElementCfgCreator {
public:
    // Autoreleased; null for an empty cell ("00", "") and for a code that names no kind.
    static ElementCfg* createElementCfg(const std::string& code);
};
