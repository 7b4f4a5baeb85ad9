#pragma once

#include <string>

#include <rapidjson/fwd.h>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

// Makes numbers, strings and containers of JSON. Text in which brackets nest hundreds deep counts as broken, so that
// nothing which walks a document or a container runs out of stack.
class LMJsonReader {
public:
    // Null when the text is no JSON. It ends at its first zero byte.
    static engine::RefPtr<engine::Ref> read(const std::string& text);
    static engine::RefPtr<engine::Ref> read(const rapidjson::Value& value);

    static bool parse(const char* text, rapidjson::Document& into);
};

}  // namespace lumaro2d
