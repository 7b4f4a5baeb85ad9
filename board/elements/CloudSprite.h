#pragma once

#include "board/sprites/ClearableSprite.h"

class CloudData;

class CloudSprite : public ClearableSprite {
public:
    static CloudSprite* create(CloudData* data);
    CloudSprite* createAMirrorSprite() override;
    CloudData* getCloudData() const;

    void clear() override;
    void additionalClear(float delay) override;
    void clearCompletely() override;
    void additionalClearCompletely(float delay);            // for a cloud that is just losing a level

private:
    void disperse(float delay);
    void disperseInstead(float delay);
};
