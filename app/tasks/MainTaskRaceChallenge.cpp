#include "app/tasks/MainTaskRaceChallenge.h"

#include "app/buttons/RaceChallengeButton.h"
#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainLayerBase.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

static RacePlayer* findYou() {
    const RaceChallenge* race = DataManager::currentUser()->getRaceChallenge();
    return race->isOpen() && race->getRaceRound() ? race->getRaceRound()->getRacePlayerYou() : nullptr;
}

bool MainTaskRaceChallenge::checkTaskEnable(MainLayerBase* layer) {
    const RacePlayer* you = findYou();
    return layer && you && !you->isSynedItem();
}

void MainTaskRaceChallenge::run() {
    if (checkTaskEnable(layer)) {
        RacePlayer* you = findYou();
        rewardDelay = 0.3f;
        if (you->getLevelsDisplayItem() < you->getLevels()) {
            layer->playRaceChallengeCollectAnim();
            normalDelay = 1.95f;
        } else {
            you->synItem();
            MainButtonLayer* buttons = layer->getMainButtonLayer();
            if (RaceChallengeButton* button = buttons ? buttons->getRaceChallengeButton() : nullptr) {
                button->playFallDownAnim();
            }
            normalDelay = 0.3f;
        }
    }
    complete();
}
