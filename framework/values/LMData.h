#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Ref.h"
#include "engine/platform/ResizableBuffer.h"

namespace lumaro2d {

// A block of bytes: the content of a file that was read or is to be written. It has no terminating zero.
class LMData : public engine::Ref, public engine::ResizableBuffer {
public:
    static LMData* create();
    static LMData* create(const void* bytes, uint64_t size);
    static LMData* create(const std::string& text);
    static LMData* createWithFile(const std::string& path);     // null when it can't be read

    LMData() = default;
    ~LMData() override { clear(); }
    LMData(const LMData&) = delete;
    LMData& operator=(const LMData&) = delete;

    bool readFromFile(const std::string& path);
    void setBytes(const void* bytes, uint64_t size);
    void setString(const std::string& text) { setBytes(text.data(), text.size()); }
    void clear();

    bool empty() const { return count == 0; }
    uint64_t size() const { return count; }
    unsigned char* bytes() const { return block; }
    unsigned char* getBytes() const { return block; }
    std::string asString() const;

    // Replaces the whole file. On failure the old file stays as it was, and the result is false. Empty data makes an
    // empty file, but returns false too. The file is always flushed to the disk, whatever `flush` says.
    bool writeToFile(const std::string& path, bool flush) const;

    // Keeps the bytes that fit into the new size. When memory runs out, nothing changes.
    void resize(size_t size) override;
    void* buffer() override { return block; }

private:
    unsigned char* block = nullptr;
    uint64_t count = 0;
};

}  // namespace lumaro2d
