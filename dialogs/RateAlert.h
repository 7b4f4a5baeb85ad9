#pragma once

#include <string>

#include "ui/dialogs/AlertBase.h"

// Asks whether the game is fun. A second dialog then leads to the store's rating page, or to an e-mail to the support.
// The first dialog hands its dismiss callbacks to the second one, which calls them when it closes.
class RateAlert : public AlertBase {
public:
    enum RateAlertType : int {
        kAskOpinion = 1,
        kAskRating = 2,
        kAskFeedback = 3,
    };

    // `source` names what opened the dialog, such as "Auto_Pop". The second dialog gets the same name.
    static RateAlert* create(RateAlertType type, const std::string& source) {
        return createAlert<RateAlert>(type, source);
    }
    RateAlert(RateAlertType type, const std::string& source);

    void closeAction(engine::Ref* sender) override;     // also closes the dialog that opened this one

protected:
    void build() override;

private:
    void buildOpinion();
    void buildRating();
    void buildFeedback();
    void addAnswer(const std::string& color, engine::Node* caption, float x, void (RateAlert::*action)());

    void likeAction() { askFurther(kAskRating); }
    void dislikeAction() { askFurther(kAskFeedback); }
    void laterAction() { closeAction(nullptr); }
    void rateAction();
    void contactAction();
    void askFurther(RateAlertType next);

    RateAlertType type;
    std::string source;
};
