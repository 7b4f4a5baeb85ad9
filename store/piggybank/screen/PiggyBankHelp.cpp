#include "store/piggybank/screen/PiggyBankHelp.h"

#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "store/piggybank/PiggyBankData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

PiggyBankHelp* PiggyBankHelp::create() { return createRef<PiggyBankHelp>(); }

PiggyBankHelp::PiggyBankHelp() {
    showingTime = 1.5f;
    containerScale = DeviceUtil::getPiggyBankHelpScaleForPad();
    figureScale = 1;
}

void PiggyBankHelp::build() {
    addFigure(UISpineFileID::PigHelpAni, "Show", {0, 0});
    addBadge();
    addGrowingCaption("CoinHelpText.Beat", 57, px(7.5f, 286.5f), 0.4f, px(700));
    addGrowingCaption("PiggyBankText.Save", 57, px(1000, -180), 0.56f, px(620));
    addGrowingCaption("PiggyBankText.Buy", 57, px(0, -660), 0.73f, px(1000));
    addGrowingCaption("Common.Upgrade", 57, px(-1001, -220), 0.9f, px(620));
    addRule();
    addTapHint(55, px(52), 1);
}

// The badge swings in from the left.
void PiggyBankHelp::addBadge() {
    const Vec2 place = px(-10, 574.5f);
    Node* badge = addLevelBadge(place);
    addEntrance([=] {
        const auto scale = [](float seconds, float x) {
            return Ease::create(ScaleTo::create(seconds, x, 0.94f), Easing::sineInOut);
        };
        const auto swing = [=](float seconds, const Vec2& offset, float angle) {
            return Ease::create(Together::create({MoveTo::create(seconds, place + offset),
                                                  RotateTo::create(seconds, angle)}), Easing::sineInOut);
        };
        badge->stopActions();
        badge->setOpacity(0);
        badge->setScaleX(0);
        badge->setScaleY(0.47f);
        badge->setPosition(place + px(-418, -12.5f));
        badge->setRotation(-19.5f);
        badge->run(Together::create(
            {FadeTo::create(0.4f, 255),
             Sequence::create({scale(0.26f, 0.94f), Delay::create(0.14f), scale(0.36f, 1.034f), scale(0.34f, 0.94f)}),
             Sequence::create({swing(0.4f, px(89, -3.3f), 1), swing(0.36f, px(-34.5f, 1.3f), -5.3f),
                               swing(0.34f, {0, 0}, -3)})}));
    });
}

// The rule stands in the middle, with its two numbers in green.
void PiggyBankHelp::addRule() {
    auto* title = AutoLocalizeSprite::createWithSpriteFrameName("PiggyBankAlert/Help/title.png");
    title->setPosition(px(4.5f, 132));
    containerNode->addChild(title);

    const PiggyBankData* piggy = DataManager::currentUser()->getPiggyBankData();
    const std::vector<std::string> numbers{std::to_string(piggy->getCurrentCollectMinNum()),
                                           std::to_string(piggy->getCurrentCollectMaxNum())};
    auto* rule = ScreenUtil::addLiteralText(containerNode, ScreenUtil::getText("PiggyBankText.Beat", numbers), 57,
                                            TextLook{{255, 255, 255}}, px(7.5f, -38.5f), {px(1236), px(190)});
    rule->setHighLight(numbers, {255, 255, 255}, {33, 192, 55});

    for (Node* part : std::initializer_list<Node*>{title, rule}) {
        addEntrance([part] {
            const auto scale = [](float seconds, float end) {
                return Ease::create(ScaleTo::create(seconds, end), Easing::sineInOut);
            };
            part->stopActions();
            part->setScale(0);
            part->run(Sequence::create({Delay::create(0.7f), scale(0.23f, 1.3f), scale(0.2f, 1)}));
        });
    }
}

void PiggyBankHelp::playExit() { Entrance::fadeOut(containerNode, 0.02f); }
