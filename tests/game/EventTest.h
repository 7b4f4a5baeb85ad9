#pragma once

#include <string>

#include "app/mainscreen/MainTypes.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/ui/MenuItem.h"
#include "services/save/rewards/RewardCounts.h"
#include "tests/game/GameTest.h"

class MainLayerBase;

// An event as the player meets it: before a main screen, with a finger, and eyes that find what can be seen there.
class EventTest : public GameTest {
protected:
    EventTest() { screen = {1280, 720}; }           // with the smaller pictures

    // The player has come so far. Services answer, and a video is ready.
    void begin(int level, bool hasVideos = true);

    static void wait(double seconds);               // in long frames: events take their time
    static void tap(const engine::Vec2& point);
    static void tap(const engine::Node* node);      // null: a failure
    static void tapMiddle();
    static void pressBack();

    static void enter(engine::Scene* scene);
    static MainLayerBase* getScreen();              // null while one fades into the next
    static bool isFree();                           // nothing opens by itself any more, no dialog, chest or door waits

    static void pressMainButton(MainButtonTag tag);

    // One step of a player who only wants to get on: taps prizes away, opens the door, closes everything else.
    static void goOn();

    // Buttons and the back key answer, once all is closed that has opened by itself.
    static void expectFree(const std::string& when);

    // The first of a class that can be seen.
    template <class T>
    static T* find() { return find<T>(engine::Director::getScene()); }
    template <class T>
    static T* find(engine::Node* node) {
        if (!node || !node->isVisible()) return nullptr;
        if (auto* found = dynamic_cast<T*>(node)) return found;
        for (engine::Node* child : node->getChildren()) {
            if (T* found = find<T>(child)) return found;
        }
        return nullptr;
    }

    static bool canRead(const std::string& words);

    // One that can be pressed now and has these words on it; else null.
    static engine::MenuItem* findButton(const std::string& words);

    // What the player has of each kind; of unlimited kinds the second in which they end, now at the earliest. The gain
    // is in minutes again, as rewards are, if it came within half a minute.
    static RewardCounts count();
    static RewardCounts getGain(const RewardCounts& before);
};
