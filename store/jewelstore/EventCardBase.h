#pragma once

#include <functional>

#include "engine/scene/Node.h"

class IAPProduct;

enum class EventCardType : int {
    Store = 1,
    OutOfMoves = 2,                     // on the dialog of a level without moves
};

// A card that sells an event's product beside the jewels.
class EventCardBase : public engine::Node {
public:
    using BuyCallback = std::function<void(EventCardBase*)>;

    IAPProduct* getProduct() const;                 // may be null
    void disableMenu();
    void dismiss();                                 // goes and removes itself
};
