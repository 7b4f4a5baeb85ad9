#include "rooms/view/BuildResManager.h"

#include <algorithm>

#include "engine/platform/Files.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "framework/resolution/LMResolutionManager.h"
#include "framework/values/LMNumber.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/config/SkinItemCfg.h"
#include "rooms/config/SlotCfg.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// Art of rooms is drawn once, for screens 720 pixels high, and enlarged on those with 1080.
constexpr float kSharedArtScale = 1.5f;

bool enlargesSharedArt() { return LMResolutionManager::sharedInstance()->getDefinition() == LMDefinitionType::D1080P; }

std::string getRoomFolder(const RoomCfg* room) { return "Story/Room" + std::to_string(room->getID()) + "/"; }

SkinCfg* findSkin(const RoomCfg* room, int slotID, int skinID) {
    const SlotCfg* slot = room ? room->getSlotCfgs().at(slotID) : nullptr;
    return slot ? slot->getSkinCfgs().at(skinID) : nullptr;
}

// False when the name was in the list already.
bool addOnce(std::vector<std::string>& names, const std::string& name) {
    if (std::find(names.begin(), names.end(), name) != names.end()) return false;
    names.push_back(name);
    return true;
}
}  // namespace

BuildResManager* BuildResManager::sharedInstance() {
    static auto* shared = new BuildResManager;
    return shared;
}

void BuildResManager::loadBasicResource() {
    basicLoader.load("MainMenuLayer/TopInfoNode", LMTextureFormat::PvrCcz);
    basicLoader.load("Build/BuildMainLayer", LMTextureFormat::Webp);
    basicLoader.load("Build/SlotButton", LMTextureFormat::Webp);
    basicLoader.load("Guide/GuideLayer", LMTextureFormat::PvrCcz);
}

void BuildResManager::unloadAllResource() {
    using enum UISpineFileID;
    for (const auto figure : {StoryBonus, CoinReachLight, TreasureChallengeStartLightAni}) {
        UISpineLoader::sharedInstance()->unload(figure);
    }
    unloadRoomResource();
}

void BuildResManager::unloadRoomResource() {
    for (const std::string& texture : roomTextures) TextureCache::remove(texture);
    roomTextures.clear();
    for (const std::string& sheet : roomSheets) {
        SpriteFrameCache::removeSheet(sheet + ".plist");
        TextureCache::remove(sheet + ".webp");
    }
    roomSheets.clear();
}

void BuildResManager::loadRoomSheet(const std::string& name) {
    if (addOnce(roomSheets, name)) SpriteFrameCache::addSheet(name + ".plist");
}

Sprite* BuildResManager::getItemSprite(RoomCfg* room, int slotID, int skinID, int itemID) {
    const SkinCfg* skin = findSkin(room, slotID, skinID);
    const SkinItemCfg* item = skin ? skin->getSkinItem(itemID) : nullptr;
    if (!item) return nullptr;

    const std::string name = std::to_string(slotID) + "_" + std::to_string(skinID) + "_" + std::to_string(itemID);
    if (item->getDisplayType() == SkinItemCfg::kDisplayPicture) {
        const std::string file = getRoomFolder(room) + name + ".webp";
        addOnce(roomTextures, file);
        Sprite* picture = SpriteUtil::create(file);
        if (!LMNumber::isFloatEqual(item->getResScale(), 1)) picture->setScale(1 / item->getResScale());
        if (item->getShareResWith720P() && enlargesSharedArt()) picture->setScale(picture->getScale() * kSharedArtScale);
        return picture;
    }

    const std::string pack = "ItemPack" + std::to_string(item->getPackID() ? item->getPackID() : slotID);
    loadRoomSheet(getRoomFolder(room) + pack);
    return SpriteUtil::createWithSpriteFrameName(pack + "/" + name + ".png");
}

Sprite* BuildResManager::getItemAvatarSprite(RoomCfg* room, int slotID, int skinID) {
    if (!findSkin(room, slotID, skinID)) return nullptr;
    const std::string slot = std::to_string(slotID), pack = "AvatarPack" + slot;
    const std::string sheet = getRoomFolder(room) + pack;
    loadRoomSheet(sheet);
    Sprite* icon = SpriteUtil::createWithSpriteFrameName(pack + "/avatar_" + slot + "_" + std::to_string(skinID) + ".png");
    const bool isShared = Files::fullPath(sheet + ".plist").find("720P-R") != std::string::npos;
    if (isShared && enlargesSharedArt()) icon->setScale(kSharedArtScale);
    return icon;
}
