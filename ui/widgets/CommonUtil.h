#pragma once

#include <string>

class CommonUtil {
public:
    static std::string getCoinNumString(int n);             // "1 234 567"
};
