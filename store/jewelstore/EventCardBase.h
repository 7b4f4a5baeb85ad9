#pragma once

#include <functional>
#include <string>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {
class Menu;
}
class IAPProduct;
class PriceTag;
class ScaleMenuItem;
class TipBubble;

enum class EventCardType : int {
    Store = 1,
    OutOfMoves = 2,                     // beside the dialog for more moves, when a level has run out of them
};

// A card that sells the piggy bank or the special offer, in the store or beside the dialog for more moves.
class EventCardBase : public engine::Node {
public:
    using BuyCallback = std::function<void(EventCardBase*)>;

    ~EventCardBase() override;

    using engine::Node::init;
    virtual bool init(EventCardType type, IAPProduct* product, const BuyCallback& callback);

    IAPProduct* getProduct() const;                 // may be null
    void disableMenu();
    void dismiss();                                 // fades out and removes itself
    void buttonAction(engine::Ref* sender);

protected:
    EventCardBase();

    void addBackground(const std::string& frame);   // the card gets the picture's size
    PriceTag* addBuyButton(const engine::Vec2& place, float priceLift);

    // Adds a button whose bubble tells that extra moves come with the purchase. Does nothing on a card of the store.
    void addFreeButton(const std::string& folder, const engine::Vec2& place, const engine::Vec2& bubblePlace);
    void hideTip();

    EventCardType type = EventCardType::Store;
    engine::RefPtr<IAPProduct> product;
    engine::Menu* menu = nullptr;                   // a child

private:
    BuyCallback buyCallback;
    TipBubble* tip = nullptr;                       // a child; null without the free button
};
