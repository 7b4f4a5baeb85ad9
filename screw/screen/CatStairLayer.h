#pragma once

#include <vector>

#include "engine/base/Map.h"
#include "engine/scene/Layer.h"

class CatStairMapLayer;
class StairItem;

// The map of the screw levels: a tower with a stair for each. A stair is created when its part of the tower first comes
// near the window.
class CatStairLayer : public engine::Layer {
public:
    // At the start, `level` is in the middle of the window. 0 stands for the highest unlocked level.
    static CatStairLayer* create(int level);
    ~CatStairLayer() override;

    using engine::Layer::init;
    bool init(int level);

    static engine::Vec2 getStairPos(int level);     // the stair's position on the map
    std::vector<int> getStairsInPage(int page) const;       // the levels whose stairs belong to the page
    StairItem* getStairItem(int level) const { return stairs.at(level); }       // null until it has been created

    // The cat goes up to a level that has just been unlocked. Nothing happens without a cat.
    bool shouldGotoUnlock() const;
    void doCatAni();

protected:
    engine::Node* cat = nullptr;                    // on the map; null, since nothing creates one yet

private:
    void initStairs(int level);
    void catStairLayerWillShowPage(int page);
    void catStairLayerDidUnloadPage(int page);

    int walkTarget = 0;                             // the level that the cat goes to; 0: none
    engine::Map<int, StairItem*> stairs;            // by level, shown or not
    CatStairMapLayer* map = nullptr;                // a child
};
