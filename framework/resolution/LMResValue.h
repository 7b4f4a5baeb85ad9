#pragma once

#include "framework/resolution/LMDesignPoints.h"
#include "framework/resolution/LMFitValue.h"
#include "framework/resolution/LMResolutionManager.h"

namespace lumaro2d {

// The base of layout values given in the pixels of one or more screens and read in design points. The value for the
// device's aspect is chosen, else that for the nearest aspect.
template <class Self, class Value>
class LMResValue : public LMFitValue<Self, Value, LMResolutionType> {
protected:
    void add(const Value& pixels, LMResolutionType type) {
        const auto* manager = LMResolutionManager::sharedInstance();
        const LMResolutionType aspect = LMResolutionManager::getFitResolutionType(type);
        const Value points = toDesignPoints(pixels, LMResolutionManager::getFitContentScale(type));
        if (aspect == manager->getFitResolutionType()) {
            this->setExact(points);
        } else if (!this->isFallbackSet() || manager->isAspectAsNear(aspect, fallbackAspect)) {
            this->setFallback(points);
            fallbackAspect = aspect;
        }
    }

private:
    LMResolutionType fallbackAspect = 0;
};

}  // namespace lumaro2d
