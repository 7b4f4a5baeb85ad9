#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"

namespace lumaro2d {
class LMString;
class LMVersion;
}

// Decides when the player is asked to update the app, and rewards an update. It remembers for which version the prompt
// was shown, the button pressed and the reward taken. All of this begins at level 50.
class UpdateData : public lumaro2d::LMCoding {
public:
    static constexpr int kUnlockLevel = 50;
    static constexpr int kRewardJewelNum = 100;

    UpdateData();
    ~UpdateData() override;

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    void didUpdateVersion(lumaro2d::LMVersion* old, lumaro2d::LMVersion* current);
    void save();

    bool isUnlocked();

    // The reward for a new major or minor version.
    bool checkDisplayRewardAlert();
    void didCollectUpdateRewared();

    // The prompt that opens by itself.
    bool checkDisplayAutoPopupUpdateAlert();
    void didDisplayUpdateAlert();

    // The button of the main screen and its dot.
    bool checkDisplayMainItem();
    bool checkDisplayMainItemReminder();
    void didPressMainItem();

    // Whether the current version is higher, and not only in its third or fourth number.
    static bool isNewFeatureVersion(const lumaro2d::LMVersion& old, const lumaro2d::LMVersion& current);

private:
    static bool isNewFeatureVersion(lumaro2d::LMString* old, const std::string& current);      // true without `old`
    void rememberLatest(engine::RefPtr<lumaro2d::LMString>& version);

    engine::RefPtr<lumaro2d::LMString> rewardedVersion;     // the last one that was rewarded, or null
    engine::RefPtr<lumaro2d::LMString> promptVersion;       // the last one that the prompt was shown for, or null
    engine::RefPtr<lumaro2d::LMString> buttonVersion;       // the last one that the button was pressed for, or null
    bool updated = false;                                   // the reward for a new major or minor version is still due
    bool promptShown = false;                               // the prompt was shown in this run
};
