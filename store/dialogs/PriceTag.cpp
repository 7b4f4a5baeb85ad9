#include "store/dialogs/PriceTag.h"

#include "engine/base/Utf8.h"
#include "engine/sprites/Sprite.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPProduct.h"
#include "ui/labels/LabelExt.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

// The store writes prices in the digits of the phone's language. The game's fonts have only 0 to 9 and Arabic digits,
// so other digits are replaced by 0 to 9.
static std::string getPrice(IAPProduct* product) {
    constexpr char32_t kZeros[] = {0x06F0, 0x0966, 0x09E6, 0x1040};     // Persian, Devanagari, Bengali, Burmese
    std::u32string letters;
    if (!product || !Utf8::decode(product->getPrice(), letters)) return "";
    for (char32_t& letter : letters) {
        for (const char32_t zero : kZeros) if (letter >= zero && letter <= zero + 9) letter = letter - zero + '0';
    }
    return Utf8::encode(letters);
}

static LabelExt* createLabel(const std::string& font, const std::string& text) {
    LabelExt* label = LabelExt::createWithBMFont(font, text);
    return label ? label : LabelExt::createWithTTF(text, kDefaultFontName, px(90));
}

PriceTag* PriceTag::create(IAPProduct* product, float maxWidth, const std::string& font, const std::string& words) {
    return createRef<PriceTag>(product, maxWidth, font, words);
}

PriceTag::~PriceTag() = default;

bool PriceTag::init(IAPProduct* forProduct, float width, const std::string& font, const std::string& words) {
    if (!Node::init()) return false;
    product = forProduct;
    related = product ? product->getRelatedProduct() : nullptr;
    maxWidth = width;
    label = createLabel(font, product ? getPrice(product) : words);
    if (!label) return false;
    addChild(label);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    fit(1);
    return true;
}

void PriceTag::fit(float scale) {
    const Size size = label->getContentSize();
    if (size.width > maxWidth) scale *= maxWidth / size.width;
    label->setScale(scale);
    setContentSize({size.width * scale, size.height * scale});
    label->setPosition({size.width * scale / 2, size.height * scale / 2});
}

void PriceTag::setLetterGap(float gap) {
    label->setLetterKerning(gap);
    fit(1);
}

void PriceTag::addStruckPrice(const std::string& lineFrame, const Vec2& fromPrice, float letterGap) {
    struckLabel = createLabel("BMFont/DeletePriceFont.fnt", getPrice(related));
    if (!struckLabel) return;
    struckLabel->setLetterKerning(letterGap);
    const Vec2 position = label->getPosition() + fromPrice;
    struckLabel->setPosition(position);
    addChild(struckLabel);
    line = ScreenUtil::addPicture(this, lineFrame, position, 1);
    strike();
}

void PriceTag::strike() {
    const float scale = 0.85f * label->getScale();
    struckLabel->setScale(scale);
    const float width = line->getContentSize().width;
    if (width > 0) line->setScaleX((struckLabel->getContentSize().width * scale + px(10)) / width);
}

void PriceTag::refresh() {
    if (!product) return;
    const Vec2 before = label->getPosition();
    label->setString(getPrice(product));
    fit(updatedScale);
    if (struckLabel) {
        const Vec2 moved = label->getPosition() - before;
        struckLabel->setPosition(struckLabel->getPosition() + moved);
        line->setPosition(line->getPosition() + moved);
        struckLabel->setString(getPrice(related));
        strike();
    }
    if (didRefreshCallback) didRefreshCallback();
}

// Outside of the scene the tag gets no events, so it may have missed new prices.
void PriceTag::onEnter() {
    Node::onEnter();
    LMEventCenter::sharedInstance()->addListener(kIAPCallbackEventUpdateAllPricesCompleted, this,
                                                 [this](LMEvent*) { refresh(); });
    if (product && label->getString() != getPrice(product)) refresh();
}

void PriceTag::onExit() {
    Node::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
}
