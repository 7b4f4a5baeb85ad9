#pragma once

#include "ui/dialogs/HelpLayerBase.h"

// How the piggy bank works.
class PiggyBankHelp : public HelpLayerBase {
public:
    static PiggyBankHelp* create();
    PiggyBankHelp() { showingTime = 1.5f; }

protected:
    void build() override;
    float getContainerScale() const override;

private:
    void addRule();
};
