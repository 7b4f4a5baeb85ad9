#include "ui/widgets/ScreenUtil.h"

#include "engine/sprites/Sprite.h"
#include "framework/events/LMEventCenter.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMString.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// The font for simplified Chinese has a smaller line height than most fonts, so its lines get some space between them.
AutoLocalizeLabel* centred(AutoLocalizeLabel* label, const TextBounds& bounds) {
    if (!label) label = finishCreate(new AutoLocalizeLabel, true);
    label->setAlign(Label::Align::Centre, Label::VerticalAlign::Centre);
    if (LMLanguageManager::currentGameLanguage() == LMLanguageType::SimpleChinese) label->setLineSpacing(px(15));
    if (bounds.height > 0) label->setPerfectDimension({bounds.width, bounds.height});
    else label->setMaxLineWidth(bounds.width);
    return label;
}

template <class T>
T* add(Node* parent, T* child, const Vec2& position, int z = 0) {
    child->setPosition(position);
    parent->addChild(child, z);
    return child;
}

// A child that receives an event on behalf of its parent. It is in the scene whenever the parent is.
class Listener : public Node {
public:
    Listener(const std::string& event, const std::function<void(LMEvent*)>& function)
        : event(event), function(function) {}

    void onEnter() override {
        Node::onEnter();
        LMEventCenter::sharedInstance()->addListener(event, this, [this](LMEvent* posted) { onEvent(posted); });
    }

    void onExit() override {
        Node::onExit();
        LMEventCenter::sharedInstance()->removeListener(this);
    }

private:
    // An earlier listener of the same event may have taken the parent out of the scene.
    void onEvent(LMEvent* posted) {
        if (!isRunning()) return;
        const RefPtr<Node> kept(getParent());
        const auto copy = function;
        copy(posted);
    }

    std::string event;
    std::function<void(LMEvent*)> function;
};
}  // namespace

Sprite* ScreenUtil::addPicture(Node* parent, const std::string& frame, const Vec2& position, int z) {
    return add(parent, SpriteUtil::createWithSpriteFrameName(frame), position, z);
}

UISpineAnimation* ScreenUtil::createAnimation(UISpineFileID file, const std::string& clip, bool loop) {
    UISpineAnimation* animation = UISpineLoader::sharedInstance()->getAnimation(file);
    if (!animation) animation = UISpineAnimation::createEmpty();
    if (!clip.empty()) animation->play(clip, loop);
    return animation;
}

AutoLocalizeLabel* ScreenUtil::createText(const std::string& key, const TextSizes& sizes, const TextStyle& style,
                                          const TextBounds& bounds) {
    return centred(AutoLocalizeLabel::createWithLocalizationTTF(key, sizes.createNumber(), style), bounds);
}

AutoLocalizeLabel* ScreenUtil::addText(Node* parent, const std::string& key, const TextSizes& sizes,
                                       const TextStyle& style, const Vec2& position, const TextBounds& bounds) {
    return add(parent, createText(key, sizes, style, bounds), position);
}

AutoLocalizeLabel* ScreenUtil::createLiteralText(const std::string& words, const TextSizes& sizes,
                                                 const TextStyle& style, const TextBounds& bounds) {
    return centred(AutoLocalizeLabel::createWithStringTTF(words, sizes.createNumber(), style), bounds);
}

AutoLocalizeLabel* ScreenUtil::addLiteralText(Node* parent, const std::string& words, const TextSizes& sizes,
                                              const TextStyle& style, const Vec2& position, const TextBounds& bounds) {
    return add(parent, createLiteralText(words, sizes, style, bounds), position);
}

AutoLocalizeLabel* ScreenUtil::createNumber(const std::string& text, float size, const TextStyle& style) {
    AutoLocalizeLabel* label = createLiteralText(text, size, style);
    label->useDefaultFont();
    return label;
}

std::string ScreenUtil::getText(const std::string& key, const std::vector<std::string>& values) {
    std::string text =
        LMLocalizedString::sharedInstance()->getLocalizedString(key, AutoLocalizeLabel::kTextTable)->getString();
    size_t from = 0;
    for (const std::string& value : values) {
        const size_t found = text.find("{0}", from);
        if (found == std::string::npos) break;
        text.replace(found, 3, value);
        from = found + value.size();
    }
    return text;
}

Sprite* ScreenUtil::createPictureWith(const std::string& frame, Node* content) {
    Sprite* plate = SpriteUtil::createWithSpriteFrameName(frame);
    if (!content) return plate;
    const Size size = plate->getContentSize();
    const float widest = size.width * 0.86f, width = content->getContentSize().width;
    if (auto* label = dynamic_cast<LabelExt*>(content)) label->setPerfectWidth(widest);
    else if (width > widest && widest > 0) content->setScale(widest / width);
    content->setAnchor({0.5f, 0.5f});
    content->setPosition({size.width / 2, size.height * 0.55f});
    plate->addChild(content);
    return plate;
}

ScaleMenuItem* ScreenUtil::createButton(const std::string& frame, Node* content, const MenuItem::Callback& callback,
                                        bool idle) {
    return ScaleMenuItem::create(createPictureWith(frame, content), nullptr, callback, idle);
}

bool ScreenUtil::payWithJewels(int price, TADiamondConsume scene, const std::function<void()>& handOver) {
    if (!DataManager::currentUser()->getJewelData()->use(price, true)) return false;
    DataManager::saveTogether(handOver);
    MainJewelItem::notifyJewelsChanged();
    if (scene != kTAConsumeNone) TAManager::diamondChanged(TAEventDiamonds::create(scene, price));
    return true;
}

void ScreenUtil::listen(Node* node, const std::string& event, const std::function<void(LMEvent*)>& function) {
    auto* listener = finishCreate(new Listener(event, function), true);
    listener->setVisible(false);
    node->addChild(listener);
}
