#include "screw/screen/CatClimberLayer.h"

CatClimberLayer* CatClimberLayer::create(MainSource) { return nullptr; }
