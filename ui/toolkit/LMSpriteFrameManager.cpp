#include "ui/toolkit/LMSpriteFrameManager.h"

#include "engine/render/TextureCache.h"
#include "engine/sprites/SpriteFrameCache.h"

using namespace engine;

namespace lumaro2d {

std::string LMSpriteFrameManager::LMSpriteFrameRes::getFormatSuffix(LMTextureFormat format) {
    switch (format) {
        case LMTextureFormat::PvrCcz: return "pvr.ccz";
        case LMTextureFormat::Png: return "png";
        case LMTextureFormat::Webp: return "webp";
    }
    return "";
}

LMSpriteFrameManager* LMSpriteFrameManager::sharedInstance() {
    static auto* shared = new LMSpriteFrameManager;
    return shared;
}

void LMSpriteFrameManager::loadRes(const std::string& name, LMTextureFormat format) {
    if (name.empty()) return;
    if (!sheets.contains(name)) {
        const auto sheet = RefPtr<LMSpriteFrameRes>::adopt(new LMSpriteFrameRes(name, format));
        SpriteFrameCache::addSheet(sheet->getPlistFile());
        sheets.set(name, sheet);
    }
    sheets.at(name)->retainRes();
}

void LMSpriteFrameManager::unloadRes(const std::string& name) {
    const RefPtr<LMSpriteFrameRes> sheet = sheets.at(name);
    if (!sheet) return;
    sheet->releaseRes();
    if (sheet->getResReference() > 0) return;
    SpriteFrameCache::removeSheet(sheet->getPlistFile());
    TextureCache::remove(sheet->getTextureFile());
    sheets.remove(name);
}

}  // namespace lumaro2d
