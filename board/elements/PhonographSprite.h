#pragma once

#include "board/sprites/ClearableSprite.h"

class PhonographData;

// A phonograph. It gives a disc with every hit, and stays.
class PhonographSprite : public ClearableSprite {
public:
    static PhonographSprite* create(PhonographData* data);
    PhonographSprite* createAMirrorSprite() override;
    PhonographData* getPhonographData() const;

    void refreshSprite() override;
    void clear() override;
    void additionalClear(float delay) override;
    void willClear() override;

private:
    void giveDisc();
};
