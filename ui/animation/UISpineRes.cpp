#include "ui/animation/UISpineRes.h"

#include <map>

#include "framework/localisation/LMLanguageManager.h"

using namespace lumaro2d;

static const std::map<UISpineFileID, const char*> kPrefixes = {
    {UISpineFileID::DesignAni, "AlertLayer/Build/DesignAni/DesignAni"},
    {UISpineFileID::ProductItemLight, "AlertLayer/Store/ProductItemLight/ProductItemLight"},
    {UISpineFileID::CoinHelpAni, "Build/CoinHelpAni/CoinHelpAni"},
    {UISpineFileID::LoadingHintAni, "Loading/LoadingHintAni/LoadingHintAni"},
    {UISpineFileID::StoryBonus, "Build/StoryBonus/StoryBonus"},
    {UISpineFileID::NewRoomAni, "AlertLayer/Build/NewRoomAni/NewRoomAni"},
    {UISpineFileID::NewRoomUnlockAni, "AlertLayer/Build/NewRoomUnlockAni/NewRoomUnlockAni"},
    {UISpineFileID::CoinReachLight, "Build/CoinReachLight/CoinReachLight"},
    {UISpineFileID::FreeBoosterAni, "AlertLayer/LevelBegin/FreeBoosterAni/FreeBoosterAni"},
    {UISpineFileID::VideoRewardAni, "AlertLayer/Store/VideoRewardAni/VideoRewardAni"},
    {UISpineFileID::LastTargetJewel, "GameLayer/GameAnimations/LastTargetJewel/LastTargetJewel"},
    {UISpineFileID::LastBonusArrow, "GameLayer/GameAnimations/LastBonusArrow/LastBonusArrow"},
    {UISpineFileID::WinRewardLight, "GameLayer/GameAnimations/WinRewardLight/WinRewardLight"},
    {UISpineFileID::WinLightAni, "GameLayer/GameAnimations/WinLightAni/WinLightAni"},
    {UISpineFileID::RouletteButtonAni, "AlertLayer/Roulette/RouletteButtonAni/RouletteButtonAni"},
    {UISpineFileID::RouletteBotAni, "AlertLayer/Roulette/RouletteBotAni/RouletteBotAni"},
    {UISpineFileID::RouletteProgressAni, "AlertLayer/Roulette/RouletteProgressAni/RouletteProgressAni"},
    {UISpineFileID::RouletteSelectedAni, "AlertLayer/Roulette/RouletteSelectedAni/RouletteSelectedAni"},
    {UISpineFileID::RouletteGirlAni, "AlertLayer/Roulette/RouletteGirlAni/RouletteGirlAni"},
    {UISpineFileID::RouletteHelpAni, "AlertLayer/Roulette/RouletteHelpAni/RouletteHelpAni"},
    {UISpineFileID::ReddotAni, "Build/ReddotAni/ReddotAni"},
    {UISpineFileID::RewardStarsExplode, "Build/RewardStarsExplode/RewardStarsExplode"},
    {UISpineFileID::PlayOnAni, "GameLayer/PlayOnAni/PlayOnAni"},
    {UISpineFileID::DailyBonusAni, "AlertLayer/DailyBonus/DailyBonusAni/DailyBonusAni"},
    {UISpineFileID::RouletteBoxLightAni, "AlertLayer/Roulette/RouletteBoxLightAni/RouletteBoxLightAni"},
    {UISpineFileID::UpdateAlertAni, "AlertLayer/Update/UpdateAlertAni/UpdateAlertAni"},
    {UISpineFileID::TreasureChallengeStartLightAni, "Build/TreasureChallengeStartLightAni/TreasureChallengeStartLightAni"},
    {UISpineFileID::OpenDoorAni, "TreasureChallenge/OpenDoorAni/OpenDoorAni"},
    {UISpineFileID::TreasureChallengeBoxAni, "TreasureChallenge/TreasureChallengeBoxAni/TreasureChallengeBoxAni"},
    {UISpineFileID::MagicHatLightAni, "TreasureChallenge/MagicHatLightAni/MagicHatLightAni"},
    {UISpineFileID::MagicHatLevelUpAni, "TreasureChallenge/MagicHatLevelUpAni/MagicHatLevelUpAni"},
    {UISpineFileID::MagicHatLevelFinishAni, "TreasureChallenge/MagicHatLevelFinishAni/MagicHatLevelFinishAni"},
    {UISpineFileID::DungeonQuestHelpAni, "TreasureChallenge/DungeonQuestHelpAni/DungeonQuestHelpAni"},
    {UISpineFileID::MagicStickLightAni, "TreasureChallenge/MagicStickLightAni/MagicStickLightAni"},
    {UISpineFileID::MedalFlyAni, "TreasureChallenge/MedalFlyAni/MedalFlyAni"},
    {UISpineFileID::MagicStickFlyAni, "TreasureChallenge/MagicStickFlyAni/MagicStickFlyAni"},
    {UISpineFileID::PigButtonAni, "Pig/PigButtonAni/PigButtonAni"},
    {UISpineFileID::WinPigAni, "Pig/WinPigAni/WinPigAni"},
    {UISpineFileID::PigPurchaseAni, "Pig/PigPurchaseAni/PigPurchaseAni"},
    {UISpineFileID::PigHelpAni, "Pig/PigHelpAni/PigHelpAni"},
    {UISpineFileID::PigLightAni, "Pig/PigLightAni/PigLightAni"},
    {UISpineFileID::AirshipButtonAni, "RaceChallenge/AirshipButtonAni/AirshipButtonAni"},
    {UISpineFileID::MotorButtonAni, "RaceChallenge/MotorButtonAni/MotorButtonAni"},
    {UISpineFileID::RaceRewardAni, "RaceChallenge/RaceRewardAni/RaceRewardAni"},
    {UISpineFileID::RaceBoxAni, "RaceChallenge/RaceBoxAni/RaceBoxAni"},
    {UISpineFileID::AirshipAni, "RaceChallenge/AirshipAni/AirshipAni"},
    {UISpineFileID::MotorAni, "RaceChallenge/MotorAni/MotorAni"},
    {UISpineFileID::AirshipFallAni, "RaceChallenge/AirshipFallAni/AirshipFallAni"},
    {UISpineFileID::MotorFallAni, "RaceChallenge/MotorFallAni/MotorFallAni"},
    {UISpineFileID::AirshipHelpAni, "RaceChallenge/AirshipHelpAni/AirshipHelpAni"},
    {UISpineFileID::MotorHelpAni, "RaceChallenge/MotorHelpAni/MotorHelpAni"},
    {UISpineFileID::ScrewAni, "Screw/Animations/ScrewAni/ScrewAni"},
    {UISpineFileID::BatteryUnlimitedAni, "Screw/Animations/BatteryUnlimitedAni/BatteryUnlimitedAni"},
};

std::string UISpineRes::getFilePrefix(UISpineFileID id) {
    if (id == UISpineFileID::RoomCompleteAni) {
        const std::string code = LMLanguageManager::getLanguageCode(LMLanguageManager::currentGameLanguage());
        return "Build/RoomCompleteAni-" + code + "/RoomCompleteAni/RoomCompleteAni";
    }
    const auto found = kPrefixes.find(id);
    return found == kPrefixes.end() ? "" : found->second;
}

std::string UISpineRes::getAnimationName(UISpineAnimationID) { return ""; }
