#include "store/jewelstore/JewelStoreAll.h"

#include <algorithm>

#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "store/jewelstore/StoreCardMotion.h"
#include "ui/toolkit/LMScrollLayer.h"
#include "ui/widgets/DeviceUtil.h"

using namespace engine;
using namespace lumaro2d;

JewelStoreAll* JewelStoreAll::create() { return createRef<JewelStoreAll>(); }

bool JewelStoreAll::init() {
    if (!Node::init()) return false;
    const Size window = Director::getWindowSize();
    const float scale = DeviceUtil::getJewelStoreScaleForPad();
    scrollView = LMScrollLayer::create(Size(window.width / scale, window.height / scale));
    scrollView->setDirection(LMScrollLayer::Direction::Horizontal);
    scrollView->setSwallowTouch(false);
    addChild(scrollView);

    float x = SafeEdgeUtil::getSafeLeftEdge() + px(40);
    middle = (window.height - px(185)) / 2;
    addEventCards(scrollView, x, [this](Node*) { return middle - px(3); }, true);
    addPacks(x);
    addJewels(x);
    scrollView->setScrollSize({x + px(40) + SafeEdgeUtil::getSafeRightEdge(), window.height / scale});
    scrollView->setContentOffset({0, 0}, false);
    return true;
}

void JewelStoreAll::addPacks(float& x) {
    const int first = static_cast<int>(JewelStoreCard::Type::FirstPack),
              last = static_cast<int>(JewelStoreCard::Type::LastPack);
    for (int type = first; type <= last; ++type) {
        JewelStoreCard* card = createCard(static_cast<JewelStoreCard::Type>(type), eventCards.size() + type - first);
        const float width = card->getContentSize().width;
        card->setPosition({x + width / 2, middle});
        scrollView->addChild(card, 1);
        x += width + px(type == last ? 6 : -2);
    }
}

// Two cards in each column. The card of the video comes first.
void JewelStoreAll::addJewels(float& x) {
    using enum JewelStoreCard::Type;
    std::vector<JewelStoreCard::Type> types;
    if (DataManager::currentUser()->getVideoData()->ifShowVideoAD()) types.push_back(Video);
    for (int type = static_cast<int>(FirstJewels); type <= static_cast<int>(LastJewels); ++type) {
        types.push_back(static_cast<JewelStoreCard::Type>(type));
    }
    for (size_t i = 0; i < types.size(); ++i) {
        const bool isUpper = i % 2 == 0, isLast = i + 1 == types.size();
        JewelStoreCard* card = createCard(types[i], eventCards.size() + 6 + static_cast<int>(i / 2));
        const Size size = card->getContentSize();
        const float distance = size.height / 2 + px(8);
        card->setPosition({x + size.width / 2, isUpper ? middle + distance : middle - distance});
        scrollView->addChild(card, 1);
        if (!isUpper || isLast) x += size.width + (isLast ? 0 : px(25));
    }
}

// The page may be scaled down. Its row of cards begins at the edge of the window all the same.
void JewelStoreAll::show() {
    constexpr float kStep = 0.08f;
    setVisible(true);
    for (int i = 0; i < eventCards.size(); ++i) {
        StoreCardMotion::appear(eventCards.at(i), kStep * static_cast<float>(i));
    }
    for (JewelStoreCard* card : cards) {
        card->updateVideoStatus();
        StoreCardMotion::appear(card, kStep * static_cast<float>(card->getCol()));
    }
    scrollView->setX(toLocal({0, 0}).x);
}

// The cards leave from right to left.
float JewelStoreAll::dismiss() {
    constexpr float kStep = 0.01f;
    const int last = 9 + eventCards.size();
    float seconds = 0;
    const auto leave = [&](Node* card, float delay) {
        seconds = std::max(seconds, StoreCardMotion::disappear(card, delay));
    };
    for (int i = 0; i < eventCards.size(); ++i) leave(eventCards.at(i), kStep * static_cast<float>(last - i));
    for (JewelStoreCard* card : cards) leave(card, kStep * static_cast<float>(last - card->getCol()));
    return seconds;
}
