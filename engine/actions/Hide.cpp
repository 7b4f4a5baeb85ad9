#include "engine/actions/Hide.h"

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

Hide* Hide::create() { return finishCreate(new Hide(), true); }

Hide* Hide::clone() const { return create(); }

void Hide::execute() { getTarget()->setVisible(false); }

}  // namespace engine
