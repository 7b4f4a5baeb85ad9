#include "framework/values/LMData.h"

#include <cstdlib>
#include <cstring>

#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"

namespace lumaro2d {

LMData* LMData::create() { return engine::finishCreate(new LMData(), true); }

LMData* LMData::create(const void* bytes, uint64_t size) {
    LMData* data = create();
    data->setBytes(bytes, size);
    return data;
}

LMData* LMData::create(const std::string& text) { return create(text.data(), text.size()); }

LMData* LMData::createWithFile(const std::string& path) {
    auto* data = new LMData();
    return engine::finishCreate(data, data->readFromFile(path));
}

bool LMData::readFromFile(const std::string& path) { return !path.empty() && engine::Files::read(path, *this); }

void LMData::setBytes(const void* bytes, uint64_t size) {
    auto* copy = static_cast<unsigned char*>(size > 0 ? std::malloc(size) : nullptr);
    if (copy) std::memcpy(copy, bytes, size);
    clear();                                    // after copying, since `bytes` may point into `block`
    block = copy;
    count = copy ? size : 0;
}

void LMData::clear() { resize(0); }

std::string LMData::asString() const {
    return block ? std::string(reinterpret_cast<const char*>(block), count) : std::string();
}

bool LMData::writeToFile(const std::string& path, bool) const {
    if (!empty()) return engine::Files::write(path, block, count);
    engine::Files::writeText(path, "");
    return false;
}

void LMData::resize(size_t size) {
    if (size == count) return;
    if (size == 0) {
        std::free(block);
        block = nullptr;
        count = 0;
        return;
    }
    if (void* grown = std::realloc(block, size)) {
        block = static_cast<unsigned char*>(grown);
        count = size;
    }
}

}  // namespace lumaro2d
