#pragma once

#include <functional>
#include <map>
#include <vector>

#include "board/candylayer/PlaceEffectTask.h"
#include "board/candylayer/WorkList.h"
#include "board/rules/Cell.h"
#include "board/sprites/ElementLayer.h"
#include "level/model/elements/ClearCause.h"
#include "level/model/elements/EffectType.h"
#include "level/model/elements/ElementMatchType.h"
#include "level/model/elements/ElementTypes.h"
#include "services/config/GameTypes.h"

namespace engine {
class ClippingNode;
}
class BowLineData;
class BowSprite;
class CandySprite;
class CarRoadLayer;
class CarSprite;
class ChampagneBoxSprite;
class ChampagneSprite;
class ClearableElementData;
class ClearableSprite;
class CrystalSprite;
class DollSprite;
class DuckSprite;
class EffectSprite;
class ElementMatchingQueue;
class FireworkSprite;
class GameData;
class GasCanSprite;
class GroupMatchingElements;
class GuideStepCfg;
class HintResult;
class JackBoxSprite;
class LinkedSprite;
class MoveableSprite;
class NestleSprite;
class PicnicData;
class PinataCandySprite;
class PinataSprite;
class RingBoxSprite;
class RocketSprite;
class TieSprite;
class TileData;

// How a candy turns into a special piece.
enum CandyToEffectAniType : int {
    kChangeAtOnce = 0,
    kChangeByBooster = 1,
    kChangeByLastBonus = 2,
    kChangeBySameColor = 3,
};

enum BoomLevel : int {
    kBoomBomb = 1,
    kBoomTwoBombs = 2,
};

// What a play-on, bought after running out of moves, puts on the board.
enum ItemType : int {
    kItemStripes = 1,
    kItemBomb = 2,
    kItemMissile = 3,
    kItemSameColor = 4,
};

// What a booster did to the board.
enum ItemResult : int {
    kItemDidNothing = 0,
    kItemApplied = 1,
    kItemWaits = 2,                 // needs a second cell
};

// The candies and obstacles in play, and all work on them that takes time: swaps, clears, falls, belts, cars and what
// obstacles do. When nothing moves any more, it tells `GameController` that the board has settled. Each group of rules
// has a source file of its own, such as `CandyLayerCar.cpp`.
class CandyLayer : public ElementLayer {
public:
    static CandyLayer* create(ElementsLayerData* data, const engine::Size& size);
    CandyLayer();
    ~CandyLayer() override;
    bool init(ElementsLayerData* data, const engine::Size& size) override;
    void reinitLayer() override;
    void update(float dt) override;

    // What the board is waiting for, as a text that helps to find out why it doesn't go on. Null when it rests.
    const char* getBusyReason() const;

    // Work that should be finished when the board rests, but isn't. The robot reports it. Null when there is none.
    const char* getUnfinishedWork() const;

    virtual bool getIsLock() const { return isLock; }                   // during a shuffle: touches are ignored
    virtual void setIsLock(bool value) { isLock = value; }
    // After a swap, the rest of the touch is ignored.
    virtual bool getLockedAfterOneExchangesLock() const { return lockedAfterOneExchangesLock; }
    virtual void setLockedAfterOneExchangesLock(bool value) { lockedAfterOneExchangesLock = value; }
    virtual bool getIsReparing() const { return isReparing; }           // cells are being refilled
    virtual void setIsReparing(bool value) { isReparing = value; }
    void setIsNeedCheck() { isNeedCheck = true; }                       // the board settles again as soon as it rests
    void beginToRepair() { setIsReparing(true); }
    void endRepair() { setIsReparing(false); }
    void addClearingLouvers() { ++clearingLouversCount; }
    void addClearingPicnic() { ++clearingPicnicCount; }
    static int getElementZOrder(const ElementSprite* sprite);
    bool conveyElements(TilesLayerData* tiles) override;
    void finishConvey(ElementSprite* sprite) override;
    void allConveyFinished();

