#pragma once

#include <string>

#include "engine/base/RefPtr.h"

namespace lumaro2d {

// A short message that the platform shows for a moment.
class LMSystemMessage : public engine::Ref {
public:
    static LMSystemMessage* create(const std::string& message) {
        return engine::finishCreate(new LMSystemMessage(message), true);
    }

    LMSystemMessage() = default;
    explicit LMSystemMessage(const std::string& message) : message(message) {}

    const std::string& getMessage() const { return message; }
    void show();

private:
    std::string message;
};

}  // namespace lumaro2d
