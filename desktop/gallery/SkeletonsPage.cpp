#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/skeleton/SkeletonData.h"

using namespace engine;

void showSkeletons(Node* page) {
    SkeletonData* data = SkeletonData::create("Build/ReddotAni/ReddotAni.atlas", "Build/ReddotAni/ReddotAni.json", 1);
    const char* skins[] = {"t", "1", "7", "50"};
    float x = 120;
    for (const char* skin : skins) {
        SkeletonAnimation* skeleton = SkeletonAnimation::create(data);
        if (!skeleton) return;
        skeleton->setSkin(skin);
        skeleton->play("Num", true);
        addNamed(page, skeleton, {x, 260}, std::string("skin ") + skin);
        x += 160;
    }
}
