#include "board/elements/PicnicSprite.h"

#include <algorithm>

#include "board/effects/AnimationController.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/elements/Picnic.h"
#include "ui/labels/LabelExt.h"
#include "ui/toolkit/LMClipLayer.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

PicnicSprite* PicnicSprite::create(PicnicData* data) { return createElement<PicnicSprite>(data); }

PicnicSprite* PicnicSprite::createAMirrorSprite() { return create(getPicnicData()); }

PicnicData* PicnicSprite::getPicnicData() const { return dynamic_cast<PicnicData*>(getElementData()); }

void PicnicSprite::refreshSprite() {
    const PicnicData* data = getPicnicData();
    if (!m_pictureNode) {
        buildCloth();
        buildBasket();
        setUpdateEnabled(true);
    }
    if (countLabel) countLabel->setString(std::to_string(std::max(data->getTargetNum() - data->getTargetCollectNum(), 0)));
}

// The cloth

void PicnicSprite::buildCloth() {
    const float tile = ConstantRes::getTileSize();
    const int columns = getPicnicData()->getPicnicWidth(), rows = getPicnicData()->getPicnicHeight();
    const Size size{tile * static_cast<float>(columns), tile * static_cast<float>(rows)};
    auto* clip = lumaro2d::LMClipLayer::create(size);
    clip->setPositionedByAnchor(true);
    clip->setAnchor({0, 0});
    clip->setCascadesOpacity(true);
    clip->setClipToBounds(false);           // on while it rolls up, to hide the part outside its cells
    clip->setPosition({0, -tile * static_cast<float>(rows - 1)});
    m_contentNode->addChild(clip);
    m_pictureNode = Node::create();
    m_pictureNode->setContentSize(size);
    m_pictureNode->setCascadesOpacity(true);
    clip->addChild(m_pictureNode);
    for (int column = 0; column < columns; ++column) {
        for (int row = 0; row < rows; ++row) addClothPieces(column, row);
    }
}

Vec2 PicnicSprite::getCellCenter(int column, int row) const {
    const int rowsBelow = getPicnicData()->getPicnicHeight() - 1 - row;
    return Vec2(static_cast<float>(column) + 0.5f, static_cast<float>(rowsBelow) + 0.5f) * ConstantRes::getTileSize();
}

// The pictures of the cloth lie between the middles of the cells. Each cell adds the one to its lower right. Cells of
// the first column and row also add those on their left and above them.
void PicnicSprite::addClothPieces(int column, int row) {
    const bool first = column == 0, last = column == getPicnicData()->getPicnicWidth() - 1;
    const bool top = row == 0, bottom = row == getPicnicData()->getPicnicHeight() - 1;
    const struct { bool isThere; const char* name; float x, y; const char* roller; } kPieces[] = {
        {top && first, "top_left", 1, 0, "roller_left"},
        {top && !last, "top_mid", 0, 0, "roller_mid"},
        {top && last, "top_right", 0, 0, "roller_right"},
        {first && !bottom, "center_left", 1, 1, nullptr},
        {first && bottom, "bot_left", 1, 1, nullptr},
        {last && !bottom, "center_right", 0, 1, nullptr},
        {last && bottom, "bot_right", 0, 1, nullptr},
        {!last && bottom, "bot_mid", 0, 1, nullptr},
        {!last && !bottom, "center_mid", 0, 1, nullptr},
    };
    const Vec2 place = getCellCenter(column, row);
    for (const auto& piece : kPieces) {
        if (!piece.isThere) continue;
        const auto create = [&piece](const char* name, const Vec2& position) {
            Sprite* picture = SpriteUtil::createWithSpriteFrameName(std::string("Picnic/") + name + ".png");
            picture->setAnchor({piece.x, piece.y});
            // Neighbours overlap by a point: if they only touched, a gap could show between two pixels.
            const Size size = picture->getContentSize();
            picture->setScaleX((size.width + 2) / size.width);
            picture->setScaleY((size.height + 2) / size.height);
            picture->setPosition(position + Vec2(piece.x, piece.y) * 2.0f - Vec2(1, 1));
            return picture;
        };
        m_pictureNode->addChild(create(piece.name, place));
        if (!piece.roller) continue;
        Sprite* roller = create(piece.roller, m_contentNode->toLocal(m_pictureNode->toWorld(place)));
        m_contentNode->addChild(roller, 2);
        rollers.add(roller);
    }
}

