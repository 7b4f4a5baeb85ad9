#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}

// A character of the story. The names of its pictures and the key of its name contain the number.
enum RoleType : int {
    kRoleNone = 0,
    kRoleWide = 4,                                  // needs more room than the others
};

// One line of a story scene: who stands where, with which expression, and who speaks. Positions 1 to 3 go from the
// left edge to the middle (left, left 2, left 3), 6 to 4 from the right edge to the middle (right, right 2, right 3).
class ScenarioStepCfg : public engine::Ref {
public:
    static constexpr int kPositionCount = 6;

    static ScenarioStepCfg* create(lumaro2d::LMDictionary* dictionary);

    virtual int getStepID() const { return id; }
    virtual RoleType getRightRole() const { return at(6).role; }
    virtual int getRightRoleIndex() const { return at(6).index; }
    virtual int getRightRoleMoveType() const { return at(6).moveType; }
    virtual RoleType getRightRole2() const { return at(5).role; }
    virtual int getRightRoleIndex2() const { return at(5).index; }
    virtual int getRightRoleMoveType2() const { return at(5).moveType; }
    virtual RoleType getRightRole3() const { return at(4).role; }
    virtual int getRightRoleIndex3() const { return at(4).index; }
    virtual int getRightRoleMoveType3() const { return at(4).moveType; }
    virtual RoleType getLeftRole() const { return at(1).role; }
    virtual int getLeftRoleIndex() const { return at(1).index; }
    virtual int getLeftRoleMoveType() const { return at(1).moveType; }
    virtual RoleType getLeftRole2() const { return at(2).role; }
    virtual int getLeftRoleIndex2() const { return at(2).index; }
    virtual int getLeftRoleMoveType2() const { return at(2).moveType; }
    virtual RoleType getLeftRole3() const { return at(3).role; }
    virtual int getLeftRoleIndex3() const { return at(3).index; }
    virtual int getLeftRoleMoveType3() const { return at(3).moveType; }

    // The same by position, 1 to 6.
    RoleType getRoleAt(int position) const { return at(position).role; }
    int getRoleIndexAt(int position) const { return at(position).index; }

    const std::string& getTextKey() const { return textKey; }
    const std::vector<int>& getFocusRoles() const { return focusRoles; }        // the positions of those who speak
    bool isFocusRole(int position) const;
    bool isSameFocus(const ScenarioStepCfg* other) const;           // in any order; false for null
    bool isRolePlayIn(RoleType type) const;

private:
    struct Place {
        RoleType role = kRoleNone;
        int index = 1;                              // the number of the expression's picture
        int moveType = 0;
    };

    explicit ScenarioStepCfg(lumaro2d::LMDictionary* dictionary);
    const Place& at(int position) const { return places[position - 1]; }

    std::string textKey;
    std::vector<int> focusRoles;
    int id = 1;
    std::array<Place, kPositionCount> places;
};
