#pragma once

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "level/scene/PropMenuItem.h"

namespace engine {
class Menu;
}
class GameData;
class UnlockTips;

// The boosters beside the board, to be used in the level.
class ToolLayer : public engine::Node {
public:
    using BoosterCallback = PropMenuItem::BoosterCallback;

    static ToolLayer* create(GameData* data, const BoosterCallback& use, const BoosterCallback& buy);
    ToolLayer();
    ~ToolLayer() override;
    using engine::Node::init;
    virtual bool init(GameData* data, const BoosterCallback& use, const BoosterCallback& buy);

    PropMenuItem* getPropMenuItem(BoostID id) const;            // null for boosters chosen before the level
    void reloadItemMenu();
    void resetPropMenuItemZOrder(PropMenuItem* item);           // puts back a button that was raised over the shade

    void showUnlockTips(BoostID id);                            // says which level unlocks the booster
    void hideUnlockTips();

private:
    engine::RefPtr<GameData> gameData;
    engine::Menu* menu = nullptr;
    engine::Map<BoostID, PropMenuItem*> items;
    engine::RefPtr<UnlockTips> unlockTips;                      // the latest bubble; may have gone already
};
