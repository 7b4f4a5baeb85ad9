#pragma once

#include <vector>

#include "services/analytics/TATypes.h"
#include "ui/dialogs/AlertBase.h"

// A letter about a new version. Before the update it leads to the app store. After the update it gives jewels, whether
// the player taps the button or just closes the dialog.
class EnvelopAlert : public AlertBase {
public:
    enum EnvelopType : int {
        kNewVersion = 1,
        kUpdateReward = 2,
    };

    static EnvelopAlert* create(EnvelopType type) { return createAlert<EnvelopAlert>(type); }
    explicit EnvelopAlert(EnvelopType type);

    void closeAction(engine::Ref* sender) override;
    int alertTag() override { return -1; }          // main screens don't count it as an open dialog

protected:
    void build() override;
    float playEntrance(Animation from) override;

private:
    void buildInvitation();
    void buildThanks();
    void addReward(const TextSizes& sizes, const engine::Vec2& words, const engine::Vec2& jewel,
                   const engine::Vec2& count);
    void addAction(const std::string& key, const engine::Vec2& position);
    void buttonAction();
    void claimReward(TADiamondBonus scene);

    EnvelopType type;
    bool isClaimed = false;

    // Children of `containerNode`. `letter` has all parts that appear once the envelope is open.
    UISpineAnimation* envelope = nullptr;
    engine::Sprite* jewelPicture = nullptr;
    std::vector<engine::Node*> letter;
};