    // Refills
    void addTileDataToEmptyVector(TileData* tile);
    void addEmptyTiles();
    void checkEmptyTiles();
    bool checkAndRepairOneTile(TileData* tile, bool force);             // true when it waits to be filled from the side
    MoveableSprite* createNewElement(int row, int col);
    void moveElementSpriteTo(MoveableSprite* sprite, int row, int col);
    void handleRepair(float dt);
    void forbiddenTileTemporary(int row, int col, float seconds);       // no refills for `seconds`
    void handleTempForbidden(float dt);
    bool elementStopRepairIgnoreAnything(ElementSprite* sprite, bool onlyWhenClose);       // whether a fall was paused
    void elementResumeRepair(MoveableSprite* sprite);
    void initClippingNodeForNewElement();
    void elementBeginPortal(MoveableSprite* sprite, MoveableSprite* mirror);
    void elementEndPortal(MoveableSprite* sprite, MoveableSprite* mirror);
    void newElementFinishEnter(MoveableSprite* sprite);

    // Hints and shuffles
    void checkHint();
    void showHint();
    void stopHint();
    void addHintEffect();
    void shuffle(bool recolour);
    void showShuffleEffect();
    void showGuideHint(const GuideStepCfg* step);
    void stopGuideHint();

    // Special pieces on random candies
    void addPlaceEffectTask(PlaceEffectTask* task);
    void placePlayOnItem(ItemType item, int count);
    void handlePlaceEffectTask();
    bool doPlaceEffectTask(PlaceEffectTask* task);                      // false while some still wait for candies

    // Cars
    bool moveCar(bool atStart);                                         // whether a car sets off
    void handleCarRoll();
    // These two return the cars that can go on now.
    engine::Vector<CarSprite*> moveCarOneTile(CarSprite* car);
    engine::Vector<CarSprite*> unblockCars(int row, int col, bool moveNow);
    void exchangeCarAndElement(CarSprite* car, ElementSprite* piece, int row, int col);
    bool checkCarAllReachEdge() const;
    bool checkCupCanBeRemoved(const CarSprite* garage, const CarSprite* car) const;
    void cupDidClear(CarSprite* garage);
    void refreshCarLine();

    // Touches and swaps
    void didTouchIn(const engine::Vec2& point, bool began, bool ended);
    void didSelectElement(int row, int col, bool began, bool ended);
    void didSelectElement(MoveableSprite* sprite, bool began, bool ended);
    void exchangeElements(MoveableSprite* sprite, int row, int col);    // into an empty cell
    void exchangeElements(MoveableSprite* moved, MoveableSprite* partner);
    void moveableSpriteExchangeDone(MoveableSprite* sprite);
    void didExchangeSingleElement(MoveableSprite* sprite);
    void didExchangeElements(const engine::Vector<MoveableSprite*>& pair);
    void exchangeElementsBack(MoveableSprite* sprite, int row, int col);
    void exchangeElementsBack(MoveableSprite* moved, MoveableSprite* partner);
    void didExchangeElementsBack(const engine::Vector<MoveableSprite*>& pair);
    void clickOnEffect(EffectSprite* effect);
    void clearSingleEffect(EffectSprite* effect);

    // Matches
    void clearElements(ElementMatchingQueue* queue, bool addComboStep);
    void checkMatchAndRepair();                                         // looks through the whole area
    void checkMatchWhileEndMoveAndChange(ElementSprite* sprite);        // called when a piece has come to rest
    EffectSprite* candyToEffectWithAni(CandySprite* candy, EffectType type, float delay, CandyToEffectAniType animation);
    void setSameEffectCanClear(ElementSprite* sprite);
    void advanceElementForEffect(ElementSprite* sprite);                // draws it above the whole page
    void elementBackFromParent(ElementSprite* sprite);
    bool checkSpecialExchange(MoveableSprite* moved, MoveableSprite* partner);      // whether the two set each other off

