#include "events/treasure/screen/MagicHatButton.h"

MagicHatButton* MagicHatButton::create(const Callback&) { return nullptr; }
