#pragma once

#include "board/sprites/ClearableSprite.h"
#include "engine/base/Vector.h"

class LabelExt;
class PicnicData;

// A picnic cloth over some cells. The pieces that it wants fly into its basket. When it has enough, it rolls up.
class PicnicSprite : public ClearableSprite {
public:
    static PicnicSprite* create(PicnicData* data);
    PicnicSprite* createAMirrorSprite() override;
    PicnicData* getPicnicData() const;

    void refreshSprite() override;
    void update(float dt) override;                         // moves icon and number with the basket
    void collect(ElementSprite* piece, float delay);        // counts it now and shows it after `delay`
    void runUncoverAni(float delay);
    engine::Sprite* getTargetSprite() const { return targetSprite; }        // the icon, where pieces fly to

private:
    void buildCloth();
    void addClothPieces(int column, int row);
    void buildBasket();
    void playBasket(const std::string& clip);
    engine::Vec2 getCellCenter(int column, int row) const;  // in the space of the cloth

    engine::SkeletonAnimation* basket = nullptr;            // null when its files are missing
    engine::Sprite* targetSprite = nullptr;
    LabelExt* countLabel = nullptr;
    engine::Vector<engine::Sprite*> rollers;
    bool isBasketBusy = false;
};