    // Boosters
    ItemResult didTouchInWithItem(const engine::Vec2& point, BoostID boost);
    bool doItemHammer(int row, int col);
    void doItemCrossHammer(int row, int col);
    ItemResult doItemGlove(int row, int col);
    void gloveExchangeDone(MoveableSprite* sprite);
    void cancelTheGlove();

    // Collectables
    void collectDoll(DollSprite* doll);                                 // only where dolls leave the board
    bool checkDollAllReachEdge() const;
    void checkDuckNeedCollect(int row, int col, float delay);           // collects a duck here if water is beside it
    void checkCollectDuck(int row, int col, float delay);               // new water here: collects ducks beside it
    bool collectChampagne(ChampagneSprite* bottle);                     // false when no box wants it
    void collectChampagneBox(ChampagneBoxSprite* box);
    void openNextChampagneBox();
    bool releaseCandyFromCrystal(CrystalSprite* crystal);               // false when it has to wait for candies
    engine::Vector<CandySprite*> getCrystalCandyTargetSprites(CrystalSprite* crystal) const;
    void elementFromCrystalReached(CandySprite* candy);
    bool pinataFlyCandy(PinataSprite* pinata);                          // false when it has to wait for cells
    std::vector<Cell> getPinataCandyTargetSprites(PinataSprite* pinata) const;
    void elementFromPinataReached(ElementSprite* candy);

    // The last bonus: after a win, moves that are left turn candies into special pieces, and all special pieces go off.
    // The first two functions return true when they have begun something on the board.
    bool doLastBonus(GameData* game);
    bool clearLastBonus();
    void addJewelWhenLastBonusSkipped();

    // Clears in lines and areas. `source` is the piece that causes them, or null.
    void checkCandyEffect(EffectSprite* effect);                        // sets off the special piece
    void clearRowElements(int row, int col, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater);
    void clearColElements(int row, int col, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater);
    void clearCrossElements(int row, int col, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater);
    void clear3RowColElements(int row, int col, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater);
    void clearNxNElements(int row, int col, BoomLevel level, float delay, ClearableElementData* source, bool clearOrigin,
                          bool spreadWater);
    static bool checkIfStopRowCol(const ElementSprite* sprite);
    bool checkIfStopWaterSpreading(int row, int col) const;
    bool checkIfStopFlowerClear(int row, int col) const;

    // Missiles
    void clearMissileAroundElements(int row, int col, ClearableElementData* source, int missiles);
    void rocketBeginFly(RocketSprite* rocket);
    void doMissileClear(RocketSprite* rocket);
    void doEffectWhenMissileReached(int row, int col, EffectType effect, bool watered);

    // One colour, and the whole board
    void clearSameElements(ClearableSprite* special);
    ElementMatchType getClearSameMatchType() const;
    void clearElementsFullScreen(int row, int col, ClearableElementData* source);
    void gasCanExplode(GasCanSprite* gasCan);

    // The steps of a clear
    void clearableSpriteBeginClear(ClearableSprite* sprite);
    void clearableSpriteWillClear(ClearableSprite* sprite);
    void clearableSpriteDidClear(ClearableSprite* sprite);
    void elementDidClear(ClearableSprite* sprite);
    void checkNearByClear(ClearableSprite* sprite);
    void candyToEffect(CandySprite* candy);

    // Obstacles
    void doJackBoxClear(JackBoxSprite* box);
    void clearLinkedBows(BowSprite* bow);
    void getAllTies(engine::Vector<TieSprite*>& ties, TieSprite* tie) const;
    void tieDidClear(TieSprite* tie);
    const engine::Vector<BowLineData*>& getAllBowLineDatas() const { return bowLineDatas; }
    bool clearLeftRingBox();                                            // also opens barriers; false when none is left
    void birdFly(NestleSprite* nest, float delay);
    void uncoveredTiles(int row, int col);
    void uncoveredNothing() { --clearingLouversCount; }
    void uncoverTilesWithPicnic(PicnicData* picnic);
    void uncloudedTiles(int row, int col);

protected:
    void initElementSprite() override;

private:
    using Pair = engine::Vector<MoveableSprite*>;           // two that are swapped, or one that slides to an empty cell
    using Visit = std::function<void(int row, int col)>;

