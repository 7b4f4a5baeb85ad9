#include "app/buttons/ScrewButton.h"

#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"

ScrewButton* ScrewButton::create(const Callback& callback) { return engine::createRef<ScrewButton>(callback); }

bool ScrewButton::init(const Callback& callback) {
    if (!init("BuildMainLayer/btn_screw.png", "HowToPlayScrew.Name", 37, callback)) return false;
    caption->setPosition(px(114, 35));
    caption->setPerfectWidth(px(170));
    setReddotPos(px(33, 200));
    return true;
}
