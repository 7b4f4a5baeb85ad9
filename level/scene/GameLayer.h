#pragma once

#include <vector>

#include "app/mainscreen/BonusCollectAniDelegate.h"
#include "app/mainscreen/MainTypes.h"
#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "level/model/config/LevelTypes.h"
#include "services/analytics/TATypes.h"
#include "services/config/GameTypes.h"

namespace engine {
class ColorLayer;
class Menu;
class Sprite;
class TimedAction;
}
namespace lumaro2d {
class LMAlertBase;
class LMClipLayer;
class LMLabelSpriteFrame;
}
class AnimationLayer;
class CandyLayer;
class GameData;
class GamePageLayer;
class GoalLayer;
class GuideLayer;
class PauseLayer;
class PropMenuItem;
class ScaleMenuItem;
class ToolLayer;

// The scene in which a level is played: its boards and the panels around them, from the banner that names the goals to
// the dialog that ends the play. It passes touches on to the board, unless a booster, a tutorial or the end of the
// level needs them.
class GameLayer : public BonusCollectAniDelegate {
public:
    static GameLayer* create(GameData* data);                   // null without data
    GameLayer();
    ~GameLayer() override;
    using BonusCollectAniDelegate::init;
    virtual bool init(GameData* data);

    // Replaces the scene by the main screen that the level was played from.
    static void returnToMainScreen(LevelScene from, MainSource source);

    GameData* getGameData() const { return gameData; }
    GamePageLayer* getPlayingPage() const;                      // null when no page is played
    CandyLayer* getPlayingCandyLayer() const;                   // null when no page is played
    GoalLayer* getGoalLayer() const { return goalLayer; }
    bool moveToGamePage(int page, bool animated);               // false for an unknown page
    void exitGame(bool unloadsResources);                       // stops everything, and the rules forget this play

    // Collected pieces that are flying to the goal panel. Tutorials and the end of the level wait for them.
    void addFlyingTargetSprite(engine::Sprite* sprite);
    void removeFlyingTargetSprite(engine::Sprite* sprite);

    // Called by the rules during play.
    void refreshMovesLabel();
    void showNomatches(bool withNoMatches);                     // announces the shuffle; if `withNoMatches`, also why
    void hideItemUse();

    // A tutorial waits while the board moves.
    virtual bool getIsGuide() const { return guideLayer != nullptr; }
    virtual bool getIsGuideLock() const { return isGuideLock; }
    void hideGuideAndLock();                                    // called when a move begins
    void setWillNextGuide() { willNextGuide = true; }           // called when the board has settled
    void showGuideStepAgain();                                  // called when the move was undone

    // The end of the level.
    void beginWaitLevelCompete();
    bool checkShowPiggyBankCollectAlert();                      // true when it opens one; the win dialog comes after it
    void hideGameLayerBeforeWin();
    virtual void showWinAlert();
    virtual void showOutOfMoves();
    virtual void showFailAlert();                               // offers to play again
    void sendLevelEnd(TALevelEndStatus status);

    engine::Vec2 getDesPos(CollectAniType type) override;
    engine::Node* getDesNode(CollectAniType type) override;
    void onEnterTransitionDidFinish() override;
    void update(float dt) override;
    bool onKeyBackAction() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override { onTouchEnded(touch, event); }

private:
    // Z orders of the children. While a booster is chosen, the boards and its button are raised above the shade.
    enum : int {
        kBoardsZ = 5, kPanelsZ = 6, kShadeZ = 7, kEffectsZ = 8, kLiftedZ = 8, kBannersZ = 9, kGuideZ = 10, kTaughtPanelZ = 11
    };

    // Content
    virtual void loadResource();
    virtual void unloadResource();
    void registerLevel(GameData* data, GameLayer* scene, AnimationLayer* effects);
    void createGamePages();
    void createPanels();
    void createSettings();
    void createSkipHint();
    engine::Vec2 getGamePagesPos(GamePagePos place) const;
    engine::Vec2 getScrollPosition(int page) const;             // the position of `pagesNode` that shows the page
    void showOnlyPage(int page);                                // 0 shows all

    // The start
    void showTargetAlert();
    void beginTargetAlertDismissed();
    void previewCurrentGamePageCheckpoints();
    void gamePageLayerPreviewFinished();
    void updateForGamePagePreviewMove(float dt);
    virtual void prepareGameFinished();
    void doBoosterEffects();
    bool startGuide(GuideID id);                                // false without such a tutorial
    void connectGuide();
    void nextGuide();
    void endGuide();

    // Touches and boosters
    bool isInPlay() const;                                      // neither won nor lost, nor changing the page
    bool canMove() const;
    bool isBoosterStep() const;                                 // a tutorial waits until a booster is used
    void speedUpPreview();
    void useItem(engine::Touch* touch);
    void showItemUse(BoostID id);
    void showBuyItem(BoostID id);
    virtual void settingsAction();
    void pauseLayerChanged(bool shown);
    lumaro2d::LMAlertBase* getAlert() const;                    // the open dialog, or null
    void dismissAlert();
    void showReshuffle(float delay);

    // The end
    void foldPauseLayer();
    void waitLevelComplete();
    void showLevelComplete();
    void showSkipHint();
    void hideSkipHint();
    void skipLastBonus();
    void showPiggyBankCollectAlert();
    void outOfMovesAlertDismissed(lumaro2d::LMAlertBase* alert);
    void playOn(bool fromVideo);
    void playOnWithMoves(int moves);
    engine::TimedAction* getMovesLabelPlayOnAni();
    void playLightOnMoves(const char* clip);
    void showExitAlert();
    void exitWithNoMoved();
    void giveUp(TALevelEndStatus status);
    void showInterstitialIfDue(bool won);

    engine::RefPtr<GameData> gameData;
    bool unloadsAtEnd = false;

    // Children
    engine::Menu* settingsMenu = nullptr;
    ScaleMenuItem* settingsButton = nullptr;
    GoalLayer* goalLayer = nullptr;
    ToolLayer* toolLayer = nullptr;
    PauseLayer* pauseLayer = nullptr;
    AnimationLayer* animationLayer = nullptr;
    engine::ColorLayer* dimLayer = nullptr;                     // shown while a booster is chosen
    engine::Sprite* skipBackground = nullptr;
    engine::Node* skipHint = nullptr;

    // All boards lie side by side on `pagesNode`, which moves inside `clipLayer`.
    lumaro2d::LMClipLayer* clipLayer = nullptr;
    engine::Node* pagesNode = nullptr;
    engine::Map<int, GamePageLayer*> pageLayers;
    float gameScale = 1;
    float boardWidth = 0;                                       // unscaled

    // The preview before play begins: it scrolls from the last board back to the first.
    std::vector<int> previewPages;                              // pages still to be shown, the last element first
    bool previewRunning = false;
    float previewSpeed = 0;

    BoostID selectedBooster = kBoostNone;                       // the player still has to choose a cell for it
    GuideLayer* guideLayer = nullptr;                           // null without a tutorial
    bool isGuideLock = false;                                   // the tutorial waits, and the board takes no touch
    bool willNextGuide = false;
    engine::Vector<engine::Sprite*> flyingTargetSprites;

    bool canSkipLastBonus = false;
    bool movesCountingUp = false;                               // the label counts up after moves were bought
    int playOnShownMoves = 0;
};
