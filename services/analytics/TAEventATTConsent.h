#pragma once

#include "engine/base/Ref.h"
#include "services/ads/AdTypes.h"

// The tracking-permission prompt of another platform. Nothing sends it here.
class TAEventATTConsent : public engine::Ref {
public:
    virtual ATTDisplayScene getDisplayScene() { return displayScene; }
    virtual void setDisplayScene(ATTDisplayScene scene) { displayScene = scene; }
    virtual ATTStatus getStatus() { return status; }
    virtual void setStatus(ATTStatus newStatus) { status = newStatus; }
    virtual ATTPreScene getPreScene() { return preScene; }
    virtual void setPreScene(ATTPreScene scene) { preScene = scene; }

private:
    ATTDisplayScene displayScene = kATTDisplaySceneNone;
    ATTStatus status = kATTStatusNone;
    ATTPreScene preScene = kATTPreSceneNone;
};
