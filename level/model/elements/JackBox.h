#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/Direction.h"
#include "level/model/elements/ElementCfg.h"

// A jack box in a level: "d128" strikes upwards.
class JackBoxCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual Direction getDirection() const { return direction; }
    virtual void setDirection(Direction value) { direction = value; }

private:
    Direction direction = kDirectionRight;
};

// After three hits it springs open and hits the cells in its direction, up to a tyre or the edge of the area that is
// played. No goal counts it.
class JackBoxData : public ClearableElementData {
public:
    static JackBoxData* create(JackBoxCfg* cfg) { return createWithCfg<JackBoxData>(cfg); }
    JackBoxData() : ElementData(kElementJackBox) { setCanClearByNearMatch(true); }
    void initWithCfg(JackBoxCfg* cfg);

    std::string getFrameName() const override { return getFrameName(level); }
    static std::string getFrameName(int level);
    int getMaxedTargeted() const override { return level; }

    virtual Direction getDirection() const { return direction; }
    virtual void setDirection(Direction value) { direction = value; }
    virtual int getCurrentLevel() const { return level; }       // hits until it springs open
    virtual void setCurrentLevel(int value) { level = value; }

private:
    Direction direction = kDirectionUp;
    int level = 3;
};
