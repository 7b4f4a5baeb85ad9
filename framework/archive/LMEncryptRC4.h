#pragma once

#include <string>

namespace lumaro2d {

class LMData;

// The RC4 cipher, with which save files and configuration packs are encrypted. It changes the data in place, and the
// same operation encrypts and decrypts. An empty key changes nothing.
class LMEncryptRC4 {
public:
    static void encrypt(LMData* data, const std::string& key);
    static void decrypt(LMData* data, const std::string& key);
};

}  // namespace lumaro2d
