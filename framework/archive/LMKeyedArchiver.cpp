#include "framework/archive/LMKeyedArchiver.h"

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoder.h"
#include "framework/archive/LMCoding.h"
#include "framework/archive/LMEncryptRC4.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonReader.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMData.h"
#include "framework/values/LMDictionary.h"

namespace lumaro2d {

namespace {
LMData* encipher(LMData* data, const std::string& key) {
    LMEncryptRC4::encrypt(data, key);
    return data;
}

bool write(LMData* data, const std::string& path, const std::string& key) {
    return data && encipher(data, key)->writeToFile(path, true);
}

template <class Result>
Result* report(Result* result, bool* ok) {
    if (ok) *ok = result != nullptr;
    return result;
}

// Decrypts and parses the data. Null when the root of its JSON is no `Container`.
template <class Container>
Container* read(LMData* data, const std::string& key) {
    LMEncryptRC4::decrypt(data, key);
    const auto root = data ? LMJsonReader::read(data->bytes(), data->size()) : nullptr;
    auto* container = dynamic_cast<Container*>(root.get());
    if (container) container->retain();
    return engine::finishCreate(container, true);
}
}  // namespace

bool LMKeyedArchiver::archiveObjectToFile(LMCoding* object, const std::string& path, const std::string& key) {
    return archiveDictionaryToFile(LMCoder::getEncodeObjectDictionary(object), path, key);
}

bool LMKeyedArchiver::archiveDictionaryToFile(const LMDictionary* dictionary, const std::string& path,
                                              const std::string& key) {
    return write(LMJson::writeData(dictionary), path, key);
}

bool LMKeyedArchiver::archiveArrayToFile(const LMArray* array, const std::string& path, const std::string& key) {
    return write(LMJson::writeData(array), path, key);
}

bool LMKeyedArchiver::archiveStringToFile(const std::string& text, const std::string& path, const std::string& key) {
    return write(LMData::create(text), path, key);
}

LMData* LMKeyedArchiver::archiveObjectToData(LMCoding* object, const std::string& key) {
    return encipher(LMJson::writeData(LMCoder::getEncodeObjectDictionary(object)), key);
}

LMData* LMKeyedArchiver::archiveArrayToData(const LMArray* array, const std::string& key) {
    return encipher(LMJson::writeData(array), key);
}

LMCoder* LMKeyedArchiver::unarchiveObjectWithFile(const std::string& path, const std::string& key, bool* ok) {
    return unarchiveObjectWithData(LMData::createWithFile(path), key, ok);
}

LMDictionary* LMKeyedArchiver::unarchiveDictionaryWithFile(const std::string& path, const std::string& key, bool* ok) {
    return unarchiveDictionaryWithData(LMData::createWithFile(path), key, ok);
}

LMArray* LMKeyedArchiver::unarchiveArrayWithFile(const std::string& path, const std::string& key, bool* ok) {
    return unarchiveArrayWithData(LMData::createWithFile(path), key, ok);
}

std::string LMKeyedArchiver::unarchiveStringWithFile(const std::string& path, const std::string& key, bool* ok) {
    return unarchiveStringWithData(LMData::createWithFile(path), key, ok);
}

LMCoder* LMKeyedArchiver::unarchiveObjectWithData(LMData* data, const std::string& key, bool* ok) {
    return report(LMCoder::decodeDictionaryToObject(read<LMDictionary>(data, key)), ok);
}

LMDictionary* LMKeyedArchiver::unarchiveDictionaryWithData(LMData* data, const std::string& key, bool* ok) {
    return report(read<LMDictionary>(data, key), ok);
}

LMArray* LMKeyedArchiver::unarchiveArrayWithData(LMData* data, const std::string& key, bool* ok) {
    return report(read<LMArray>(data, key), ok);
}

std::string LMKeyedArchiver::unarchiveStringWithData(LMData* data, const std::string& key, bool* ok) {
    LMEncryptRC4::decrypt(data, key);
    report(data, ok);
    return data ? data->asString() : std::string();
}

}  // namespace lumaro2d
