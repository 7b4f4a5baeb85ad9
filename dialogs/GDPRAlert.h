#pragma once

#include "ui/dialogs/AlertBase.h"

// Asks the player to accept the terms of service and the privacy policy. Only OK closes it.
class GDPRAlert : public AlertBase {
public:
    static GDPRAlert* create() { return createAlert<GDPRAlert>(); }
    GDPRAlert();

    bool onKeyBackAction() override { return true; }

protected:
    void build() override;

private:
    void confirmAction();
    void termsAction();
    void privacyAction();
};
