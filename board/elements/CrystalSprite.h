#pragma once

#include "board/sprites/ClearableSprite.h"

class CrystalData;

// A washer that three hits charge. Then the board looks for candies to dye; until there are enough, the washer waits.
class CrystalSprite : public ClearableSprite {
public:
    static CrystalSprite* create(CrystalData* data);
    CrystalSprite* createAMirrorSprite() override;
    CrystalData* getCrystalData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void willClear() override;
    void waitForRelease();
    void playReleaseAni();

private:
    void playClip(const std::string& clip, bool loop);
    void playClipThen(const std::string& clip, const std::function<void()>& next);

    bool isReleasing = false;
};
