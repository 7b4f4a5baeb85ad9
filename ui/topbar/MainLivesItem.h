#pragma once

#include "ui/topbar/RefillItem.h"

class AutoLocalizeLabel;

// The lives counter: the count on a heart, and beside it the time to the next life or the word for "full".
class MainLivesItem : public RefillItem {
public:
    static constexpr const char* kEventLivesChanged = "kEventLivesChanged";

    static MainLivesItem* create(const Callback& callback, bool hidePlus);

    using RefillItem::init;
    virtual bool init(const Callback& callback, bool hidePlus);

    // Call this after a change of the player's lives: it updates all lives counters on screen.
    static void notifyLivesChanged();
    void updateLives();
    void refresh() override { updateLives(); }
    virtual void livesChanged(lumaro2d::LMEvent* event);

    ShineSprite* getLifeIcon() const { return heartIcon; }
    engine::Vec2 getWorldLifeIconPosition() const;

    void onEnter() override;

protected:
    RefillData* getRecord() const override;
    int getRemainingVideos() const override;

private:
    void showCount(const std::string& text);
    void showTime(double seconds);
    void showFull();

    ShineSprite* heartIcon = nullptr;

    // Null until first needed.
    lumaro2d::LMLabelSpriteFrame* numberLabel = nullptr;
    lumaro2d::LMLabelSpriteFrame* timeLabel = nullptr;
    AutoLocalizeLabel* fullLabel = nullptr;
};
