#pragma once

#include <array>
#include <string>

#include "engine/render/Vertex.h"
#include "engine/scene/Node.h"

namespace engine {

class SpriteFrame;
class Texture;

// A node that shows a picture, from a file of its own or from a sheet, and takes the picture's size.
class Sprite : public Node {
public:
    static Sprite* create();                                            // no picture, size (0, 0); never null
    static Sprite* create(const std::string& file);                     // null when there is no such file
    static Sprite* createWithSpriteFrameName(const std::string& name);  // null when there is no such frame
    static Sprite* create(SpriteFrame* frame);
    static Sprite* create(Texture* texture);

    Sprite();
    ~Sprite() override;
    bool init() override;
    bool initWithFile(const std::string& file);
    bool initWithSpriteFrame(SpriteFrame* frame);

    void setTexture(const std::string& file);                           // a missing file keeps the old picture
    Texture* getTexture() const;                                        // null without a picture
    void setSpriteFrame(const std::string& name);                       // a missing frame keeps the old picture
    void setSpriteFrame(SpriteFrame* frame);
    SpriteFrame* getSpriteFrame() const;                                // null without a picture

    // Mirrors the picture about its middle, but not the children.
    void setFlippedX(bool on);
    void setFlippedY(bool on);

    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    void updateQuad();
    void updatePositions(const Mat4& transform);

    RefPtr<SpriteFrame> frame;
    bool flippedX = false, flippedY = false;
    bool quadDirty = true;
    std::array<Vec2, 2> corners;            // two corners of the picture, in the sprite's own points

    // The picture's corners in world points, computed again when the sprite has moved, and the box around them from
    // `low` to `high`.
    std::array<Vertex, 4> vertices;
    Vec2 low, high;
};

}  // namespace engine
