#include "race/screen/RacerPortrait.h"

#include <string>

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "race/RacePlayer.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

Sprite* RacerPortrait::create(const RacePlayer* player) {
    const auto frameName = "RaceChallengeAlert/frame_" + std::to_string(player->getFrameID()) + ".png";
    const auto headName = "EditProfileAlert/Head/head_" + std::to_string(player->getAvatarID()) + ".png";
    Sprite* frame = SpriteUtil::createWithSpriteFrameName(frameName);
    const Size size = frame->getContentSize();
    ScreenUtil::addPicture(frame, headName, size.getMiddle(), -1)->setScale(0.42f);
    if (player->getPlayerType() == RacePlayer::kPlayerYou) {
        const TextLook look{{255, 255, 255}, {142, 73, 1}, 4};
        ScreenUtil::addText(frame, "Common.You", 34, look, {size.width / 2, px(16)});
    }
    return frame;
}
