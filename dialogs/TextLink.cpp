#include "dialogs/TextLink.h"

#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

TextLink* TextLink::create(const std::string& key, const TextSizes& sizes, const Color4& color, bool thin,
                           const Callback& callback) {
    return createRef<TextLink>(key, sizes, color, thin, callback);
}

bool TextLink::init(const std::string& key, const TextSizes& sizes, const Color4& color, bool thin,
                    const Callback& callback) {
    const auto underline = [color, thin](AutoLocalizeLabel* label) {
        label->setTextColor(color);
        label->setUnderlined(true);
        label->setUnderlineWidth(px(thin ? 6 : 15));
    };
    return ScaleMenuItem::init(ScreenUtil::createText(key, sizes, TextStyle(underline)), nullptr, callback, false);
}
