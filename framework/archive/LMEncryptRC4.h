#pragma once

#include <string>

namespace lumaro2d {

class LMData;

// The cipher of the archive's files, in place; enciphering and deciphering are one operation. An empty key changes
// nothing.
class LMEncryptRC4 {
public:
    static void encrypt(LMData* data, const std::string& key);
    static void decrypt(LMData* data, const std::string& key);
};

}  // namespace lumaro2d
