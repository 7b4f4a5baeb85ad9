#pragma once

#include <functional>
#include <sstream>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/platform/InputQueue.h"

// A script of what a player does, one step on each line. Time passes with the frames:
//     wait 1.5
//     tap 400 200
//     drag 100 200 300 200 0.3
//     back
//     type Mia
//     shot name.png
//     play 10 pictures/        plays as a newcomer until level 10 is open; pictures of all new things go to that folder
class Steps : public engine::Ref {
public:
    ~Steps() override;

    // False when the file or one of its lines can't be read; the error says which.
    bool read(const std::string& file);

    // Starts with the next frame, and calls `onDone` after the last step.
    void play(std::function<void()> onDone);

    // True when a picture could not be written or the newcomer got stuck.
    bool hasFailed() const { return failed; }

private:
    bool addStep(const std::string& line);
    bool addWait(std::istream& words);
    bool addTap(std::istream& words);
    bool addDrag(std::istream& words);
    bool addBack(std::istream& words);
    bool addText(std::istream& words);
    bool addShot(std::istream& words);
    bool addPlay(std::istream& words);

    void takePicture(const std::string& file);
    void addTouch(engine::InputQueue::Phase phase, const engine::Vec2& point);
    void add(std::function<void()> action);
    void advance(float dt);

    struct Moment {
        double time;
        std::function<void()> action;
    };
    std::vector<Moment> moments;
    double nextStepTime = 0;        // when all steps read so far have ended, in seconds
    double elapsed = 0;
    size_t next = 0;
    std::function<void()> done;
    bool isNewcomerPlaying = false; // he runs the frames himself
    bool failed = false;
};
