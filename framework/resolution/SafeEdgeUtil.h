#pragma once

#include "framework/resolution/LMResolutionManager.h"

// How far buttons stay from the window's edges to be clear of cutouts, in design points.
class SafeEdgeUtil {
public:
    static float getSafeTopEdge() { return lumaro2d::LMResolutionManager::getSafeTopEdge(); }
    static float getSafeBottomEdge() { return lumaro2d::LMResolutionManager::getSafeBottomEdge(); }
    static float getSafeLeftEdge() { return lumaro2d::LMResolutionManager::getSafeLeftEdge(); }
    static float getSafeRightEdge() { return lumaro2d::LMResolutionManager::getSafeRightEdge(); }
};
