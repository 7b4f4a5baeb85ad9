#include "app/mainscreen/MainButtonMenu.h"

#include "app/mainscreen/MainButtonLayer.h"

using namespace engine;

MainButtonMenu* MainButtonMenu::create() { return createRef<MainButtonMenu>(); }

bool MainButtonMenu::onTouchBegan(Touch* touch, Event* event) {
    if (auto* layer = dynamic_cast<MainButtonLayer*>(getParent())) layer->hideBonusTip();
    return Menu::onTouchBegan(touch, event);
}
