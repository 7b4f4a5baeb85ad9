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

DiscountLabel* DiscountLabel::create(int percent, Line number, Line words, Line chinese, const TextStyle& style,
                                     float maxWidth) {
    return createRef<DiscountLabel>(percent, number, words, chinese, style, maxWidth);
}

bool DiscountLabel::init(int percent, Line number, Line words, Line chinese, const TextStyle& style, float maxWidth) {
    if (!Node::init()) return false;
    setCascadesOpacity(true);
    const auto language = lumaro2d::LMLanguageManager::currentGameLanguage();
    const bool isChinese = language == SimpleChinese || language == TraditionalChinese;
    if (isChinese) number = words = chinese;
    const std::string text = isChinese ? getTenthsLeft(percent) : std::to_string(percent) + "%";
    auto* numberLabel = ScreenUtil::addLiteralText(this, text, number.size, style, px(0, number.height));
    auto* wordsLabel = ScreenUtil::addText(this, "Common.Discount", words.size, style, px(0, words.height));
    wordsLabel->setPerfectWidth(maxWidth);
    if (isChinese) {
        const float left = numberLabel->getContentSize().width + px(4), right = wordsLabel->getContentSize().width;
        numberLabel->setPosition({-right / 2, px(chinese.height)});
        wordsLabel->setPosition({left / 2, px(chinese.height - (language == TraditionalChinese ? 3 : 0))});
    }
    return true;
}
