#include "framework/archive/LMEncryptRC4.h"

#include <array>
#include <cstdint>
#include <numeric>
#include <utility>

#include "framework/values/LMData.h"

namespace lumaro2d {

void LMEncryptRC4::encrypt(LMData* data, const std::string& key) {
    if (!data || key.empty()) return;

    std::array<uint8_t, 256> state;
    std::iota(state.begin(), state.end(), uint8_t(0));
    for (unsigned i = 0, j = 0; i < 256; ++i) {
        j = (j + state[i] + static_cast<uint8_t>(key[i % key.size()])) % 256;
        std::swap(state[i], state[j]);
    }

    uint8_t i = 0, j = 0;
    unsigned char* const end = data->bytes() + data->size();
    for (unsigned char* byte = data->bytes(); byte != end; ++byte) {
        const uint8_t first = state[++i];
        j += first;
        const uint8_t second = state[j];
        state[i] = second;
        state[j] = first;
        *byte ^= state[static_cast<uint8_t>(first + second)];
    }
}

void LMEncryptRC4::decrypt(LMData* data, const std::string& key) { encrypt(data, key); }

}  // namespace lumaro2d
