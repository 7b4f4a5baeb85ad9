#pragma once

#include <array>
#include <string>

#include "engine/render/Vertex.h"
#include "engine/scene/Node.h"

namespace engine {

class SpriteFrame;
class Texture;

// A node that shows a picture, from a file of its own or from a sheet.
class Sprite : public Node {
public:
    static Sprite* create();                                            // no picture, size (0, 0); never null
    static Sprite* create(const std::string& file);                     // null when missing, like the next
    static Sprite* createWithSpriteFrameName(const std::string& name);
    static Sprite* create(SpriteFrame* frame);
    static Sprite* create(Texture* texture);

    Sprite();
    ~Sprite() override;
    bool init() override;
    bool initWithFile(const std::string& file);
    bool initWithSpriteFrame(SpriteFrame* frame);

    void setTexture(const std::string& file);                           // the whole picture; missing: keeps the old one
    Texture* getTexture() const;                                        // null without a picture
    void setSpriteFrame(const std::string& name);                       // size follows; missing: keeps the old one
    void setSpriteFrame(SpriteFrame* frame);
    SpriteFrame* getSpriteFrame() const;                                // what it shows, as a frame

    // About its own middle; children stay.
    void setFlippedX(bool on);
    void setFlippedY(bool on);

    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    void updateQuad();
    void updatePositions(const Mat4& transform);

    RefPtr<SpriteFrame> frame;
    bool flippedX = false, flippedY = false;
    bool quadDirty = true;
    std::array<Vec2, 2> corners;            // of what the frame shows, in the sprite's own points

    // In the world, computed again when its place differs from this one. Two corners of the box around them.
    std::array<Vertex, 4> vertices;
    Vec2 low, high;
};

}  // namespace engine
