#pragma once

#include "engine/scene/Scene.h"

namespace engine {

// Leads from the running scene to the next one. Hand it to `Director::setScene`: it draws both scenes, then its own
// children, until it calls `finish`. Meanwhile both scenes run, and nothing can be touched.
class Transition : public Scene {
public:
    bool initWithDuration(float seconds, Scene* newIncoming);      // only `finish` ends it, not the duration
    float getDuration() const { return duration; }
    Scene* getIncoming() const { return incoming; }

    void onEnter() override;                        // also enters the incoming scene
    void onExit() override;                         // the outgoing scene exits first
    void visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) override;

    // From here on for the engine's own use.
    void setOutgoing(Scene* scene);                 // before it enters; null when no scene runs
    bool isFinished() const { return finished; }

    // Called after its `onExit`: gives up the incoming scene, which runs on alone.
    RefPtr<Scene> takeIncoming();

protected:
    // Hides the outgoing scene, shows the incoming one.
    void showIncoming();

    // The incoming scene becomes the running one in the next frame.
    void finish() { finished = true; }

private:
    RefPtr<Scene> incoming, outgoing;
    float duration = 0;
    bool finished = false;
};

}  // namespace engine
