#include "board/elements/ChampagneBoxSprite.h"

#include "board/elements/ChampagneSprite.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Champagne.h"
#include "level/model/elements/ChampagneBox.h"

using namespace engine;

ChampagneBoxSprite* ChampagneBoxSprite::create(ChampagneBoxData* data) { return createElement<ChampagneBoxSprite>(data); }

ChampagneBoxSprite* ChampagneBoxSprite::createAMirrorSprite() { return create(getChampagneBoxData()); }

ChampagneBoxData* ChampagneBoxSprite::getChampagneBoxData() const {
    return dynamic_cast<ChampagneBoxData*>(getElementData());
}

void ChampagneBoxSprite::refreshSprite() {
    showFigure(kAnimationChampagneBox, getChampagneBoxData()->getIsOpen() ? "Wait" + std::to_string(shownBottles) : "WaitClosed");
}

void ChampagneBoxSprite::playOnce(const std::string& clip) {
    SkeletonAnimation* figure = getPictureSkeleton();
    if (!figure || figure->play(clip, false) < 0) return refreshSprite();
    figure->setCompleteListener([this](const std::string&) { run(Call::create([this] { refreshSprite(); })); });
}

void ChampagneBoxSprite::open() {
    getChampagneBoxData()->setIsOpen(true);
    playOnce("Open");
}

void ChampagneBoxSprite::collect(ChampagneSprite* bottle, float delay) {
    if (!bottle) return;
    if (getChampagneBoxData()->canCollect()) getChampagneBoxData()->collect(bottle->getChampagneData());
    run(Sequence::create({Delay::create(delay), Call::create([this] { playOnce("Collect" + std::to_string(++shownBottles)); })}));
}
