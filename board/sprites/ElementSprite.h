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

// A piece on the screen. It draws what its record says, with the locks and wrappers on it, and stands on the middle of
// its cell; the record keeps the cell. What can move and what can be cleared derive from it virtually, since most pieces
// are both.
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
    virtual void refreshSprite();                               // draws the pictures anew from the record

    // The same piece once more, where it comes out of a portal or belt while the first one still goes in.
    virtual ElementSprite* createAMirrorSprite() = 0;
    virtual void stopAllActionCauseSkip();

    // Busy: it swaps, falls, is being cleared or carried. Rules and fingers leave it alone.
    virtual bool getIsLock() const { return isLocked; }
    virtual void setIsLock(bool on) { isLocked = on; }
    virtual bool getIsConveyingEndTempMark() const { return conveyingEndMark; }     // its part of a belt's step is over
    virtual void setIsConveyingEndTempMark(bool on) { conveyingEndMark = on; }

    // Takes it from a belt's end to its beginning, or to another cell, in one step of the belt.
    void transferTo(const engine::Vec2& destination, Direction enterDirection, Direction exitDirection);
    void endTransfer();

    bool isAtRest() const;                                      // neither busy nor on its way out
    engine::Vec2 getWorldCenter() const;
    engine::Node* getContentNode() const { return m_contentNode; }
    engine::Node* getPictureNode() const { return m_pictureNode; }
    void forgetMirror();                                        // removes the picture at the other end of a portal or belt

protected:
    engine::SkeletonAnimation* getPictureSkeleton() const;      // null when the picture is a plain one
    engine::Sprite* getPictureSprite() const;                   // null when the picture is a skeleton

    // Shows a figure that idles in this clip as the picture. Without its files the piece shows its plain picture, and
    // this returns null.
    engine::SkeletonAnimation* showFigure(GameAnimation animation, const std::string& clip);

    // A figure in the middle of the content; null when its files are missing.
    engine::SkeletonAnimation* addFigure(GameAnimation animation, int z) const;
    static void blendInto(engine::SkeletonAnimation* figure, const std::string& clip);  // smooths the change to `clip`
    void setPicture(const std::string& frame);                  // the old picture stays when there is no such frame
    void refreshLock();

    engine::RefPtr<ElementData> m_elementData;

    // Children. The content holds all pictures of the piece.
    engine::Node* m_contentNode = nullptr;
    engine::Node* m_pictureNode = nullptr;
    engine::SkeletonAnimation* m_lockAnimation = nullptr;       // these three are null until first needed
    engine::Sprite* m_shadowSprite = nullptr;                   // shows while the piece bounces
    engine::SkeletonAnimation* m_wrapperAnimation = nullptr;

    engine::RefPtr<ElementSprite> m_mirrorSprite;               // null while none is shown

private:
    void refreshShadow();
    void refreshWrapper();

    engine::Vec2 m_transferDestination;
    bool m_isTransferring = false;
    bool isLocked = false;
    bool conveyingEndMark = false;
};

// For the `create` of a kind: null without data.
template <class Sprite, class Data>
Sprite* createElement(Data* data) {
    auto* created = new Sprite();
    return engine::finishCreate(created, created->init(data));
}
