#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "services/promotion/PromoteItem.h"

// The apps to advertise, read once from the packaged list, without the app that runs.
class PromoteManager : public engine::Ref {
public:
    static PromoteManager* sharedInstance();
    const engine::Vector<PromoteItem*>& getItems() const { return items; }

private:
    PromoteManager();

    engine::Vector<PromoteItem*> items;
};
