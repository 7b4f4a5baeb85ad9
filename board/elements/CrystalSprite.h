#pragma once

#include "board/sprites/ClearableSprite.h"

class CrystalData;

// A crystal, drawn as a washing machine. Three hits charge it, then it recolours four candies. It waits until there are
// enough of them.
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
