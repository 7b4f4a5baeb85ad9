#include "level/scene/GoalLayer.h"

#include <cstdlib>

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/TargetData.h"
#include "level/scene/TargetSprite.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using lumaro2d::LMLabelSpriteFrame;

static constexpr int kPulseTag = 1;

GoalLayer* GoalLayer::create(GameData* data) { return createRef<GoalLayer>(data); }

GoalLayer::GoalLayer() = default;

GoalLayer::~GoalLayer() = default;

int GoalLayer::getColorScheme(LevelData* level) {
    if (level->getLevelScene() == kLevelSceneTreasure) return 3;
    return level->getLevelCfg() ? level->getLevelCfg()->getLevelDifficulty() : 1;
}

bool GoalLayer::init(GameData* data) {
    if (!data || !Node::init()) return false;
    gameData = data;
    const std::string set = std::to_string(getColorScheme(data->getLevelData()));
    Sprite* background = SpriteUtil::createWithSpriteFrameName("GameLayerUI/GoalBG" + set + ".png");
    const Size size = background->getContentSize();
    setContentSize(size);
    background->setPosition(size.getMiddle());
    addChild(background);
    Sprite* icon = SpriteUtil::createWithSpriteFrameName("GameLayerUI/move_" + set + ".png");
    icon->setPosition(px(117, 882));
    addChild(icon);

    const auto addNumber = [this](int number, const std::string& folder, const Vec2& place) {
        LMLabelSpriteFrame* label = LMLabelSpriteFrame::create(std::to_string(number), folder);
        label->setAnchor({0.5f, 0.5f});
        label->setPosition(place);
        addChild(label);
        return label;
    };
    movesLabel = addNumber(data->getMoves(), "GameLayerUI/Moves" + set + "/", px(217, 882));
    movesLabel->setCharacterOffset(px(-10, 0));
    const bool isTreasure = data->getLevelData()->getLevelScene() == kLevelSceneTreasure;
    const int level = isTreasure ? DataManager::currentUser()->getTreasureChallenge()->getRound() : data->getLevelID();
    addNumber(level, "GameLayerUI/LevelNum" + set + "/", {size.width / 2, px(1024)});
    addGoals();
    return true;
}

void GoalLayer::addGoals() {
    const auto& goals = gameData->getTargetData()->getAllTargetItems();
    const int count = goals.size();
    int index = 0;
    for (const auto& [type, goal] : goals) {
        TargetSprite* target = TargetSprite::create(goal);
        const float top = count == 2 ? 620 : 665, bottom = count == 2 ? 340 : 275;
        const float y = count == 1 ? 470 : top - (top - bottom) * static_cast<float>(index) / static_cast<float>(count - 1);
        target->setScale(1.08f);
        target->setPosition({getContentSize().width / 2, px(y)});
        addChild(target);
        targets.set(type, target);
        ++index;
    }
}

void GoalLayer::showMoves(int moves) { movesLabel->setString(std::to_string(moves)); }

// After a win

void GoalLayer::showJewelAni() {
    for (const auto& entry : targets) {
        for (Node* part : {static_cast<Node*>(entry.second), entry.second->getCheckmarkSprite()}) {
            part->stopActions();
            part->setOpacity(255);
            part->run(FadeTo::create(0.2f, 0));
        }
    }
    const float middle = getContentSize().width / 2;
    jewelIcon = SpriteUtil::createWithSpriteFrameName("WinAlert/jewel.png");
    jewelIcon->setPosition({middle, px(530)});
    jewelIcon->setScale(0.7f);
    jewelLabel = LMLabelSpriteFrame::create("0", "WinAlert/CoinNum/");
    jewelLabel->setAnchor({0.5f, 0.5f});
    jewelLabel->setPosition({middle, px(390)});
    jewelLabel->setScale(0.8f);
    addChild(jewelIcon);
    if (UISpineAnimation* shine = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::LastTargetJewel)) {
        shine->setPosition(jewelIcon->getPosition());
        addChild(shine);
        shine->play("Show", false);
        shine->run(Sequence::create({Delay::create(1.5f / kGameSpeedScale), RemoveSelf::create()}));
    }
    addChild(jewelLabel);
    for (Node* part : {static_cast<Node*>(jewelIcon), static_cast<Node*>(jewelLabel)}) {
        part->setCascadesOpacity(true);
        part->setOpacity(0);
        part->run(FadeTo::create(0.4f / kGameSpeedScale, 255));
    }

    constexpr int kRewards[] = {0, GameData::kNormalLevelRewardJewel, GameData::kHardLevelRewardJewel, GameData::kHellLevelRewardJewel};
    const LevelCfg* level = gameData->getLevelData()->getLevelCfg();
    const int difficulty = level ? level->getLevelDifficulty() : 0;
    const int reward = difficulty >= 1 && difficulty <= 3 ? kRewards[difficulty] : 0;
    Vector<TimedAction*> steps;
    steps.add(Delay::create(0.6f));
    for (int i = 1; i <= 5; ++i) {
        steps.add(Call::create([this, number = reward * i / 5] { jewelLabel->setString(std::to_string(number)); }));
        steps.add(Delay::create(0.125f));
    }
    run(Sequence::create(steps));
}

void GoalLayer::addJewel() {
    if (jewelLabel) jewelLabel->setString(std::to_string(std::atoi(jewelLabel->getString().c_str()) + 1));
    if (!jewelIcon || jewelIcon->findAction(kPulseTag)) return;
    const float scale = jewelIcon->getScale();
    const auto pulse = [](float factor) { return Ease::create(ScaleTo::create(0.15f, factor), Easing::sineInOut); };
    jewelIcon->run(Sequence::create({pulse(scale * 1.08f), pulse(scale)}))->setTag(kPulseTag);
}

Vec2 GoalLayer::getJewelPosInWorld() const { return toWorld({getContentSize().width / 2, px(470)}); }