// The basket

void PicnicSprite::buildBasket() {
    const PicnicData* data = getPicnicData();
    const float tile = ConstantRes::getTileSize();
    const Vec2 place(tile * static_cast<float>(data->getPicnicWidth()) / 2, tile + px(-28));
    basket = addFigure(kAnimationCurtain, 1);
    if (basket) {
        basket->setPosition(place);
        basket->play("Wait" + std::to_string(data->getPicnicHeight() - 1), true);
    }
    targetSprite = SpriteUtil::createWithSpriteFrameName(PicnicCfg::getTargetFrameName(data->getTargetType()));
    targetSprite->setScale(0.41f);
    targetSprite->setPosition(place);
    m_contentNode->addChild(targetSprite, 1);
    countLabel = LabelExt::createWithTTF("", "Font/PoetsenOne-Regular.ttf", px(30));
    if (!countLabel) return;
    countLabel->setTextColor({138, 91, 35, 255});
    countLabel->setPosition(place + px(0, -63));
    m_contentNode->addChild(countLabel, 1);
}

void PicnicSprite::update(float) {
    const auto board = basket ? basket->getSlotAlpha("board") : std::nullopt;
    if (!board) return;
    const auto follow = [&](Node* node, const char* name) {
        const auto bone = basket->getBone(name);
        if (!bone || !node) return;
        node->setPosition(m_contentNode->toLocal(basket->toWorld(bone->position)));
        node->setScaleX(bone->scale.x * node->getScaleX());
        node->setScaleY(bone->scale.y * node->getScaleY());
        node->setRotation(-bone->rotation);
        node->setOpacity(static_cast<uint8_t>(*board * 255));
    };
    follow(targetSprite, "gua_item");
    follow(countLabel, "gua_num");
}

void PicnicSprite::playBasket(const std::string& clip) {
    isBasketBusy = basket && basket->play(clip + std::to_string(getPicnicData()->getPicnicHeight() - 1), false) >= 0;
}

void PicnicSprite::collect(ElementSprite* piece, float delay) {
    PicnicData* data = getPicnicData();
    if (!piece || !data->canCollect(piece->getElementData())) return;
    data->collect(piece->getElementData());
    run(Sequence::create({Delay::create(delay), Call::create([this] {
                              if (!isBasketBusy) {
                                  playBasket("Collect");
                                  if (isBasketBusy) basket->setCompleteListener([this](const std::string&) { isBasketBusy = false; });
                              }
                              refreshSprite();
                          })}));
}

void PicnicSprite::runUncoverAni(float delay) {
    const PicnicData* data = getPicnicData();
    const float rows = static_cast<float>(data->getPicnicHeight()), rollUp = rows * 0.05f;
    run(Sequence::create({Delay::create(delay), Call::create([this] {
                              if (basket) basket->setCompleteListener(nullptr);
                              playBasket("ChainClear");
                              refreshSprite();
                          })}));
    if (auto* clip = dynamic_cast<lumaro2d::LMClipLayer*>(m_pictureNode->getParent())) clip->setClipToBounds(true);
    const Vec2 height(0, m_pictureNode->getContentSize().height + 2);       // plus the overlap at its edge
    m_pictureNode->run(Sequence::create({Delay::create(delay + 0.4f),
                                         Ease::create(MoveBy::create(rollUp, height), Easing::sineIn)}));
    std::vector<Vec2> places;
    for (int i = 0; i < data->getPicnicWidth(); ++i) places.push_back(m_pictureNode->toWorld(getCellCenter(i, 0)));
    run(Sequence::create({Delay::create(delay + 0.4f + rollUp), Call::create([this, places] {
                              for (Sprite* roller : rollers) roller->setVisible(false);
                              for (const Vec2& place : places) {
                                  AnimationController::sharedInstance()->playSpineAnimation(kAnimationCurtain, place, nullptr);
                              }
                          })}));
    run(Sequence::create({Delay::create(delay + 1.6f), RemoveSelf::create()}));
}
