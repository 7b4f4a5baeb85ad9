#include "board/rules/GroupMatchingElements.h"

#include "level/model/elements/ClearableElementData.h"

static int lastUUID = 0;

GroupMatchingElements::GroupMatchingElements() : uuid(++lastUUID) {}
GroupMatchingElements::~GroupMatchingElements() = default;

GroupMatchingElements* GroupMatchingElements::create() {
    return engine::finishCreate(new GroupMatchingElements(), true);
}

void GroupMatchingElements::addNormalElements(ElementData* element) {
    if (!element) return;
    normals.add(element);
    if (element->getElementStatus() == kElementStatusMoving) isNeedWaiting = true;
}

void GroupMatchingElements::addExplodeElements(ElementData* element) { exploding.add(element); }

ElementData* GroupMatchingElements::getElementData(int index) const {
    return index < normals.size() ? normals.at(index) : exploding.at(index - normals.size());
}

void GroupMatchingElements::setElementWillClearStatus() {
    for (int i = 0; i < count(); ++i) {
        ElementData* element = getElementData(i);
        if (element->getElementStatus() == kElementStatusIdle) element->setElementStatus(kElementStatusMatched);
    }
    if (effectCandy) effectCandy->setWillEffectType(effect);
}
