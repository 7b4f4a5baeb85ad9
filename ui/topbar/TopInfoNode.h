#pragma once

#include <utility>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/ui/MenuItem.h"

namespace engine {
class Menu;
}
namespace lumaro2d {
class LMEvent;
}
class CounterItem;
class MainCoinItem;
class MainJewelItem;
class MainLivesItem;

// The bar of counters along the top of the main screens: lives, jewels and, at the right edge, coins. A counter
// without a callback isn't shown. The bar can slide out of the window.
class TopInfoNode : public engine::Node {
public:
    using Callback = engine::MenuItem::Callback;

    static TopInfoNode* create(const Callback& jewelCallback, const Callback& livesCallback,
                               const Callback& coinCallback = nullptr);

    TopInfoNode();
    ~TopInfoNode() override;

    using engine::Node::init;
    virtual bool init(const Callback& jewelCallback, const Callback& livesCallback, const Callback& coinCallback);

    // Builds all counters anew; the old ones are gone.
    virtual void refresh();

    // Creates the counters anew in the next frame. No screen calls this: the counters follow the language themselves.
    virtual void refreshUIWhenLanguageChanged(lumaro2d::LMEvent* event);

    virtual void show();
    virtual void hide(bool animated);
    virtual void setMenuEnabled(bool enabled);

    // World positions of the counters when the bar is shown, wherever they are now.
    engine::Vec2 getJewelItemPosInWorld() const;
    engine::Vec2 getLiveItemPosInWorld() const;
    engine::Vec2 getCoinItemPosInWorld() const;

    // The same for the icons of the counters; (0, 0) if there is no counter.
    engine::Vec2 getJewelIconPosInWorld() const;
    engine::Vec2 getLiveIconPosInWorld() const;
    engine::Vec2 getCoinIconPosInWorld() const;

    engine::Menu* getMenu() const { return menu; }
    MainJewelItem* getJewelItem() const { return jewelItem; }
    MainLivesItem* getLivesItem() const { return livesItem; }
    MainCoinItem* getCoinItem() const { return coinItem; }
    engine::Node* getJewelIcon() const;
    engine::Node* getLivesIcon() const;
    engine::Node* getCoinIcon() const;
    bool getLiveReddotVisible() const;              // whether the lives counter offers a video

protected:
    engine::RefPtr<engine::Menu> menu;
    engine::RefPtr<MainJewelItem> jewelItem;
    engine::RefPtr<MainLivesItem> livesItem;
    engine::RefPtr<MainCoinItem> coinItem;
    bool isShown = true;
    Callback jewelCallback, livesCallback, coinCallback;

    // In points, from the safe edges; set by `refresh`.
    float itemStartX = 0, itemSpacing = 0, itemTopOffset = 0, coinRightOffset = 0;

    virtual std::vector<std::pair<CounterItem*, engine::Vec2>> getCounters() const;     // each with its place
    void putAboveWindow();

private:
    void hideUnusedCounters();
    engine::Vec2 getCounterPosition(float x) const;
    static engine::Vec2 getIconPos(CounterItem* counter, const engine::Node* icon, const engine::Vec2& position);
};
