#include "events/roulette/screen/RouletteAlert.h"

RouletteAlert* RouletteAlert::create() { return nullptr; }