    // How a line or area hits its cells.
    struct Hit {
        ClearCause cause;
        ClearableElementData* source;
        Cell origin;
        bool spreadsWater = false;
        bool pausesOnlyClose = false;                       // pauses a falling piece only when close to its cell
        bool firesSameColor = false;                        // also sets off same-colour pieces
    };

    enum class WaterPickup { None, OpenCells, Any };        // from which cells a beam picks up water

    void settle();
    bool findMove();
    void rememberColors();
    void handleClear();
    void bindCallbacks(ElementSprite* sprite);
    void addLines(LinkedSprite* piece, engine::Node*& container, int z);

    void eachCell(const Visit& visit) const;                // visits the area that is played, row by row
    bool inArea(const Cell& cell) const;
    ClearableSprite* getClearable(const Cell& cell) const;  // null for none
    engine::Vec2 getWorldPos(int row, int col) const;
    static TileData* getTile(int row, int col);
    void freeCell(int row, int col);                        // the cell will be refilled
    void callAfter(float delay, const std::function<void()>& function);

    bool isShufflable(int row, int col) const;
    void swapPictures(CandySprite* a, CandySprite* b);

    bool isCarBlocked(CarSprite* car, const Cell& next) const;
    bool isCarComing(const Cell& cell) const;
    bool isSwapAhead(const CarSprite* car) const;
    void enterCar(CarSprite* car);
    void clearForCar(ClearableSprite* piece, CarSprite* car, float delay);
    bool checkCar(CarSprite* car, engine::Vector<CarSprite*>& released);
    void releaseCars();
    void stopCar(CarSprite* car);
    void arriveAtEnd(CarSprite* car);

    void forgetSelection(engine::RefPtr<MoveableSprite>& sprite);
    void forgetReplaced(ElementSprite* piece);              // when another piece has taken its cell
    void dropSelection();
    void selectSprite(MoveableSprite* sprite);
    void swapCells(MoveableSprite* a, MoveableSprite* b);
    bool finishPair(MoveableSprite* sprite, std::vector<Pair>& pairs, const std::function<void(const Pair&)>& done);
    void slideBackToCell(MoveableSprite* sprite, bool front);
    void beginMove();                                       // hides the hints and the tutorial
    void startTurn();                                       // the move counts: cars set off, butter spreads
    bool clearMatch(ElementSprite* sprite, bool addComboStep);
    void checkMatchSoon(ElementSprite* sprite);
    void triggerEffect(EffectSprite* effect, float delay);
    EffectSprite* placeEffect(CandySprite* candy, EffectType type);
    engine::Vector<CandySprite*> getPlainCandies() const;   // at rest, and free to become special pieces

    void beginCombination(EffectSprite* a, EffectSprite* b);
    void combineStripesAndBombs(EffectSprite* a, EffectSprite* b);
    void combineMissile(EffectSprite* a, EffectSprite* b);
    void combineSameColors(EffectSprite* a, EffectSprite* b);
    void combineSameColorAndSpecial(EffectSprite* sameColor, EffectSprite* other);
    void combineSameColorAndCandy(EffectSprite* sameColor, MoveableSprite* other);
    void triggerSameColor(EffectSprite* sameColor, float delay, ClearCause cause = kClearSameColor);
    bool isTargetOfSameColor(ClearableSprite* piece, ElementMatchType color, bool falling = true);
    float flySameColorArrow(ClearableSprite* sameColor, ClearableSprite* target, int index);
    void lightUp(ClearableSprite* target, float delay);
    void markForSameColor(ClearableSprite* target, ClearableElementData* source, float delay);
    float clearColor(ClearableSprite* sameColor, ElementMatchType color, float atLeast, bool falling);
    void waveOverBoard(const engine::Vec2& from, float start, ClearableElementData* source);

