#pragma once

#include <string>

namespace engine {

class SpriteFrame;

// The frames of all loaded sheets, by name.
class SpriteFrameCache {
public:
    // Again: nothing new.
    static void addSheet(const std::string& plistFile);

    // Frames that sprites show stay with them.
    static void removeSheet(const std::string& plistFile);

    // Null when missing, without a log line.
    static SpriteFrame* getFrame(const std::string& name);
};

}  // namespace engine
