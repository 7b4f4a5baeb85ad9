#pragma once

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "level/model/config/LevelTypes.h"

namespace lumaro2d {
class LMDictionary;
}
class ElementCfg;
class GamePageCfg;
class TargetCfg;

// One match-3 level as the game's level files define it: moves, goals and pages. It doesn't change during play.
class LevelCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyLevelLimit = "a";
    static constexpr const char* kCfgKeyLevelType = "b";
    static constexpr const char* kCfgKeyLevelStartPage = "d";
    static constexpr const char* kCfgKeyLevelDifficulty = "e";
    static constexpr const char* kCfgKeyLevelTarget = "k";
    static constexpr const char* kCfgKeyLevelGamePages = "l";

    static LevelCfg* create(int level, lumaro2d::LMDictionary* dictionary);
    LevelCfg();
    LevelCfg(int level, lumaro2d::LMDictionary* dictionary);
    ~LevelCfg() override;
    void initWithDic(int level, lumaro2d::LMDictionary* dictionary);
    void initWithDefault();                                     // level 1 with one full page
    lumaro2d::LMDictionary* createCfgDic() const;

    GamePageCfg* getGamePageCfg(int page) const { return pages.at(page); }      // null for none
    const engine::Map<int, GamePageCfg*>& getAllGamePageCfgs() const { return pages; }
    TargetCfg* getTargetCfg();                                  // never null

    void addPage(GamePageCfg* page);                            // replaces a page with the same number
    void deletePage(int page);
    bool isEmpty() const;                                       // has no page, or just a plain one with random candies

    virtual int getLevelID() const { return levelID; }
    virtual void setLevelID(int value) { levelID = value; }
    virtual int getMoves() const { return moves; }
    virtual void setMoves(int value) { moves = value; }
    virtual int getStartPage() const { return startPage; }
    virtual void setStartPage(int value) { startPage = value; }
    virtual LevelType getLevelType() const { return type; }
    virtual void setLevelType(LevelType value) { type = value; }
    virtual LevelDifficulty getLevelDifficulty() const { return difficulty; }
    virtual void setLevelDifficulty(LevelDifficulty value) { difficulty = value; }
    virtual bool getIsEdited() const { return isEdited; }
    virtual void setIsEdited(bool value) { isEdited = value; }

    // What the pages contain. It decides which animations and pictures are loaded before the level starts.
    virtual bool getContainsLuggage() const { return contains.luggage; }
    virtual bool getContainsPortal() const { return contains.portal; }
    virtual bool getContainsLock() const { return contains.lock; }
    virtual bool getContainsWater() const { return contains.water; }
    virtual bool getContainsFlower() const { return contains.flower; }
    virtual bool getContainsPerfume() const { return contains.perfume; }
    virtual bool getContainsRingBox() const { return contains.ringBox; }
    virtual bool getContainsTyre() const { return contains.tyre; }
    virtual bool getContainsChampagne() const { return contains.champagne; }    // champagne boxes
    virtual bool getContainsWindTile() const { return contains.windTile; }
    virtual void setContainsWindTile(bool value) { contains.windTile = value; }
    virtual bool getContainsCar() const { return contains.car; }
    virtual bool getContainsTie() const { return contains.tie; }
    virtual bool getContainsFrozen() const { return contains.frozen; }          // barriers
    virtual bool getContainsButter() const { return contains.butter; }
    virtual bool getContainsPhonograph() const { return contains.phonograph; }
    virtual bool getContainsLipstickBox() const { return contains.lipstickBox; }

private:
    struct Contents {
        bool luggage = false, portal = false, lock = false, water = false, flower = false, perfume = false;
        bool ringBox = false, tyre = false, champagne = false, windTile = false, car = false, tie = false;
        bool frozen = false, butter = false, phonograph = false, lipstickBox = false;
    };

    void noteContents(const GamePageCfg* page);
    void noteCandyLayerPiece(const ElementCfg* piece);

    int levelID = 1;
    int moves = 0;
    int startPage = 1;
    LevelType type = kLevelOrdinary;
    LevelDifficulty difficulty = kLevelNormal;
    bool isEdited = false;
    Contents contains;
    engine::RefPtr<TargetCfg> target;
    engine::Map<int, GamePageCfg*> pages;
};
