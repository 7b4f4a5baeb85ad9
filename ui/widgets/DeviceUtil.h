#pragma once

// How much screens shrink what they show in narrow windows. "Pad" is a window that is narrower than a phone's.
class DeviceUtil {
public:
    static bool isScaleForPad();
    static float getMainButtonScaleForPad();
    static float getJewelStoreScaleForPad();
    static float getDailyBonusScaleForPad();
    static float getAlertScaleForPad();
    static float getRoomSelectAlertScaleForPad();
    static float getLivesStoreScaleForPad();
    static float getPiggyBankHelpScaleForPad();
    static float getPersonalAdsScale();
    static float getScenarioScale();
    static float getBuildRoomLayerScale();
    static float getGameLayerScale();
    static float getGameLayerUIScale();
    static float getScrewGameLayerScale();
};
