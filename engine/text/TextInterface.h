#pragma once

#include <string>

namespace engine {

// Any node that shows a text, whatever draws it. Found by `dynamic_cast`.
class TextInterface {
public:
    virtual ~TextInterface() = default;
    virtual void setString(const std::string& text) = 0;
    virtual const std::string& getString() const = 0;
};

}  // namespace engine
