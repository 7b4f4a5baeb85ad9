#include "framework/archive/LMEncryptRC4.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <functional>
#include <mutex>
#include <numeric>
#include <utility>
#include <vector>

#include "framework/values/LMData.h"

namespace lumaro2d {

namespace {
// The key stream of one key: the bytes that are combined with a file's bytes. They are the same for every file, since
// all files of the game have the same key. So they are kept, and most files need no new ones.
class KeyStream {
public:
    explicit KeyStream(const std::string& key) : key(key) {
        std::iota(state.begin(), state.end(), uint8_t(0));
        for (unsigned i = 0, j = 0; i < 256; ++i) {
            j = (j + state[i] + static_cast<uint8_t>(key[i % key.size()])) % 256;
            std::swap(state[i], state[j]);
        }
    }

    bool isOf(const std::string& other) const { return key == other; }

    const uint8_t* getBytes(size_t count) {
        size_t made = bytes.size();
        if (made < count) bytes.resize(count);
        for (uint8_t j = last; made < count; last = j) {
            const uint8_t i = static_cast<uint8_t>(made + 1);
            const uint8_t first = state[i];
            j += first;
            const uint8_t second = state[j];
            state[i] = second;
            state[j] = first;
            bytes[made++] = state[static_cast<uint8_t>(first + second)];
        }
        return bytes.data();
    }

private:
    std::string key;
    std::array<uint8_t, 256> state;
    uint8_t last = 0;                   // the cipher's index `j` after the last byte that was made
    std::vector<uint8_t> bytes;
};
}  // namespace

void LMEncryptRC4::encrypt(LMData* data, const std::string& key) {
    if (!data || key.empty()) return;

    // Never destroyed: other objects may still save when the process ends.
    static auto* stream = new KeyStream(key);
    static std::mutex mutex;
    const std::lock_guard lock(mutex);
    if (!stream->isOf(key)) *stream = KeyStream(key);

    unsigned char* const bytes = data->bytes();
    std::transform(bytes, bytes + data->size(), stream->getBytes(data->size()), bytes, std::bit_xor());
}

void LMEncryptRC4::decrypt(LMData* data, const std::string& key) { encrypt(data, key); }

}  // namespace lumaro2d
