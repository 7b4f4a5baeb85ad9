#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "engine/base/Color.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Transform2D.h"
#include "engine/base/Vector.h"
#include "engine/render/Blend.h"

namespace engine {

class Action;
class ActionList;
class Program;
class ProgramState;
class Renderer;

// Everything that has a place on the screen. Nodes form a tree under the running scene: a child is placed, drawn and
// stopped with its parent, and each node can have actions and scheduled functions of its own.
class Node : public Ref {
public:
    // Bits of the `flags` of `visit` and `draw`: what has changed in this node or its ancestors since the last visit.
    static constexpr uint32_t kTransformChanged = 1, kContentSizeChanged = 2;
    static constexpr uint32_t kAllChanged = kTransformChanged | kContentSizeChanged;

    static Node* create();

    // False makes `create` return null. A second call, on a node in use, keeps its parent and its children.
    virtual bool init();

    Node();
    ~Node() override;
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // The position is in the parent's points. `setX`, `setY` and all actions that move the node call `setPosition`, so
    // an override notices every move.
    virtual void setPosition(const Vec2& position);
    const Vec2& getPosition() const { return position; }
    void setX(float x);
    void setY(float y);
    virtual void setRotation(float degrees);        // clockwise
    float getRotation() const { return rotation; }
    void setScale(float factor);                    // x and y
    void setScaleX(float factor);
    void setScaleY(float factor);
    float getScale() const { return scale.x; }      // the x factor if x and y differ
    float getScaleX() const { return scale.x; }
    float getScaleY() const { return scale.y; }

    // The point of the node that lies at its position, as a fraction of its size: (0, 0) is the bottom left corner.
    // The node is scaled and rotated around this point.
    void setAnchor(const Vec2& fraction);
    const Vec2& getAnchor() const { return anchor; }
    Vec2 getAnchorInPoints() const;
    void setPositionedByAnchor(bool on);            // false: the bottom left corner lies at the position

    // The size before scaling. Setting it doesn't move the children.
    virtual void setContentSize(const Size& size);
    virtual Size getContentSize() const;

    // An invisible node isn't drawn, nor are its children. Its actions, schedules and touches go on.
    void setVisible(bool on);
    bool isVisible() const { return visible; }      // the node's own flag; its ancestors may be invisible
    bool isVisibleInTree() const;                   // true when its ancestors are visible, too

    // The node's own opacity and colour. The displayed values are these, multiplied by the parent's displayed ones if
    // the parent cascades.
    void setOpacity(uint8_t newOpacity);
    uint8_t getOpacity() const { return opacity; }
    uint8_t getDisplayedOpacity() const { return displayed.a; }
    void setColor(const Color3& newColor);
    const Color3& getColor() const { return color; }
    Color3 getDisplayedColor() const { return {displayed.r, displayed.g, displayed.b}; }
    void setCascadesOpacity(bool on);
    void setCascadesColor(bool on);

    void setBlend(Blend newBlend) { blend = newBlend; }
    Blend getBlend() const { return blend; }
    void setProgramState(ProgramState* state);      // null, the default: the class chooses the program
    ProgramState* getProgramState() const;
    void setProgram(Program* program);              // sets the program's shared state; null restores the default
    Program* getProgram() const;

    // Children with z < 0 are drawn behind the node's own picture. Those with the same z are drawn in the order in
    // which they were added. Null, a node that has a parent, the node itself and its ancestors are not added.
    // A class that keeps its children in another node, as scrolling lists do, overrides the four virtual functions.
    // Drawing, touches and `onExit` still go through this node's own list of children.
    void addChild(Node* child);                     // with the child's own z and tag
    void addChild(Node* child, int z);
    void addChild(Node* child, int z, const std::string& name);
    virtual void addChild(Node* child, int z, int tag);     // the three above call this one
    virtual void removeChild(Node* child, bool cleanup = true);
    virtual void removeAllChildrenWithCleanup(bool cleanup);
    void removeAllChildren();                       // with cleanup
    virtual const Vector<Node*>& getChildren() const;
    int getChildrenCount() const;
    Node* getChildByTag(int tag) const;             // the first with this tag; null when there is none
    Node* getChildByName(const std::string& name) const;

    // Cleanup ends all actions and schedules of the subtree for good. Without it they go on when the node is added
    // again.
    virtual void removeFromParent();                // with cleanup; does nothing without a parent
    void detachFromParent();                        // without cleanup
    Node* getParent() const { return parent; }

    void setZOrder(int newZ);                       // takes effect with the next touch or visit
    int getZOrder() const { return z; }
    void setTag(int newTag) { tag = newTag; }
    int getTag() const { return tag; }
    void setName(const std::string& newName) { name = newName; }
    const std::string& getName() const { return name; }

