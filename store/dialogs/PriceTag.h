#pragma once

#include <functional>
#include <string>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

class IAPProduct;
class LabelExt;

inline constexpr const char* kStorePriceFont = "BMFont/StorePriceFont.fnt";

// The price on a buy button, never wider than its place. It follows the store's prices when they arrive. An offer also
// shows, struck through, what the same goods cost otherwise.
class PriceTag : public engine::Node {
public:
    // Without a product it shows the words, if any.
    static PriceTag* create(IAPProduct* product, float maxWidth, const std::string& font = kStorePriceFont,
                            const std::string& words = "");
    ~PriceTag() override;

    using engine::Node::init;
    bool init(IAPProduct* product, float maxWidth, const std::string& font, const std::string& words);

    void addStruckPrice(const std::string& lineFrame, const engine::Vec2& place);   // seen from the price's middle
    void setLetterGap(float gap);
    void setUpdatedScale(float scale) { updatedScale = scale; }     // used once the store's prices have arrived

    void refresh();                                 // shows the present prices
    std::function<void()> didRefreshCallback;       // the tag may be wider or narrower than before

    void onEnter() override;
    void onExit() override;

private:
    float fit(float scale);                         // sets the price's scale, or a smaller one that fits; returns it
    void strike(float scale);

    engine::RefPtr<IAPProduct> product, related;    // may be null
    float maxWidth = 0;
    float updatedScale = 1;
    LabelExt* label = nullptr;                      // a child, like the two below
    LabelExt* struckLabel = nullptr;                // null without `addStruckPrice`
    engine::Node* line = nullptr;
};
