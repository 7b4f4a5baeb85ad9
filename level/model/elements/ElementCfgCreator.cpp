#include "level/model/elements/ElementCfgCreator.h"

#include "engine/base/Log.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/ElementCode.h"
#include "level/model/elements/ElementKind.h"

// Longer codes are refused. A barrier's code contains that of the piece under it, which may be a barrier again, so a
// broken level could nest them too deeply.
static constexpr size_t kLongestCode = 2000;

ElementCfg* ElementCfgCreator::createElementCfg(const std::string& code) {
    if (code.empty() || code == "00") return nullptr;

    const ElementKind* kind = code.size() > kLongestCode ? nullptr : ElementKind::find(ElementCode(code).getType());
    if (!kind || !kind->createCfg) {
        engine::Log::writeOnce("Warning: no piece has the code %.60s", code.c_str());
        return nullptr;
    }
    ElementCfg* cfg = kind->createCfg();
    cfg->initWithCode(code);
    return cfg;
}
