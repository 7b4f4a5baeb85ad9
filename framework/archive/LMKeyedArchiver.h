#pragma once

#include <string>

namespace lumaro2d {

class LMArray;
class LMCoder;
class LMCoding;
class LMData;
class LMDictionary;

// The files of all save records and configuration packs: compact JSON text, encrypted with a key. With an empty key it
// stays plain. A file is replaced as a whole or stays as it was, whatever happens meanwhile.
class LMKeyedArchiver {
public:
    // True only when the new content has safely reached the file.
    static bool archiveObjectToFile(LMCoding* object, const std::string& path, const std::string& key);
    static bool archiveDictionaryToFile(const LMDictionary* dictionary, const std::string& path,
                                        const std::string& key);
    static bool archiveArrayToFile(const LMArray* array, const std::string& path, const std::string& key);
    static bool archiveStringToFile(const std::string& text, const std::string& path, const std::string& key);

    // The bytes of such a file, for callers that write several files together. Null when the object is null or can't
    // be written as JSON.
    static LMData* archiveObjectToData(LMCoding* object, const std::string& key);
    static LMData* archiveArrayToData(const LMArray* array, const std::string& key);

    // Null when the file is missing or damaged, holds another type or was encrypted with another key; `ok` tells
    // whether there was a result. A text can't be checked, so only a missing file gives an empty one.
    static LMCoder* unarchiveObjectWithFile(const std::string& path, const std::string& key, bool* ok = nullptr);
    static LMDictionary* unarchiveDictionaryWithFile(const std::string& path, const std::string& key,
                                                     bool* ok = nullptr);
    static LMArray* unarchiveArrayWithFile(const std::string& path, const std::string& key, bool* ok = nullptr);
    static std::string unarchiveStringWithFile(const std::string& path, const std::string& key, bool* ok = nullptr);

    // The same for the bytes of a file in memory. They are decrypted in place.
    static LMCoder* unarchiveObjectWithData(LMData* data, const std::string& key, bool* ok = nullptr);
    static LMDictionary* unarchiveDictionaryWithData(LMData* data, const std::string& key, bool* ok = nullptr);
    static LMArray* unarchiveArrayWithData(LMData* data, const std::string& key, bool* ok = nullptr);
    static std::string unarchiveStringWithData(LMData* data, const std::string& key, bool* ok = nullptr);
};

}  // namespace lumaro2d
