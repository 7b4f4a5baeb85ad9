#include "engine/scene/Director.h"

#include <utility>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/platform/InputQueue.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ActionList.h"
#include "engine/scene/InputDispatcher.h"
#include "engine/scene/Scheduler.h"
#include "engine/scene/Transition.h"

namespace engine {

namespace {
struct State {
    RefPtr<Scene> scene;                            // during a transition, the `Transition` itself
    RefPtr<Scene> next;                             // takes over at the start of the next frame
    double frameInterval = 1.0 / 60;
    float frameLength = 0;
    bool loopRunning = true;
    bool inFrame = false;
    bool ending = false, ended = false;
};

// Never destroyed, since a scene may still be shown when the process ends.
State& getState() {
    static auto& state = *new State;
    return state;
}

Transition* getTransition() { return dynamic_cast<Transition*>(getState().scene.get()); }

void leaveScene() {
    const RefPtr<Scene> scene = getState().scene;
    if (!scene) return;
    scene->onExit();
    scene->cleanup();
    getState().scene = nullptr;
    scene->liveUntilFrameEnd();
}

void endTransition(Transition& transition) {
    leaveScene();
    getState().scene = transition.takeIncoming();
}

void enterScene(Scene* scene) {
    State& state = getState();
    if (scene == state.scene) return;
    if (auto* transition = dynamic_cast<Transition*>(scene)) {
        InputDispatcher::getInstance().forgetAllTouches();
        transition->setOutgoing(std::exchange(state.scene, nullptr));
    } else {
        leaveScene();
    }
    state.scene = scene;
    scene->onEnter();
    scene->finishEntering();
}

void changeScene() {
    RefPtr<Scene> next = std::exchange(getState().next, nullptr);
    if (next == getState().scene) next = nullptr;       // a running transition that is set again just goes on
    const RefPtr<Transition> transition(getTransition());
    if (transition && (next || transition->isFinished())) {
        endTransition(*transition.get());
        getState().scene->finishEntering();
    }
    if (next) enterScene(next);
}

void shutDown() {
    State& state = getState();
    state.next = nullptr;
    if (const RefPtr<Transition> transition{getTransition()}) endTransition(*transition.get());
    leaveScene();
    AutoreleasePool::drain();
    state.ending = false;
    state.ended = true;
}

void visitScene(Renderer* renderer) {
    if (Scene* scene = getState().scene) scene->visit(renderer, Mat4(), 0);
}
}  // namespace

Size Director::getWindowSize() {
    const Window* window = Window::getCurrent();
    return window ? window->getVisibleRect().size : Size();
}

void Director::setScene(Scene* scene) {
    if (!scene) return;
    State& state = getState();
    state.next = scene;
    state.ended = false;
}

Scene* Director::getScene() { return getState().scene; }

void Director::setFrameInterval(double seconds) { getState().frameInterval = seconds; }

double Director::getFrameInterval() { return getState().frameInterval; }

float Director::getFrameLength() { return getState().frameLength; }

void Director::stopLoop() { getState().loopRunning = false; }

void Director::startLoop() { getState().loopRunning = true; }

void Director::step(float dt) {
    State& state = getState();
    if (state.inFrame) {
        Log::write("Warning: a frame can't run inside another one");
        return;
    }
    state.inFrame = true;
    state.frameLength = dt;
    Clock::advance(dt);
    changeScene();
    InputQueue::deliver(InputDispatcher::getInstance());
    ActionList::stepAll(dt);
    Scheduler::step(dt);
    Renderer::drawFrame(&visitScene);
    AutoreleasePool::drain();
    state.inFrame = false;
    if (state.ending) shutDown();
}

void Director::end() {
    if (getState().inFrame) getState().ending = true;
    else shutDown();
}

bool Director::isLoopRunning() { return getState().loopRunning; }

bool Director::hasEnded() { return getState().ended; }

bool Director::isInTransition() { return getTransition() != nullptr; }

}  // namespace engine
