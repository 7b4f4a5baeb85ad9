#pragma once

#include <string>

namespace engine {

class SpriteFrame;

// The frames of all loaded sheets, by name. A sheet is a texture with many pictures, described by a plist.
class SpriteFrameCache {
public:
    // Does nothing if the sheet is there already.
    static void addSheet(const std::string& plistFile);

    // Sprites keep the frames that they show.
    static void removeSheet(const std::string& plistFile);

    // Null when missing, without a log line.
    static SpriteFrame* getFrame(const std::string& name);
};

}  // namespace engine
