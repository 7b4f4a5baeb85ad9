package Analysis.ThinkingAnalytics;

import Host.Calls;

class TAManager {
    static void appLaunch(boolean firstLaunch, int language, int unlockLevel, int jewels) {
        Calls.text(firstLaunch, language, unlockLevel, jewels);
    }

    static void levelEnd(int levelType, int levelId, int playOns, int freePlayOn, int offers, int freeOffers,
                         int usedJewels, int status, int shuffles, int jewels, int unlockLevel) {
        Calls.text(levelType, levelId, playOns, freePlayOn, offers, freeOffers, usedJewels, status, shuffles, jewels,
                   unlockLevel);
    }

    static void tcLevelEnd(int joinNumber, int round, int levelId, int playOns, int freePlayOn, int offers,
                           int freeOffers, int usedJewels, int status, int shuffles, int jewels, int unlockLevel) {
        Calls.text(joinNumber, round, levelId, playOns, freePlayOn, offers, freeOffers, usedJewels, status, shuffles,
                   jewels, unlockLevel);
    }

    static void pay(int product, boolean first, float price, int unlockLevel, int levelType, int levelId, int scene,
                    int jewelsBefore, int rewardJewels) {
        Calls.text(product, first, price, unlockLevel, levelType, levelId, scene, jewelsBefore, rewardJewels);
    }

    static void videoAdCompleted(int scene, int today, int levelType) { Calls.text(scene, today, levelType); }

    static void diamondChanged(boolean consumed, int consumeScene, int bonusScene, int jewels) {
        Calls.text(consumed, consumeScene, bonusScene, jewels);
    }

    static void roomCompleted(int buildingType, int building, int room) { Calls.text(buildingType, building, room); }
    static void raceBegin(int type, int status, int round) { Calls.text(type, status, round); }
    static void raceEnd(int type, int status, int round, int ranking) { Calls.text(type, status, round, ranking); }
    static void abTestStart(int tag) { Calls.text(tag); }
    static void setUserPropertyInt(String key, int value) { Calls.text(key, value); }
}
