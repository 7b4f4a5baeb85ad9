#include "store/offers/screen/PiggyBankCard.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "store/dialogs/DiscountLabel.h"
#include "store/dialogs/PriceTag.h"
#include "store/iap/IAPProduct.h"
#include "store/piggybank/PiggyBankData.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr HeadType kLastHead = 9;

PiggyBankCard* PiggyBankCard::create(EventCardType type, IAPProduct* product, const BuyCallback& callback) {
    return createRef<PiggyBankCard>(type, product, callback);
}

PiggyBankCard::~PiggyBankCard() { UISpineLoader::sharedInstance()->unload(UISpineFileID::PigLightAni); }

bool PiggyBankCard::init(EventCardType where, IAPProduct* sold, const BuyCallback& callback) {
    if (!sold || !EventCardBase::init(where, sold, callback)) return false;
    const PiggyBankData* piggy = DataManager::currentUser()->getPiggyBankData();
    addBackground("PiggyBankCard/bg.png");
    const Size size = getContentSize();
    const TextSizes sizes{90, {{{Russian, Spanish}, 100}, {Portuguese, 56}, {{French, Vietnamese}, 80}}};
    const TextLook look{.text = {255, 255, 255}, .outline = {182, 6, 14}, .outlineWidth = 5, .bottom = {254, 225, 64}};
    ScreenUtil::addText(this, "PiggyBankText.Title", sizes, look, {size.width / 2, px(1239)})
        ->setPerfectWidth(size.width * 0.72f);
    addJewels(piggy->getCollectedNum());
    addPig(piggy);
    addDiscount();
    addBuyButton({size.width / 2, size.height / 2 - px(534)}, 0)->setLetterGap(px(10));
    addFreeButton("PiggyBankCard", {size.width - px(8), px(1020)}, px(623, 900));

    const int stage = piggy->getPiggyStage();
    const bool hasHead = stage == 3 && DataManager::currentUser()->getProfileData()->isHeadUnlocked(kLastHead);
    if (!hasHead) ScreenUtil::addPicture(this, "PiggyBankCard/head" + std::to_string(stage) + ".png", px(434, 341), 1);
    return true;
}

// The more digits the number has, the closer it stands to the jewel.
void PiggyBankCard::addJewels(int count) {
    const std::string text = std::to_string(count);
    const float middle = getContentSize().width / 2, gap = px(30 - 5 * (static_cast<float>(text.size()) - 1));
    Sprite* jewel = ScreenUtil::addPicture(this, "PiggyBankCard/jewel.png", {}, 1);
    auto* number = LMLabelSpriteFrame::create(text, "PiggyBankCard/Num/");
    number->setAnchor({0.5f, 0.5f});
    addChild(number, 1);
    jewel->setPosition({middle - number->getContentSize().width / 2 - gap, px(1025)});
    number->setPosition({middle + jewel->getContentSize().width / 2 + gap, px(1025)});
}

void PiggyBankCard::addPig(const PiggyBankData* piggy) {
    const Size size = getContentSize();
    const int stage = piggy->getPiggyStage();
    const bool isLast = stage == 3;
    const Vec2 place(size.width / 2 + px(isLast ? 22.5f : stage == 2 ? 4.5f : 5), size.height / 2);
    UISpineAnimation* light = ScreenUtil::createAnimation(UISpineFileID::PigLightAni, "Wait", true);
    light->setPosition(place);
    light->setScale(0.7f);
    addChild(light);

    const std::string look = std::to_string(stage) + (piggy->isFull() ? "_full.png" : ".png");
    Sprite* pig = ScreenUtil::addPicture(this, "PiggyBankAlert/pig" + look, place);
    pig->setScale(0.7f);
    if (!piggy->isFull()) return;
    ScreenUtil::addPicture(pig, isLast ? "PiggyBankAlert/jewel_top2.png" : "PiggyBankAlert/jewel_top.png",
                           px(isLast ? 338 : 281, 568));
}

void PiggyBankCard::addDiscount() {
    const IAPProductCfg* cfg = product->getProductCfg();
    if (!cfg) return;
    Sprite* badge = ScreenUtil::addPicture(this, "PiggyBankCard/discount_bg.png", px(500, 730), 1);
    auto* discount =
        DiscountLabel::create(cfg->getDiscount(), {48, 26}, {46, -26}, {52, -9},
                              TextLook{{255, 255, 255}, {185, 11, 10}, 4, {64, 6, 3}, 4}, px(165));
    discount->setRotation(10);
    discount->setPosition(px(125, 81));
    badge->addChild(discount);
}
