#include "events/roulette/screen/RouletteHelpLayer.h"

#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

RouletteHelpLayer* RouletteHelpLayer::create() { return createRef<RouletteHelpLayer>(); }

void RouletteHelpLayer::build() {
    const Size window = Director::getWindowSize();
    addTitle("RouletteAlert.How", 120, px(146), {{255, 236, 25}, {163, 50, 0}, 5, {221, 102, 15}, 2});
    auto* help = ScreenUtil::addLiteralText(containerNode, ScreenUtil::getText("RouletteAlert.Help"), 60,
                                            TextLook{{255, 255, 255}}, {0, window.height / 2 - px(350)}, window.width * 0.7f);
    help->setHighLight({"10%", "%10"}, {255, 255, 255}, {33, 192, 55});
    addEntrance([help] { Entrance::fadeIn(help, 0.3f, 0.16f); });
    addFigure(UISpineFileID::RouletteHelpAni, "Show", {0, 0});
    addCaption("RouletteAlert.Help1", 60, px(-773, -300), 0.233f);
    addCaption("RouletteAlert.Help2", 60, px(0, -300), 0.566f);
    addCaption("RouletteAlert.Help3", 60, px(773, -300), 0.9f);
    addTapHint(72, px(72));
}
