#include "race/screen/RaceRankingNode.h"

#include <string>

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "race/screen/RacerPortrait.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/TreasureCountdown.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// The numbers are heights above the card's lower edge.
struct CardLook {
    const char* background;
    const char* titlePrefix;
    Color4 titleOutline;
    float title, firstRow, clock, line;
};

CardLook getLook(RaceChallengeType type) {
    if (type == kRaceAirship) {
        return {"RaceRankingNode/Airship/bg.png", "RaceChallengeText.AirshipTitle", {90, 20, 217}, 893, 740, 52, 1008};
    }
    return {"RaceRankingNode/Motor/bg.png", "RaceChallengeText.MotorTitle", {176, 8, 76}, 930, 760, 80, 1038};
}
}  // namespace

RaceRankingNode* RaceRankingNode::create() { return createRef<RaceRankingNode>(); }

bool RaceRankingNode::init() {
    if (!Node::init()) return false;
    setCascadesOpacity(true);
    RaceChallenge* race = DataManager::currentUser()->getRaceChallenge();
    RaceRound* round = race->getRaceRound();
    const CardLook look = getLook(race->getRaceChallengeType());

    Sprite* background = ScreenUtil::addPicture(this, look.background, {});
    const Size size = background->getContentSize();
    const float x = size.width / 2;
    setContentSize(size);
    background->setPosition({x, size.height / 2});

    const auto title = ScreenUtil::getText(look.titlePrefix + std::to_string((round ? round->getRoundID() : 1) + 1));
    auto* titleLabel = ScreenUtil::createLiteralText(title, 72, TextLook{{255, 255, 255}, look.titleOutline, 4});
    titleLabel->setPerfectWidth(px(470));
    titleLabel->setPosition({x, px(look.title)});
    addChild(titleLabel);

    constexpr float kRowHeight = 140;
    if (round) {
        for (RacePlayer* player : round->getRankingPlayers()) {
            RaceRankingItem* item = RaceRankingItem::create(player);
            if (!item) continue;
            item->setAnchor({0.5f, 0.5f});
            item->setPosition({x, px(look.firstRow - kRowHeight * (player->getRanking() - 1))});
            addChild(item);
        }
    }

    ScreenUtil::addPicture(this, "RaceRankingNode/clock.png", {x - px(100), px(look.clock)}, 1);
    auto* countdown = TreasureCountdown::create(race->getEndDate(), px(43), px(160), TextLook{{186, 86, 6}});
    countdown->setAnchor({0.5f, 0.5f});
    countdown->setPosition({x + px(38), px(look.clock)});
    countdown->startUpdateTime();
    addChild(countdown);
    ScreenUtil::addPicture(this, "RaceRankingNode/line.png", {x - px(2), px(look.line)})->setAnchor({0.5f, 0});
    return true;
}

RaceRankingItem::RaceRankingItem() = default;

RaceRankingItem::~RaceRankingItem() = default;

RaceRankingItem* RaceRankingItem::create(RacePlayer* player) { return createRef<RaceRankingItem>(player); }

bool RaceRankingItem::init(RacePlayer* racer) {
    if (!racer || !Node::init()) return false;
    player = racer;
    setCascadesOpacity(true);
    const bool airship = player->getRaceType() == kRaceAirship;
    const bool you = player->getPlayerType() == RacePlayer::kPlayerYou;
    const std::string folder = airship ? "RaceRankingNode/Airship/" : "RaceRankingNode/Motor/";
    const std::string digits = folder + (airship ? "Num/" : you ? "Num1/" : "Num2/");
    const char* card = airship ? (you ? "card_red.png" : "card_blue.png") : (you ? "card_yellow.png" : "card_pink.png");

    Sprite* background = ScreenUtil::addPicture(this, folder + card, {});
    const Size size = background->getContentSize();
    const float y = size.height / 2;
    setContentSize(size);
    background->setPosition({size.width / 2, y});

    Sprite* portrait = RacerPortrait::create(player);
    portrait->setPosition({px(170), y - px(2)});
    portrait->setScale(0.72f);
    addChild(portrait);

    const auto addNumber = [&](int number, const Vec2& position) {
        auto* label = LMLabelSpriteFrame::create(std::to_string(number), digits);
        label->setAnchor({0.5f, 0.5f});
        label->setPosition(position);
        addChild(label);
        return label;
    };
    const int ranking = player->getRanking();
    if (ranking >= 1 && ranking <= 3) {
        const auto medal = "RaceRankingNode/medal_" + std::to_string(ranking) + ".png";
        ScreenUtil::addPicture(this, medal, {px(64), y - px(3)});
    } else {
        addNumber(ranking, {px(64), y + px(3.5f)});
    }

    const float kWidest = px(140);
    auto* levels = addNumber(player->getLevels(), {px(314), y + px(3)});
    const float width = levels->getContentSize().width;
    if (width > kWidest) levels->setScale(kWidest / width);
    return true;
}
