#pragma once

#include <functional>
#include <string>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

class IAPProduct;
class LabelExt;

inline constexpr const char* kStorePriceFont = "BMFont/StorePriceFont.fnt";

// The price on a buy button, never wider than `maxWidth`. It changes when the store's prices arrive. A special offer
// also shows the usual price of the same goods, struck through.
class PriceTag : public engine::Node {
public:
    // Without a product the tag shows `words`.
    static PriceTag* create(IAPProduct* product, float maxWidth, const std::string& font = kStorePriceFont,
                            const std::string& words = "");
    ~PriceTag() override;

    using engine::Node::init;
    bool init(IAPProduct* product, float maxWidth, const std::string& font, const std::string& words);

    void addStruckPrice(const std::string& lineFrame, const engine::Vec2& fromPrice, float letterGap = 0);
    void setLetterGap(float gap);
    void setUpdatedScale(float scale) { updatedScale = scale; }     // used by `refresh`; until then the scale is 1

    void refresh();                                 // shows the present prices
    std::function<void()> didRefreshCallback;       // called after `refresh`: the width may have changed

    void onEnter() override;
    void onExit() override;

private:
    void fit(float scale);                          // sets the price's scale, or a smaller one that fits
    void strike();                                  // sizes the struck price and its line to suit the price

    engine::RefPtr<IAPProduct> product, related;    // may be null
    float maxWidth = 0;
    float updatedScale = 1;
    // Children. The last two are null without `addStruckPrice`.
    LabelExt* label = nullptr;
    LabelExt* struckLabel = nullptr;
    engine::Node* line = nullptr;
};
