#include "board/sprites/ConveyorArrowSprite.h"

#include "board/rules/BoardTimes.h"
#include "board/sprites/MoveAlongPath.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/ConveyorData.h"
#include "level/model/elements/DirectionToVec2.h"
#include "level/scene/TilesLayer.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr float kStepTime = 3 / kGameSpeedScale;

ConveyorArrowSprite* ConveyorArrowSprite::create() { return createRef<ConveyorArrowSprite>(); }

ConveyorArrowSprite::ConveyorArrowSprite() = default;

ConveyorArrowSprite::~ConveyorArrowSprite() = default;

bool ConveyorArrowSprite::init() {
    if (!Node::init()) return false;
    const float tile = ConstantRes::getTileSize();
    setCascadesColor(true);
    setCascadesOpacity(true);
    setContentSize({tile, tile});
    setAnchor({0.5f, 0.5f});
    picture = Node::create();
    picture->setContentSize({tile, tile});
    picture->setAnchor({0.5f, 0.5f});
    picture->setCascadesOpacity(true);
    picture->setPosition({tile / 2, tile / 2});
    addChild(picture);
    Sprite* arrow = SpriteUtil::createWithSpriteFrameName("GameElement/conveyor_arrow.png");
    arrow->setPosition({tile / 2, tile / 2});
    picture->addChild(arrow);
    return true;
}

void ConveyorArrowSprite::setRotation(float degrees) {
    if (picture) picture->setRotation(degrees);
}

ConveyorArrowSprite* ConveyorArrowSprite::createAMirrorSprite() const {
    ConveyorArrowSprite* copy = create();
    copy->setRotation(picture->getRotation());
    return copy;
}

void ConveyorArrowSprite::moveAlongConveyor(int row, int col, const ConveyorData* belt, const TilesLayer* tiles) {
    if (!belt || !tiles || !belt->hasPos(row, col)) return;
    const CellList& cells = belt->getAllPos();
    const int count = cells.size(), index = cells.find(row, col);
    Vector<TimedAction*> steps;
    for (int i = 1; i <= count; ++i) {
        const TilePos *from = cells.at((index + i - 1) % count), *to = cells.at((index + i) % count);
        const Vec2 place = tiles->getTilePos(to->getRow(), to->getCol());
        if (!to->getIsPortal()) {
            steps.add(MoveAlongPath::create(kStepTime, place));
            continue;
        }
        const TileData* exit = tiles->getTilesLayerData()->getTileData(from->getRow(), from->getCol());
        const TileData* enter = tiles->getTilesLayerData()->getTileData(to->getRow(), to->getCol());
        if (!exit || !enter) continue;
        const Direction enterDirection = enter->getConveyDirection(), exitDirection = exit->getConveyDirection();
        steps.add(Call::create([=, this] { transferTo(place, enterDirection, exitDirection); }));
        steps.add(Delay::create(kStepTime));
        steps.add(Call::create([this] { endTransfer(); }));
    }
    if (!steps.empty()) run(Forever::create(Sequence::create(steps)));
}

void ConveyorArrowSprite::transferTo(const Vec2& place, Direction enterDirection, Direction exitDirection) {
    constexpr float kHalf = kStepTime / 2, kVanished = 0.001f;
    endTransfer();
    isTransferring = true;
    enterType = enterDirection;
    exitType = exitDirection;
    destination = place;
    const float tile = ConstantRes::getTileSize();
    mirror = createAMirrorSprite();
    mirror->setPosition(place - DirectionToVec2::getVec2WithDirection(enterDirection) * tile);
    if (getParent()) getParent()->addChild(mirror, getZOrder());
    mirror->setScale(kVanished);
    mirror->setVisible(false);
    mirror->run(MoveTo::create(kStepTime, place));
    mirror->run(Sequence::create({Delay::create(kHalf), Show::create(), ScaleTo::create(kHalf, 1)}));
    run(MoveTo::create(kStepTime, getPosition() + DirectionToVec2::getVec2WithDirection(exitDirection) * tile));
    run(ScaleTo::create(kHalf, kVanished));
}

void ConveyorArrowSprite::endTransfer() {
    if (!isTransferring) return;
    isTransferring = false;
    setPosition(destination);
    setScale(1);
    mirror->removeFromParent();
    mirror = nullptr;
}
