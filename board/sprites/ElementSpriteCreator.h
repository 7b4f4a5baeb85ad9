#pragma once

class ElementData;
class ElementSprite;

// Chooses the sprite class for each kind of piece.
class ElementSpriteCreator {
public:
    static ElementSprite* createElementSprite(ElementData* data);       // null without data or for an unknown kind
};
