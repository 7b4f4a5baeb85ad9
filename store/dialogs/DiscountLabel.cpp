#include "store/dialogs/DiscountLabel.h"

#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

// Chinese badges say how many tenths of the price are left: 7 for 30 %, 7.5 for 25 %.
static std::string getTenthsLeft(int percent) {
    const int left = 100 - percent;
    return std::to_string(left / 10) + (left % 10 ? "." + std::to_string(left % 10) : "");
}

DiscountLabel* DiscountLabel::create(int percent, float size, const TextStyle& style, float maxWidth) {
    return createRef<DiscountLabel>(percent, size, style, maxWidth);
}

bool DiscountLabel::init(int percent, float size, const TextStyle& style, float maxWidth) {
    if (!Node::init()) return false;
    setCascadesOpacity(true);
    const auto language = lumaro2d::LMLanguageManager::currentGameLanguage();
    const bool isChinese = language == SimpleChinese || language == TraditionalChinese;
    const std::string number = isChinese ? getTenthsLeft(percent) : std::to_string(percent) + "%";
    auto* numberLabel = ScreenUtil::createLiteralText(number, size, style);
    auto* words = ScreenUtil::createText("Common.Discount", size, style);
    addChild(numberLabel);
    addChild(words);
    if (isChinese) {
        const float left = numberLabel->getContentSize().width + px(4), right = words->getContentSize().width;
        numberLabel->setPosition({-right / 2, 0});
        words->setPosition({left / 2, 0});
    } else {
        words->setPerfectWidth(maxWidth);
        const float lift = px(size * 0.54f);
        numberLabel->setPosition({0, lift});
        words->setPosition({0, -lift});
    }
    return true;
}