    // Converts between the node's points and world points, which are those of the scene. The result is right at any
    // moment, also for a node outside a scene.
    Vec2 toWorld(const Vec2& local) const;
    Vec2 toLocal(const Vec2& world) const;
    bool containsWorldPoint(const Vec2& world) const;       // in the content rectangle
    Rect getBounds() const;                         // in the parent's space, with scale and rotation

    // Returns the action. The action reads its start values now, so set the node up first. Its first step comes the
    // next time that actions step while the node is running.
    Action* run(Action* action);
    Action* findAction(int tag) const;              // the first with this tag; null when there is none
    void stopAction(int tag);                       // stops the first one with this tag, if any
    void stopActions();

    // Whether `update` is called in every frame; off by default.
    void setUpdateEnabled(bool on);

    // Calls the function every `interval` seconds, 0 for every frame, with the seconds since its last call. `times` is
    // how often, 0 for ever. A second call with the same key replaces the first.
    void schedule(const std::string& key, float interval, std::function<void(float)> function, int times = 0);
    void unschedule(const std::string& key);        // ignores an unknown key
    bool isScheduled(const std::string& key) const;

    // Pauses and resumes this node's actions and schedules. Entering a scene resumes them, too.
    void pause();
    void resume();

    // True between `onEnter` and `onExit`. Overrides of the hooks below call the base first.
    bool isRunning() const { return running; }
    virtual void onEnter();
    virtual void onEnterTransitionDidFinish();      // once after each `onEnter`, when no transition runs
    virtual void onExit();
    void setEnteredCallback(std::function<void()> callback);    // called after `onEnterTransitionDidFinish`

    virtual void update(float dt);
    virtual void visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags);
    virtual void draw(Renderer* renderer, const Mat4& transform, uint32_t flags);

    // From here on mostly for the engine's own use.

    // Calls `onEnterTransitionDidFinish` and the callback, unless that was done since the node entered.
    void finishEntering();

    // Ends all actions and schedules of the subtree.
    void cleanup();

    // Keeps the node alive until the frame ends, since it may leave the tree inside one of its own callbacks.
    void liveUntilFrameEnd();

    // Whether the node's actions and schedules run in the current `Round`.
    bool isActive() const;

    // The displayed colour, with the displayed opacity as its alpha.
    const Color4& getDisplayed() const { return displayed; }

    // The node's own children in drawing order, whatever an override of `getChildren` gives.
    const Vector<Node*>& getSortedChildren() {
        if (!childrenSorted) sortChildren();
        return children;
    }

    // From the node's own points to the parent's.
    Mat4 getLocalTransform() const;

protected:
    virtual void applyParentOpacity(uint8_t parentOpacity);     // 255 when the parent does not cascade
    virtual void applyParentColor(const Color3& parentColor);

private:
    friend class ActionList;

    void enter();
    void removeOwnChild(Node* child, bool withCleanup);
    const Transform2D& getTransform() const;
    std::optional<Vec2> findLocal(const Vec2& world) const;
    void sortChildren();
    void visitFromParent(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags);
    void updateOpacity();
    void updateColor();

    Vec2 position, scale{1, 1}, anchor;
    float rotation = 0;
    Size contentSize;
    int z = 0;
    int tag = -1;
    uint8_t opacity = 255;
    Color3 color;
    Color4 displayed;
    Blend blend = Blend::Normal;
    bool visible = true;
    bool positionedByAnchor = true;
    bool cascadesOpacity = false, cascadesColor = false;
    bool running = false, entered = false, paused = false;
    bool usesScheduler = false;
    bool childrenSorted = true;

    // `localTransform` turns the node's own points into its parent's. It was computed for the content size
    // `transformSize`.
    mutable bool transformDirty = true;
    mutable uint32_t ownFlags = 0;                  // what has changed since the last visit
    mutable Transform2D localTransform;
    mutable Size transformSize;

    Transform2D worldTransform;                     // from the node's points to the world's, at the last visit
    uint32_t missedFlags = kAllChanged;             // flags of the changes that it missed while it wasn't drawn

    Node* parent = nullptr;
    Vector<Node*> children;
    int64_t insertionOrder = 0;                     // serial number of its `addChild`; orders children of equal z
    int64_t activeSince = 0;                        // the `Round` in which it entered or resumed
    RefPtr<ActionList> actions;                     // null while the node has none
    RefPtr<ProgramState> programState;
    std::string name;
    std::function<void()> enteredCallback;
};

}  // namespace engine
