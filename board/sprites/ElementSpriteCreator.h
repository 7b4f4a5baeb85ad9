#pragma once

class ElementData;
class ElementSprite;

// Makes the sprite that belongs to a piece.
class ElementSpriteCreator {
public:
    static ElementSprite* createElementSprite(ElementData* data);       // null without data or for an unknown kind
};
