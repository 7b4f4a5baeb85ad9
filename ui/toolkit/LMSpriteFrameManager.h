#pragma once

#include <string>

#include "engine/base/Map.h"
#include "ui/toolkit/LMTextureFormat.h"

namespace lumaro2d {

// The sprite sheets in memory, each with the number of its owners. A sheet is freed when its last owner releases it.
// The names of sheets have no file extension. Owners use an `LMSpriteFrameLoader`.
class LMSpriteFrameManager : public engine::Ref {
public:
    static LMSpriteFrameManager* sharedInstance();

    static void load(const std::string& name, LMTextureFormat format) { sharedInstance()->loadRes(name, format); }
    static void unload(const std::string& name) { sharedInstance()->unloadRes(name); }

    void loadRes(const std::string& name, LMTextureFormat format);
    void unloadRes(const std::string& name);

    class LMSpriteFrameRes : public engine::Ref {
    public:
        LMSpriteFrameRes(const std::string& name, LMTextureFormat format) : name(name), format(format) {}

        void retainRes() { ++owners; }
        void releaseRes() { --owners; }
        int getResReference() const { return owners; }

        std::string getPlistFile() const { return name + ".plist"; }
        std::string getTextureFile() const { return name + "." + getFormatSuffix(format); }
        static std::string getFormatSuffix(LMTextureFormat format);        // empty for an unknown one

    private:
        int owners = 0;
        std::string name;
        LMTextureFormat format;
    };

private:
    engine::Map<std::string, LMSpriteFrameRes*> sheets;
};

}  // namespace lumaro2d
