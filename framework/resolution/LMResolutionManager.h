#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"
#include "framework/resolution/LMResolution.h"

namespace lumaro2d {

// Finds the supported screen size that is closest to the device's. From it follow the design size (480 points on the
// short side), the pixels per design point, and the aspect by which layout values are chosen. An "aspect" is a
// resolution type from 1 to 7, with a width of 480. The window must exist before the first use.
class LMResolutionManager : public engine::Ref {
public:
    static LMResolutionManager* sharedInstance();

    static bool isLandscapeOrientation();
    static LMResolutionType getFitResolutionType(LMResolutionType type);    // its aspect
    static float getFitContentScale(LMResolutionType type);                 // its width ÷ 480
    static float getFitContentScale(LMDefinitionType definition);

    // The part of the window that no cutout covers, and its distance from each edge, in design points.
    static engine::Rect getSafeWinRect();
    static float getSafeLeftEdge();
    static float getSafeBottomEdge();
    static float getSafeTopEdge();
    static float getSafeRightEdge();

    // The screen size that was chosen for the device, and what follows from it.
    LMResolutionType getResolutionType() const { return resolutionType; }
    LMResolutionType getFitResolutionType() const { return fitResolutionType; }     // the aspect
    float getFitContentScale() const { return fitContentScale; }                    // pixels per design point
    LMDefinitionType getDefinition() const { return LMResolution::getDefinition(resolutionType); }
    engine::Size getDesignResolutionSize() const;
    float getPortraitScreenRatio() const;                                           // short ÷ long side

    // Whether the first aspect is at least as near to the device's as the second.
    bool isAspectAsNear(LMResolutionType aspect, LMResolutionType other) const;

    // `setSupportResolutions` also chooses the closest screen size again; the functions that add to the list don't.
    const engine::Vector<LMResolution*>& getSupportResolutions() const { return supported; }
    void setSupportResolutions(const engine::Vector<LMResolution*>& resolutions);
    void addSupportResolution(LMResolution* resolution);
    void addSupportResolutionType(LMResolutionType type);
    bool isSupportResolution(const LMResolution* resolution) const;
    bool isSupportResolutionType(LMResolutionType type) const;

    // With continuous layout, which is on by default, the design size has the aspect ratio of the device, limited to
    // the range between two aspects. Without it the design size is that of the closest supported screen. With `refit`
    // the change applies at once.
    void enableContinuousLayout(LMResolutionType min, LMResolutionType max, bool refit);
    void disableContinuousLayout(bool refit);
    bool isEnableContinuousLayout() const { return continuous; }
    LMResolutionType getMinContinuousResolution() const { return minAspect; }
    LMResolutionType getMaxContinuousResolution() const { return maxAspect; }

    // For tests: uses this size in pixels instead of the device's frame; (0, 0) restores the device's.
    void enableTestFrameSize(const engine::Size& size);
    const engine::Size& getEnableTestFrameSize() const { return testFrameSize; }
    engine::Size getSystemFrameSize() const;
    engine::Size getContinuousFrameSize() const;            // its long side is limited to the allowed aspects

    void fitResolution();
    void continuousFitResolution();
    void sparseFitResolution();
    float fitResolution(LMResolutionType type);             // chooses this type; returns the content scale

private:
    LMResolutionManager();

    float getMinLongSide() const;
    float getMaxLongSide() const;
    LMResolutionType findClosestWidth(float width) const;
    LMResolutionType findClosestAspect(LMResolutionType start, float ratio) const;

    engine::Vector<LMResolution*> supported;
    LMResolutionType resolutionType = 0;
    LMResolutionType fitResolutionType = 0;
    float fitContentScale = 0;
    bool continuous = true;
    LMResolutionType minAspect = 1;
    LMResolutionType maxAspect = 7;
    engine::Size testFrameSize;
};

}  // namespace lumaro2d
