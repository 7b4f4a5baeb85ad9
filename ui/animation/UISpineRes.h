#pragma once

#include <string>

// The animated figures of screens and dialogs, numbered. A figure's files lie in a folder of its name.
enum class UISpineFileID : int {
    None = 0,
    DesignAni = 1, ProductItemLight, CoinHelpAni, LoadingHintAni, StoryBonus,
    NewRoomAni = 6, NewRoomUnlockAni, CoinReachLight, FreeBoosterAni, RoomCompleteAni,
    VideoRewardAni = 11, LastTargetJewel, LastBonusArrow, WinRewardLight, WinLightAni,
    RouletteButtonAni = 16, RouletteBotAni, RouletteProgressAni, RouletteSelectedAni, RouletteGirlAni,
    RouletteHelpAni = 21, ReddotAni, RewardStarsExplode, PlayOnAni, DailyBonusAni,
    RouletteBoxLightAni = 26, UpdateAlertAni, TreasureChallengeStartLightAni, OpenDoorAni, TreasureChallengeBoxAni,
    MagicHatLightAni = 31, MagicHatLevelUpAni, MagicHatLevelFinishAni, DungeonQuestHelpAni, MagicStickLightAni,
    MedalFlyAni = 36, MagicStickFlyAni, PigButtonAni, WinPigAni, PigPurchaseAni,
    PigHelpAni = 41, PigLightAni, AirshipButtonAni, MotorButtonAni, RaceRewardAni,
    RaceBoxAni = 46, AirshipAni, MotorAni, AirshipFallAni, MotorFallAni,
    AirshipHelpAni = 51, MotorHelpAni,
    ScrewAni = 1001, BatteryUnlimitedAni,
};

// None so far: clips are played by name.
enum class UISpineAnimationID : int {};

class UISpineRes {
public:
    // The path of a figure's files without their endings; empty for an unknown figure. `RoomCompleteAni` has separate
    // files for each language.
    static std::string getFilePrefix(UISpineFileID id);
    static std::string getAnimationName(UISpineAnimationID id);
};
