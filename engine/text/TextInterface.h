#pragma once

#include <string>

namespace engine {

// What all nodes that show a text have in common. A `dynamic_cast` tells whether a node is one of them.
class TextInterface {
public:
    virtual ~TextInterface() = default;
    virtual void setString(const std::string& text) = 0;
    virtual const std::string& getString() const = 0;
};

}  // namespace engine
