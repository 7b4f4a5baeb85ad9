#include "dialogs/EnvelopAlert.h"

EnvelopAlert* EnvelopAlert::create(EnvelopType) { return nullptr; }
