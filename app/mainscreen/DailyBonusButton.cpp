#include "app/mainscreen/DailyBonusButton.h"

#include "events/dailybonus/DailyBonusData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static constexpr const char* kTick = "updateTimeLabel";

DailyBonusButton* DailyBonusButton::create(const Callback& callback) { return createRef<DailyBonusButton>(callback); }

bool DailyBonusButton::init(const Callback& callback) {
    const TextSizes sizes(37, {{Thai, 42}, {{SimpleChinese, TraditionalChinese, Korean, Spanish}, 40},
                               {{German, Italian}, 36}, {Turkish, 38}, {Portuguese, 34},
                               {Russian, 32}, {Vietnamese, 30}});
    return init("BuildMainLayer/btn_daily.png", "DailyBonus.Button", sizes, callback);
}

void DailyBonusButton::onEnter() {
    CaptionButton::onEnter();
    updateTimeLabel(0);
    schedule(kTick, 0.5f, [this](float dt) { updateTimeLabel(dt); });
}

void DailyBonusButton::onExit() {
    CaptionButton::onExit();
    unschedule(kTick);
}

void DailyBonusButton::updateTimeLabel(float) {
    DailyBonusData* bonus = DataManager::currentUser()->getDailyBonusData();
    showTimeLeft(bonus->getDailyBonusRemainSeconds());
    setReddotVisiable(bonus->checkDailyBonusAvailable(), "t");
}
