#pragma once

#include <cstddef>

#include <rapidjson/fwd.h>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

// Turns JSON into `LMNumber`s, `LMString`s and containers. Text in which brackets nest hundreds deep counts as broken,
// so that nothing which walks a document or a container runs out of stack.
class LMJsonReader {
public:
    // The text ends at its first zero byte. Null when it is no JSON.
    static engine::RefPtr<engine::Ref> read(const void* text, size_t size);
    static engine::RefPtr<engine::Ref> read(const rapidjson::Value& value);

    static bool parse(const void* text, size_t size, rapidjson::Document& into);
};

}  // namespace lumaro2d
