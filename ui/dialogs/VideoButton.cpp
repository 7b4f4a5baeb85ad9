#include "ui/dialogs/VideoButton.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/ads/AdManager.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/ClockText.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

VideoButton* VideoButton::create(Node* content, Node* loading, bool small, const Callback& callback) {
    return createRef<VideoButton>(content, loading, small, callback);
}

Node* VideoButton::createLoadingRow(const std::string& circleFrame, bool circleFirst) {
    Sprite* circle = SpriteUtil::createWithSpriteFrameName(circleFrame);
    circle->run(Forever::create(RotateBy::create(1.3f, 360)));
    const TextSizes sizes(90, {{Thai, 100}, {{Portuguese, French, Turkish}, 80}, {Italian, 76}});
    const TextSizes gap(20, {{{SimpleChinese, TraditionalChinese}, 40}});
    Node* words = ScreenUtil::createText("Common.Loading", sizes, TextEffect::GreyButton);
    return circleFirst ? AutoCenterNode::create({circle, words}, {gap.get()})
                       : AutoCenterNode::create({words, circle}, {gap.get()});
}

bool VideoButton::init(Node* content, Node* loading, bool small, const Callback& callback) {
    const std::string ending = small ? "_small.png" : ".png";
    loadingSign = loading;
    Sprite* plate = ScreenUtil::createPictureWith("AlertBase/btn_dark" + ending, loadingSign);
    timeLabel = ScreenUtil::createNumber("00:00:00", 110, TextEffect::GreyButton);
    timeLabel->setPosition(loadingSign->getPosition());
    plate->addChild(timeLabel);

    Sprite* ready = ScreenUtil::createPictureWith("AlertBase/btn_blue" + ending, content);
    if (!ScaleMenuItem::init(ready, nullptr, plate, callback, false)) return false;
    refresh();
    return true;
}

void VideoButton::onEnter() {
    ScaleMenuItem::onEnter();
    schedule("video", 0.5f, [this](float) { refresh(); });
    refresh();
}

void VideoButton::setWaitingTime(const std::function<double()>& seconds) {
    waitingTime = seconds;
    refresh();
}

void VideoButton::refresh() {
    const int seconds = waitingTime ? static_cast<int>(waitingTime()) : 0;
    const bool ready = seconds <= 0 && AdManager::isAdVideoCached(true);
    if (ready != isEnabled()) setEnabled(ready);
    loadingSign->setVisible(seconds <= 0);
    timeLabel->setVisible(seconds > 0);
    if (badge) badge->setVisible(ready && videosLeft > 0);
    if (seconds > 0) timeLabel->setString(getClockText(seconds));
}

void VideoButton::setVideosLeft(int count) {
    videosLeft = count;
    if (!badge) {
        badge = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::ReddotAni);
        if (!badge) return;
        const Size size = getContentSize();
        badge->setPosition({size.width - px(25), size.height - px(32)});
        badge->play("Num", true);
        addChild(badge, 1);
    }
    badge->setSkin(std::to_string(count));
    refresh();
}
