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
    void updateCorners(const Mat4& transform);
    void updateColors();

    RefPtr<SpriteFrame> frame;
    bool flippedX = false, flippedY = false;
    bool quadDirty = true;

    // The picture's two corners in the sprite's own points, and its four in the world, kept while nothing moves.
    Vec2 quadLow, quadHigh;
    Vec2 low, high;
    std::array<Vertex, 4> vertices;
    Mat4 shownTransform;
};

}  // namespace engine
