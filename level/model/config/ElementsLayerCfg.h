#pragma once

#include "engine/base/Map.h"
#include "level/model/elements/ElementTypes.h"

namespace lumaro2d {
class LMDictionary;
}
class ElementCfg;

// The pieces that a level puts into one layer of a page, one for each cell. Keys come from `GameKey`.
class ElementsLayerCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyElementsLayerType = "a";
    static constexpr const char* kCfgKeyElementsLayerElements = "b";

    static ElementsLayerCfg* create(lumaro2d::LMDictionary* dictionary);    // empty candy layer if `dictionary` is null
    ElementsLayerCfg();
    explicit ElementsLayerCfg(lumaro2d::LMDictionary* dictionary);
    ~ElementsLayerCfg() override;
    void initWithDic(lumaro2d::LMDictionary* dictionary);
    lumaro2d::LMDictionary* createCfgDic(int rows, int cols) const;         // writes this many cells, from (0, 0) on

    virtual ElementsLayerType getElementsLayerType() const { return type; }
    virtual void setElementsLayerType(ElementsLayerType value) { type = value; }

    ElementCfg* getElementCfg(int key) const { return elements.at(key); }   // null for none
    const engine::Map<int, ElementCfg*>& getAllElementsDic() const { return elements; }

    void addElementCfg(ElementCfg* element);                                // puts it at its own row and column
    void deleteElementCfg(int key);

    static int getLayerZOrder(ElementsLayerType type);                      // higher ones lie on top; -1: unknown type

private:
    ElementsLayerType type = kElementsLayerCandy;
    engine::Map<int, ElementCfg*> elements;
};
