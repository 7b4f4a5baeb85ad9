#pragma once

#include <string>

#include "ui/dialogs/AlertBase.h"

// Asks whether the game is fun. A second dialog then leads to the store's rating page, or to a letter to the support.
// Callbacks for the end of the first one are called at the end of the second.
class RateAlert : public AlertBase {
public:
    enum RateAlertType : int {
        kAskOpinion = 1,
        kAskRating = 2,
        kAskFeedback = 3,
    };

    // `source` is the place that it was opened from; the second dialog gets the same one.
    static RateAlert* create(RateAlertType type, const std::string& source) {
        return createAlert<RateAlert>(type, source);
    }
    RateAlert(RateAlertType type, const std::string& source);

    void closeAction(engine::Ref* sender) override;     // ends the exchange; the first dialog doesn't come back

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
