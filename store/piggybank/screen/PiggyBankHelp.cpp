#include "store/piggybank/screen/PiggyBankHelp.h"

#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "store/piggybank/PiggyBankData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

PiggyBankHelp* PiggyBankHelp::create() { return createRef<PiggyBankHelp>(); }

float PiggyBankHelp::getContainerScale() const { return DeviceUtil::getPiggyBankHelpScaleForPad(); }

void PiggyBankHelp::build() {
    addFigure(UISpineFileID::PigHelpAni, "Show", {0, 0});
    addLevelBadge(px(-10, 640));
    addCaption("CoinHelpText.Beat", 57, px(7.5f, 286.5f), 0.4f, px(700));
    addCaption("PiggyBankText.Save", 57, px(1000, -180), 0.56f, px(620));
    addCaption("PiggyBankText.Buy", 57, px(0, -630), 0.73f, px(1000));
    addCaption("Common.Upgrade", 57, px(-1001, -220), 0.9f, px(620));
    addRule();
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
