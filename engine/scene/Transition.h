#pragma once

#include "engine/scene/Scene.h"

namespace engine {

// A scene that leads from the running scene (outgoing) to the next one (incoming). Give it to `Director::setScene`. It
// draws both scenes, then its own children, until it calls `finish`. Meanwhile both run, but get no touches or keys.
class Transition : public Scene {
public:
    bool initWithDuration(float seconds, Scene* newIncoming);      // a subclass calls `finish` after that time
    float getDuration() const { return duration; }
    Scene* getIncoming() const { return incoming; }

    void onEnter() override;                        // also enters the incoming scene
    void onExit() override;                         // the outgoing scene exits first
    void visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) override;

    // From here on for the engine's own use.
    void setOutgoing(Scene* scene);                 // called before `onEnter`; null when no scene runs
    bool isFinished() const { return finished; }

    // Called after `onExit`: gives away the incoming scene, which runs on without the transition.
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
