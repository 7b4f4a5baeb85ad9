#include "rooms/config/PlayOrder.h"

#include <algorithm>

#include "framework/values/LMArray.h"
#include "framework/values/LMNumber.h"

using namespace engine;
using namespace lumaro2d;

PlayOrder::PlayOrder(const LMArray* array) {
    if (!array) return;
    for (Ref* element : *array) {
        if (const auto* number = dynamic_cast<LMNumber*>(element)) ids.push_back(number->intValue());
    }
}

int PlayOrder::getIndex(int id) const {
    const auto found = std::find(ids.begin(), ids.end(), id);
    return found == ids.end() ? -1 : static_cast<int>(found - ids.begin());
}

int PlayOrder::getNext(int id) const {
    const int index = getIndex(id);
    return index < 0 || index + 1 == getCount() ? 0 : ids[index + 1];
}
