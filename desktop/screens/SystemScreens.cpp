#include "desktop/screens/ScreenList.h"
#include "dialogs/ExitAlert.h"
#include "dialogs/GDPRAlert.h"

std::vector<ScreenEntry> getSystemScreens() {
    return {
        {"ExitAlert", [] { return ExitAlert::create(); }},
        {"GDPRAlert", [] { return GDPRAlert::create(); }},
    };
}
