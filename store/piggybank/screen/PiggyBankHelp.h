#pragma once

#include "ui/dialogs/HelpLayerBase.h"

// How the piggy bank works.
class PiggyBankHelp : public HelpLayerBase {
public:
    static PiggyBankHelp* create();
    PiggyBankHelp();

protected:
    void build() override;
    void playExit() override;

private:
    void addBadge();
    void addRule();
};
