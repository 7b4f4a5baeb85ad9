#include "store/jewelstore/JewelStoreFeature.h"

#include <algorithm>

#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "store/iap/IAPProductCfg.h"
#include "store/jewelstore/StoreCardMotion.h"

using namespace engine;

static constexpr float kHeight = 1324;

JewelStoreFeature* JewelStoreFeature::create() { return createRef<JewelStoreFeature>(); }

bool JewelStoreFeature::init() {
    if (!Node::init()) return false;
    setAnchor({0.5f, 0.5f});
    float x = 0;
    addEventCards(this, x, [](Node* card) { return card->getContentSize().height / 2; }, false);
    addPacks(x);
    addSmallCards(x);
    setContentSize({x, px(kHeight)});
    return true;
}

// The piggy bank and the special offer take the first two columns. A column that they leave free gets a pack.
void JewelStoreFeature::addPacks(float& x) {
    const std::vector<IAPProductID> packs = DataManager::currentUser()->getPayData()->getStorePackFeatured();
    for (int column = eventCards.size(); column < static_cast<int>(packs.size()); ++column) {
        JewelStoreCard* card = createCard(JewelStoreCard::getTypeForProduct(packs[column]), column);
        const Size size = card->getContentSize();
        card->setPosition({x + size.width / 2, size.height / 2});
        addChild(card, 1);
        x += size.width + px(column == 0 ? -2 : 6);
    }
}

// Two columns with two cards each. Above are jewels. Below are the free video (more jewels for players who are offered
// no videos) and the card that leads to all cards.
void JewelStoreFeature::addSmallCards(float& x) {
    using enum JewelStoreCard::Type;
    const std::vector<IAPProductID> jewels = DataManager::currentUser()->getPayData()->getStoreJewelFeatured();
    const bool videos = DataManager::currentUser()->getVideoData()->ifShowVideoAD();
    const JewelStoreCard::Type first =
        videos || jewels.empty() ? Video : JewelStoreCard::getTypeForProduct(jewels.back());
    for (int i = 0; i < 2; ++i) {
        const int column = 2 + i;
        JewelStoreCard* below = createCard(i == 0 ? first : More, column);
        const Size size = below->getContentSize();
        below->setPosition({x + size.width / 2, size.height / 2});
        addChild(below, 1);
        if (i < static_cast<int>(jewels.size())) {
            JewelStoreCard* above = createCard(JewelStoreCard::getTypeForProduct(jewels[i]), column);
            above->setPosition({x + size.width / 2, size.height * 1.5f + px(16)});
            addChild(above);
        }
        x += size.width + px(i == 0 ? 25 : 0);
    }
}

void JewelStoreFeature::show() {
    constexpr float kStep = 0.08f;
    for (int i = 0; i < eventCards.size(); ++i) {
        StoreCardMotion::appear(eventCards.at(i), kStep * static_cast<float>(i));
    }
    for (JewelStoreCard* card : cards) StoreCardMotion::appear(card, kStep * static_cast<float>(card->getCol()));
}

float JewelStoreFeature::dismiss(bool fast) {
    const float step = fast ? 0.01f : 0.03f;
    const int last = eventCards.size() + cards.size() - 1;
    float seconds = 0;
    const auto leave = [&](Node* card, int column) {
        seconds = std::max(seconds, StoreCardMotion::disappear(card, step * static_cast<float>(last - column)));
    };
    for (int i = 0; i < eventCards.size(); ++i) leave(eventCards.at(i), i);
    for (JewelStoreCard* card : cards) leave(card, card->getCol());
    return seconds;
}
