#include "engine/actions/RemoveSelf.h"

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

RemoveSelf* RemoveSelf::create() { return finishCreate(new RemoveSelf(), true); }

RemoveSelf* RemoveSelf::clone() const { return create(); }

void RemoveSelf::execute() { getTarget()->removeFromParent(); }

}  // namespace engine
