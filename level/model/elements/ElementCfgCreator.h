#pragma once

#include <string>

class ElementCfg;

// Turns the codes of a level into configurations of their kinds.
class ElementCfgCreator {
public:
    // Autoreleased; null for an empty cell ("00", "") and for a code that names no kind.
    static ElementCfg* createElementCfg(const std::string& code);
};
