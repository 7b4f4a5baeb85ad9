#pragma once

#include "framework/resolution/LMDesignPoints.h"
#include "framework/resolution/LMFitValue.h"
#include "framework/resolution/LMResolutionManager.h"

namespace lumaro2d {

class LMDictionary;

// The base of values that are given in the pixels of one or more definitions and read in design points. The value for
// the device's definition is used, or else the one that was added last.
template <class Self, class Value>
class LMDefValue : public LMFitValue<Self, Value, LMDefinitionType> {
protected:
    void add(const Value& pixels, LMDefinitionType definition) {
        const Value points = toDesignPoints(pixels, LMResolutionManager::getFitContentScale(definition));
        if (definition == LMResolutionManager::sharedInstance()->getDefinition()) this->setExact(points);
        else this->setFallback(points);
    }
};

}  // namespace lumaro2d
