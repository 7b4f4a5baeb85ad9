#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "services/promotion/PromoteItem.h"

// The apps to advertise, read once from a packaged list. This app itself is left out.
class PromoteManager : public engine::Ref {
public:
    static PromoteManager* sharedInstance();
    PromoteManager();                               // reads the list; the game uses the shared one

    const engine::Vector<PromoteItem*>& getItems() const { return items; }

private:
    engine::Vector<PromoteItem*> items;
};
