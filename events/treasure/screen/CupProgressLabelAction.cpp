#include "events/treasure/screen/CupProgressLabelAction.h"

#include <string>

#include "engine/scene/Node.h"
#include "engine/text/TextInterface.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"

using namespace engine;

static void write(Node* target, const std::string& text) {
    if (auto* label = dynamic_cast<TextInterface*>(target)) label->setString(text);
}

CupLabelAction* CupLabelAction::create(int from, int to, float seconds) {
    return createRef<CupLabelAction>(from, to, seconds);
}

bool CupLabelAction::init(int first, int last, float seconds) {
    from = first;
    to = last;
    return initWithDuration(seconds);
}

CupLabelAction* CupLabelAction::clone() const { return create(from, to, getDuration()); }

int CupLabelAction::getValue(float t) const {
    return t >= 1 ? to : static_cast<int>(static_cast<float>(from) + t * static_cast<float>(to - from));
}

void CupLabelAction::update(float t) { write(getTarget(), std::to_string(getValue(t))); }

CupProgressLabelAction* CupProgressLabelAction::create(int from, int to, int maximum, float seconds) {
    return createRef<CupProgressLabelAction>(from, to, maximum, seconds);
}

bool CupProgressLabelAction::init(int first, int last, int needed, float seconds) {
    maximum = needed;
    return CupLabelAction::init(first, last, seconds);
}

CupProgressLabelAction* CupProgressLabelAction::clone() const { return create(from, to, maximum, getDuration()); }

void CupProgressLabelAction::update(float t) {
    const bool usesPictures = dynamic_cast<lumaro2d::LMLabelSpriteFrame*>(getTarget()) != nullptr;
    write(getTarget(), std::to_string(getValue(t)) + (usesPictures ? " s " : " / ") + std::to_string(maximum));
}
