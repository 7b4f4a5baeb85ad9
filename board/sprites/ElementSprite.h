#pragma once

#include <string>

#include "board/effects/GameAnimation.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "level/model/elements/Direction.h"

namespace engine {
class SkeletonAnimation;
class Sprite;
}
class ElementData;

// A piece on the screen: the picture for its `ElementData`, with locks and wrappers. Its position is the middle of its
// cell; row and column are kept in the data. `MoveableSprite` and `ClearableSprite` derive from it virtually, since
// most pieces are both.
class ElementSprite : public engine::Node {
public:
    ElementSprite();
    ~ElementSprite() override;
    using engine::Node::init;
    virtual bool init(ElementData* data);                       // false without data

    virtual ElementData* getElementData() const { return m_elementData; }
    virtual void setRow(int row);
    virtual void setCol(int col);
    virtual int getRow() const;
    virtual int getCol() const;
    virtual void unlock() { setIsLock(false); }
    virtual void refreshSprite();                               // updates the pictures from the data

    // Creates a second sprite of this piece. It comes out of a portal or belt while the first one still goes in.
    virtual ElementSprite* createAMirrorSprite() = 0;
    virtual void stopAllActionCauseSkip();

    // True while the piece is covered, swaps, falls, is cleared or is on a belt. Then touches and `clear` do nothing.
    virtual bool getIsLock() const { return isLocked; }
    virtual void setIsLock(bool on) { isLocked = on; }
    virtual bool getIsConveyingEndTempMark() const { return conveyingEndMark; }     // has arrived in this belt step
    virtual void setIsConveyingEndTempMark(bool on) { conveyingEndMark = on; }

    // Moves the piece from the end of a belt to a distant cell, within one step of the belt.
    void transferTo(const engine::Vec2& destination, Direction enterDirection, Direction exitDirection);
    void endTransfer();

    bool isAtRest() const;                                      // neither locked nor being cleared
    engine::Vec2 getWorldCenter() const;
    engine::Node* getContentNode() const { return m_contentNode; }
    engine::Node* getPictureNode() const { return m_pictureNode; }
    void forgetMirror();                                        // removes the second sprite, if there is one

protected:
    engine::SkeletonAnimation* getPictureSkeleton() const;      // null when the picture is a plain one
    engine::Sprite* getPictureSprite() const;                   // null when the picture is a skeleton

    // Shows a skeleton animation as the picture, with `clip` in a loop. When its files are missing, the piece shows its
    // plain picture and this returns null.
    engine::SkeletonAnimation* showFigure(GameAnimation animation, const std::string& clip);

    // Adds a skeleton animation in the middle of the content; null when its files are missing.
    engine::SkeletonAnimation* addFigure(GameAnimation animation, int z) const;
    static void blendInto(engine::SkeletonAnimation* figure, const std::string& clip);  // smooths the change to `clip`
    void setPicture(const std::string& frame);                  // the old picture stays when there is no such frame
    void refreshLock();

    engine::RefPtr<ElementData> m_elementData;

    // Children. The content holds all pictures of the piece.
    engine::Node* m_contentNode = nullptr;
    engine::Node* m_pictureNode = nullptr;

    // Null until first needed.
    engine::SkeletonAnimation* m_lockAnimation = nullptr;
    engine::Sprite* m_shadowSprite = nullptr;                   // shows while the piece bounces
    engine::SkeletonAnimation* m_wrapperAnimation = nullptr;

    engine::RefPtr<ElementSprite> m_mirrorSprite;               // second sprite in a portal or on a belt, or null

private:
    void refreshShadow();
    void refreshWrapper();

    engine::Vec2 m_transferDestination;
    bool m_isTransferring = false;
    bool isLocked = false;
    bool conveyingEndMark = false;
};

// The body of `create` for each kind of piece. Null without data.
template <class Sprite, class Data>
Sprite* createElement(Data* data) {
    auto* created = new Sprite();
    return engine::finishCreate(created, created->init(data));
}
