#pragma once

#include <functional>
#include <string>

#include "services/config/GameTypes.h"
#include "ui/toolkit/LMScrollLayer.h"

namespace lumaro2d {
class LMScrollMenu;
}
class ScaleMenuItem;

// The heads or the frames that a player can choose, four in a row. A locked one is grey, and a tap says how to unlock
// it. A new one has a red dot until it is chosen.
class ProfileChoices : public lumaro2d::LMScrollLayer {
public:
    enum class Kind { Head, Frame };

    // `onChoice` is called after every choice, when the profile has the new head or frame.
    static ProfileChoices* create(Kind kind, const std::function<void()>& onChoice);

    using lumaro2d::LMScrollLayer::init;
    bool init(Kind kind, const std::function<void()>& onChoice);

    void refresh();                                 // dots and check mark

    static std::string getHeadPicture(int id);
    static std::string getFramePicture(int id);

private:
    void addChoice(int id);
    void showUnlockHint(int id) const;
    void choose(int id);
    bool isFree(int id) const { return kind == Kind::Frame && id < kFirstWonHeadFrame; }
    bool isUnlocked(int id) const;
    bool isNew(int id) const;
    int getCurrent() const;

    Kind kind = Kind::Head;
    std::function<void()> onChoice;

    // Children.
    lumaro2d::LMScrollMenu* choices = nullptr;
    engine::Node* checkMark = nullptr;              // marks the current choice; null without one
};
