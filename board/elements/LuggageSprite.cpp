#include "board/elements/LuggageSprite.h"

#include "engine/actions/Actions.h"
#include "level/model/elements/Luggage.h"
#include "services/sound/SoundManager.h"

static constexpr int kHitTag = 6162;

LuggageSprite* LuggageSprite::create(LuggageData* data) { return createElement<LuggageSprite>(data); }

LuggageSprite* LuggageSprite::createAMirrorSprite() { return create(getLuggageData()); }

LuggageData* LuggageSprite::getLuggageData() const { return dynamic_cast<LuggageData*>(getElementData()); }

void LuggageSprite::clear() {
    if (!canClearNow()) return;
    LuggageData* data = getLuggageData();
    const int level = data->getLuggageLevel();
    beginClearWithoutWater(data->getClearDelay());
    setClearAniLevel(level);
    if (level < 2) {
        runDisappear(data->getClearDelay());
    } else {
        data->setElementStatus(kElementStatusHit);
        data->setLuggageLevel(level - 1);
        runHit(data->getClearDelay(), {callRefresh(), callDidClear()})->setTag(kHitTag);
    }
    notifyBeginClear();
}

void LuggageSprite::additionalClear(float delay) {
    LuggageData* data = getLuggageData();
    if (!findAction(kHitTag)) return;
    if (data->getLuggageLevel() > 1) return data->setLuggageLevel(data->getLuggageLevel() - 1);
    stopAction(kHitTag);
    beginClearWithoutWater(delay);
    runDisappear(delay);
}

void LuggageSprite::clearCompletely() {
    if (!canClearNow()) return;
    LuggageData* data = getLuggageData();
    setClearAniLevel(data->getLuggageLevel());
    data->setLuggageLevel(1);                               // goals count only the last level (`countsNow`)
    beginClearWithoutWater(data->getClearDelay());
    runDisappear(data->getClearDelay());
    notifyBeginClear();
}

void LuggageSprite::willClear() {
    ClearableSprite::willClear();
    SoundManager::playEffect(kSoundElementBox);
    playEffect(kAnimationLuggageClear, this);
}
