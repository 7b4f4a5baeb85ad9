#include "store/dialogs/DiscountLabel.h"

#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

DiscountLabel* DiscountLabel::create(int percent, float size, const TextStyle& style, float maxWidth) {
    return createRef<DiscountLabel>(percent, size, style, maxWidth);
}

bool DiscountLabel::init(int percent, float size, const TextStyle& style, float maxWidth) {
    if (!Node::init()) return false;
    setCascadesOpacity(true);
    const auto language = lumaro2d::LMLanguageManager::currentGameLanguage();
    const bool isChinese = language == SimpleChinese || language == TraditionalChinese;
    const std::string number = isChinese ? std::to_string((100 - percent) / 10) : std::to_string(percent) + "%";
    auto* numberLabel = ScreenUtil::createWords(number, size, style);
    auto* words = ScreenUtil::createText("Common.Discount", size, style);
    if (isChinese) {
        addChild(numberLabel);
        addChild(words);
        NodeUtil::alignChildrenHorizontally(this, px(4), {0.5f, 0.5f});
    } else {
        words->setPerfectWidth(maxWidth);
        addChild(words);
        addChild(numberLabel);
        NodeUtil::alignChildrenVertically(this, px(-12), {0.5f, 0.5f});
    }
    setAnchor({0.5f, 0.5f});
    return true;
}
