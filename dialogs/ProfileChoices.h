#pragma once

#include <functional>
#include <string>

#include "services/config/GameTypes.h"
#include "ui/toolkit/LMScrollLayer.h"

namespace lumaro2d {
class LMScrollMenu;
}
class ScaleMenuItem;

// The heads or the frames that a player can choose, four in a row. One that has to be won first is grey and says where;
// one that is new has a dot until it was chosen.
class ProfileChoices : public lumaro2d::LMScrollLayer {
public:
    enum class Kind { Head, Frame };

    // The function is called when the profile has another head or frame.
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
