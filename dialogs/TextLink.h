#pragma once

#include <string>

#include "engine/base/Color.h"
#include "ui/labels/TextSizes.h"
#include "ui/widgets/ScaleMenuItem.h"

// A button that is only an underlined text, for actions that few players need.
class TextLink : public ScaleMenuItem {
public:
    // `thin` is for screens with few pixels and makes the line thinner.
    static TextLink* create(const std::string& key, const TextSizes& sizes, const engine::Color4& color, bool thin,
                            const Callback& callback);

    using ScaleMenuItem::init;
    bool init(const std::string& key, const TextSizes& sizes, const engine::Color4& color, bool thin,
              const Callback& callback);
};
