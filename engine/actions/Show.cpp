#include "engine/actions/Show.h"

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

Show* Show::create() { return finishCreate(new Show(), true); }

Show* Show::clone() const { return create(); }

void Show::execute() { getTarget()->setVisible(true); }

}  // namespace engine
