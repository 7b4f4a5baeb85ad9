#pragma once

#include <string>

#include "services/ads/AdTypes.h"
#include "ui/dialogs/AlertBase.h"

// Explains why ads are personal and leads to the platform's own forms. It closes by itself once the player has
// consented there.
class PersonalizedAdsAlert : public AlertBase {
public:
    enum PersonalizedAdsType : int {
        kAbout = 1,
        kConsentOptions = 2,                        // for a player who has refused
        kTrackingPrompt = 3,                        // before the platform asks for its tracking permission
    };

    static PersonalizedAdsAlert* create(PersonalizedAdsType type) { return createAlert<PersonalizedAdsAlert>(type); }
    explicit PersonalizedAdsAlert(PersonalizedAdsType type);
    ~PersonalizedAdsAlert() override { PersonalizedAdsAlert::unloadResources(); }

    ATTDisplayScene getATTDisplayScene() const { return displayScene; }
    void setATTDisplayScene(ATTDisplayScene scene) { displayScene = scene; }

    void closeAction(engine::Ref* sender) override;     // also closes the dialog that opened this one
    void unloadResources() override;
    float alertShadowOpacity() override { return 0.85f; }
    float alertContainerScale() override;
    int alertTag() override { return -1; }          // main screens don't count it as an open dialog

protected:
    void build() override;
    float playEntrance(Animation from) override;
    float playExit(Animation to) override;
    void announceDismiss() override;

private:
    void addHeading();
    void buildTrackingPrompt();
    void buildConsent();
    AutoLocalizeLabel* addParagraph(const std::string& key, const TextSizes& sizes, const TextStyle& style,
                                    const engine::Vec2& beginning, float width);
    void addPromise(const std::string& key, const TextSizes& sizes, const engine::Vec2& beginning);
    void addBackButton();
    void addGirl();
    engine::Vec2 getGirlPosition() const;           // where she stands after the entrance
    engine::Vec2 getGirlSlideOffset() const;        // how far she slides in from the left

    void personalizedAdsAction();
    void updateConsentsAction();
    void adConsentDidUpdate();
    void adConsentATTDidObtain() { dismiss(); }

    PersonalizedAdsType type;
    engine::Sprite* girl = nullptr;                 // a child of the dialog itself
    ScaleMenuItem* backButton = nullptr;            // null for `kAbout`
    bool isRequestPending = false;                  // for 2 seconds after the platform's own dialog was opened
    ATTDisplayScene displayScene = kATTDisplaySceneNone;
};
