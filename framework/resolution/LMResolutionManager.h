#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"
#include "framework/resolution/LMResolution.h"

namespace lumaro2d {

// Finds the supported screen that is closest to the device's, and from it the design size (480 points on the short
// side), the pixels for each point, and the aspect by which layout values are chosen. The window must exist before the
// first use. "Aspect" is a type from 1 to 7, 480 wide.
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

    // What was found for the device.
    LMResolutionType getResolutionType() const { return resolutionType; }
    LMResolutionType getFitResolutionType() const { return fitResolutionType; }     // the aspect
    float getFitContentScale() const { return fitContentScale; }                    // pixels per design point
    LMDefinitionType getDefinition() const { return LMResolution::getDefinition(resolutionType); }
    engine::Size getDesignResolutionSize() const;
    float getPortraitScreenRatio() const;                                           // short ÷ long side

    // Whether the first aspect is at least as near to the device's as the second.
    bool isAspectAsNear(LMResolutionType aspect, LMResolutionType other) const;

    // Setting the list chooses anew which screen the device is closest to; adding to it doesn't.
    const engine::Vector<LMResolution*>& getSupportResolutions() const { return supported; }
    void setSupportResolutions(const engine::Vector<LMResolution*>& resolutions);
    void addSupportResolution(LMResolution* resolution);
    void addSupportResolutionType(LMResolutionType type);
    bool isSupportResolution(const LMResolution* resolution) const;
    bool isSupportResolutionType(LMResolutionType type) const;

    // Continuous layout, on at first, follows any device between two aspects; without it the design size is that of
    // the closest supported screen.
    void enableContinuousLayout(LMResolutionType min, LMResolutionType max, bool refit);
    void disableContinuousLayout(bool refit);
    bool isEnableContinuousLayout() const { return continuous; }
    LMResolutionType getMinContinuousResolution() const { return minAspect; }
    LMResolutionType getMaxContinuousResolution() const { return maxAspect; }

    // For tests: replaces the device's frame by this one, in pixels; (0, 0) ends that.
    void enableTestFrameSize(const engine::Size& size);
    const engine::Size& getEnableTestFrameSize() const { return testFrameSize; }
    engine::Size getSystemFrameSize() const;
    engine::Size getContinuousFrameSize() const;            // cut or stretched to the allowed aspects

    void fitResolution();
    void continuousFitResolution();
    void sparseFitResolution();
    float fitResolution(LMResolutionType type);             // takes this type; returns the content scale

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