    void beginRepairAfterItem();
    void flyGlove(MoveableSprite* sprite, const engine::Vec2& via, const engine::Vec2& to, float distance, bool isFirst);
    void showGloveLight(const engine::Vec2& place, bool turned, int z);

    void collectDuck(int row, int col, float delay);
    void throwCandy(PinataSprite* pinata, const Cell& cell);

    bool willSpreadWater(const Cell& origin, const ClearableElementData* source, bool clearOrigin, bool spreadWater) const;
    void hitCell(const Cell& cell, float delay, const Hit& hit);
    void hitPiece(ClearableSprite* piece, float delay, const Hit& hit);
    void hitOrigin(const Hit& hit, float delay, bool clearOrigin, float delayWhenBusy);
    void clearLine(bool row, const Cell& origin, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater);
    int sweep(Direction direction, int distance, float delay, Hit hit, float closedFor, WaterPickup pickup);
    void sweepBothWays(bool row, float delay, const Hit& hit, WaterPickup pickup);
    void playBeam(bool row, const Cell& origin, int before, int after, float delay);

    void pieceWasCleared(ClearableSprite* sprite);
    void pieceSurvivedHit(ClearableSprite* sprite);
    void removeTwoByTwo(ClearableSprite* sprite);
    void champagneDidClear(ChampagneSprite* bottle);
    void releaseInside(RingBoxSprite* box, ElementSprite* inside, bool waitsForCar);
    void uncoverCell(int row, int col, bool byLouvers);

    // Selection and swaps
    engine::RefPtr<MoveableSprite> selectedSprite;
    engine::RefPtr<MoveableSprite> previousSelectedSprite;  // the first of two tapped neighbours, during the second tap
    engine::RefPtr<ElementSprite> touchedPiece;             // where the last touch began: only this piece can be tapped
    Cell touchedCell;                                       // where the last touch began
    std::vector<Pair> exchangingPairs, exchangingBackPairs;
    engine::RefPtr<MoveableSprite> gloveSprite;             // the first of the two pieces that the glove swaps
    bool isLock = false, lockedAfterOneExchangesLock = false;

    // Refills
    std::map<int, engine::RefPtr<TileData>> emptyTiles, tempForbiddenTiles;
    std::map<int, engine::RefPtr<MoveableSprite>> repairingSprites;     // by the cell that they fall to
    WorkList<MoveableSprite> enteringSprites;               // pieces that enter the board or a portal
    engine::ClippingNode* newElementClipper = nullptr;
    bool isReparing = false, isNeedCheck = true;

    // Clears
    WorkList<ClearableSprite> clearingSprites;
    WorkList<RocketSprite> flyingRockets;
    WorkList<ElementSprite> matchCheckSprites;              // they match, but a piece of the match still moves
    int pendingEffectCount = 0;                             // delayed effects to come, such as the cells of a wave
    int clearingLouversCount = 0, clearingPicnicCount = 0, collectingChampagneBoxCount = 0;
    WorkList<ChampagneSprite> collectingChampagnes;
    WorkList<CrystalSprite> releasingCrystals;
    WorkList<PinataSprite> flyingPinatas;
    std::map<int, engine::RefPtr<PinataCandySprite>> pinataCandyTargets;        // candies that wait until their cell is free
    engine::Vector<PlaceEffectTask*> placeEffectTasks;

    // Hints
    engine::RefPtr<HintResult> hintResult;                  // null before the first search
    engine::Vector<MoveableSprite*> hintSprites, guideHintSprites;
    bool isShowingHint = false;
    float hintTime = 0, windTime = 0;

    // Cars
    WorkList<CarSprite> rollingCars;
    std::map<int, engine::Vector<CarSprite*>> blockedCars;  // by the cell that blocks them
    WorkList<ClearableSprite> carBlockingSprites;
    CarRoadLayer* carRoadLayer = nullptr;

    engine::Node* tieLineContainer = nullptr;
    engine::Node* bowLineContainer = nullptr;
    engine::Vector<BowLineData*> bowLineDatas;
};
