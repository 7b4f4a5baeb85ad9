#pragma once

#include <cstddef>

#include <rapidjson/fwd.h>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

// Makes numbers, strings and containers of JSON. Text in which brackets nest hundreds deep counts as broken, so that
// nothing which walks a document or a container runs out of stack.
class LMJsonReader {
public:
    // Null when the text is no JSON. It ends at its first zero byte.
    static engine::RefPtr<engine::Ref> read(const void* text, size_t size);
    static engine::RefPtr<engine::Ref> read(const rapidjson::Value& value);

    static bool parse(const void* text, size_t size, rapidjson::Document& into);
};

}  // namespace lumaro2d
