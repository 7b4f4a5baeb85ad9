#include "desktop/restless/Surroundings.h"

#include <cstdlib>
#include <memory>
#include <typeinfo>

#include <cxxabi.h>

#include "engine/ui/Menu.h"
#include "engine/ui/MenuItem.h"
#include "ui/toolkit/LMAlertBase.h"
#include "ui/toolkit/LMLayerBase.h"
#include "ui/widgets/NodeUtil.h"

using namespace engine;
using namespace lumaro2d;

void Surroundings::each(const std::function<void(Node*)>& visit) {
    if (!Director::isInTransition()) NodeUtil::TraversalNode(Director::getScene(), visit);
}

std::vector<Vec2> Surroundings::findButtons() {
    const Size window = Director::getWindowSize();
    std::vector<Vec2> buttons;
    const auto add = [&](Node* node) {
        const auto* button = dynamic_cast<MenuItem*>(node);
        const auto* menu = dynamic_cast<Menu*>(node->getParent());
        if (!button || !menu || !menu->isEnabled() || !button->isEnabled() || !button->isVisibleInTree()) return;
        const Size size = button->getContentSize();
        const Vec2 middle = button->toWorld({size.width / 2, size.height / 2});
        if (middle.x > 0 && middle.y > 0 && middle.x < window.width && middle.y < window.height) buttons.push_back(middle);
    };
    if (auto* dialog = find<LMAlertBase>()) NodeUtil::TraversalNode(dialog, add);
    else each(add);
    return buttons;
}

static std::string getClassName(const Node* node) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(*node).name(), nullptr, nullptr, &status), &std::free);
    return name ? name.get() : "";
}

// They are the scene's children or lie on one of them.
std::vector<std::string> Surroundings::getScreens() {
    std::vector<std::string> screens;
    Scene* scene = Director::isInTransition() ? nullptr : Director::getScene();
    if (!scene) return screens;
    for (Node* layer : scene->getChildren()) {
        screens.push_back(getClassName(layer));
        for (Node* child : layer->getChildren()) {
            if (dynamic_cast<LMLayerBase*>(child)) screens.push_back(getClassName(child));
        }
    }
    return screens;
}
