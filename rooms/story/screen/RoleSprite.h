#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace engine {
class Sprite;
}
enum RoleType : int;

// A character of the story with one of its expressions. A character who doesn't speak is darker and a little smaller.
class RoleSprite : public engine::Node {
public:
    static RoleSprite* create(RoleType type, int index, bool isLeft);       // `isLeft` mirrors it, to look to the right
    using engine::Node::init;
    virtual bool init(RoleType type, int index, bool isLeft);

    virtual float getOriginScale() const { return originScale; }
    virtual RoleType getRoleType() const { return type; }
    virtual int getCurrentFrameIndex() const { return index; }
    virtual bool getIsLeft() const { return isLeft; }
    std::string getTextureName() const { return getTextureName(type, index); }
    static std::string getTextureName(RoleType type, int index);

    void setRoleScale(float scale);
    void changeToIndex(int index);
    void focus(bool animated);                      // lights it; a new sprite is lit already
    void unfocus(bool animated);

private:
    void setLit(bool on, bool animated);

    RoleType type{};
    int index = 0;
    bool isLeft = false;
    bool focused = true;
    float originScale = 1;
    engine::Sprite* picture = nullptr;              // a child
};
