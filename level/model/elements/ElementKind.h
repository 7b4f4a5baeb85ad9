#pragma once

#include "level/model/elements/ElementTypes.h"

class ElementCfg;
class ElementData;

// How the objects of one kind are made; both factories read the same table.
struct ElementKind {
    ElementCfg* (*createCfg)();                     // null for the kind without codes
    ElementData* (*createData)(ElementCfg* cfg);    // the kind's defaults for null or another kind's configuration

    static const ElementKind* find(ElementType type);       // null for a kind that doesn't exist
};
