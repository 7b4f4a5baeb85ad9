#pragma once

#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"
#include "engine/scene/Node.h"
#include "engine/sprites/Sprite.h"

namespace engine {

// A picture that nodes are drawn to, shown by a sprite of its own that covers this node.
class RenderTexture : public Node {
public:
    static RenderTexture* create(const Size& size);

    // Clears the picture and draws the node at once, placed as if the picture were its parent.
    void drawNode(Node* node);
    Sprite* getSprite() const;

private:
    bool initWithSize(const Size& size);

    RefPtr<Texture> texture;
    RefPtr<Sprite> sprite;
};

}  // namespace engine
