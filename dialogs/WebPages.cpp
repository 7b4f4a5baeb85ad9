#include "dialogs/WebPages.h"

#include <string>

#include "framework/BuildSettings.h"
#include "framework/platform/LMAppHelper.h"

static void show(const char* path) { lumaro2d::LMAppHelper::openInAppUrl(std::string(kWebsite) + path); }

void WebPages::showTerms() { show("/en/terms"); }

void WebPages::showPrivacyPolicy() { show("/en/privacy"); }
