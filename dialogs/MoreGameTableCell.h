#pragma once

#include "ui/toolkit/LMTableLayerCell.h"

namespace engine {
class Sprite;
}
class PromoteItem;

// A card for another game: its picture, and a button that opens the game or, if it isn't installed, its store page.
class MoreGameTableCell : public lumaro2d::LMTableLayerCell {
public:
    static MoreGameTableCell* createWithIndex(int index);

    bool initWithIndex(int index);
    void reload(int index);                         // shows this game of the list; a negative index is ignored
    int getGameIndex() const { return gameIndex; }

private:
    void createGameBg();
    void playNowMenuItemAction();
    const PromoteItem* getGame() const;             // null outside the list

    int gameIndex = -1;
    engine::Sprite* gameBg = nullptr;               // a child, below the button; null without a game
};
