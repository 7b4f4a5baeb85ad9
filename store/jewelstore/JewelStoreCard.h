#pragma once

#include <functional>
#include <string>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {
class Menu;
}
enum IAPProductID : int;
class AutoCenterNode;
class AutoLocalizeLabel;
class IAPProduct;
class IAPProductCfg;
class ScaleMenuItem;
class UISpineAnimation;

inline constexpr int kRewardCountForVideoJewels = 50;

// A card of the store. It sells a pack of jewels and boosters or jewels alone, gives jewels for a rewarded video, or
// leads to the page with all cards.
class JewelStoreCard : public engine::Node {
public:
    enum class Type : int {
        FirstPack = 1,                              // 1 to 6: one for each pack
        LastPack = 6,
        Video = 10,
        FirstJewels = 11,                           // 11 to 16: one for each amount of jewels
        LastJewels = 16,
        More = 100,
    };
    using Callback = std::function<void(JewelStoreCard*)>;

    static JewelStoreCard* create(Type type, const Callback& callback);
    static Type getTypeForProduct(IAPProductID product);
    static IAPProductID getProductForType(Type type);
    ~JewelStoreCard() override;

    using engine::Node::init;
    virtual bool init(Type type, const Callback& callback);

    Type getType() const { return type; }
    IAPProduct* getProduct() const { return product; }          // null for `Video` and `More`
    bool isPackCard() const { return type <= Type::LastPack; }
    bool isJewelCard() const { return !isPackCard(); }

    // The column of the card, from the left. The cards come and go column by column.
    int getCol() const { return column; }
    void setCol(int value) { column = value; }

    void buttonAction(engine::Ref* sender);
    void updateVideoStatus();                       // shows whether a video can be watched now, or why not

    std::function<bool()> showVideo;                // set by the store: starts a video, or gives false
    Callback videoCompletedCallback;                // called when its video was watched to the end

    void onEnter() override;
    void onExit() override;

private:
    void addPack();
    void addTag(const IAPProductCfg& cfg);
    void addRewards(const IAPProductCfg& cfg);
    void addJewels();
    void addVideoJewels();
    void addPriceButton();
    void addVideoButton();
    void addButton(ScaleMenuItem* item, float height);
    void listenForVideo(const char* event, float delay, bool watched);
    void watchVideo();
    void showVideoReminder(int videosLeft);
    engine::Vec2 at(float height) const;            // the card's middle at this height, in units of `px`

    Type type = Type::More;
    engine::RefPtr<IAPProduct> product;
    Callback callback;
    int column = 0;
    bool isWatching = false;                        // this card started the video that is playing

    // Children. The last four belong to the video's button.
    engine::Menu* menu = nullptr;
    ScaleMenuItem* button = nullptr;
    engine::Node* loadingView = nullptr;
    AutoCenterNode* countdownView = nullptr;
    AutoLocalizeLabel* timeLabel = nullptr;
    UISpineAnimation* reminder = nullptr;           // null until first shown
};
