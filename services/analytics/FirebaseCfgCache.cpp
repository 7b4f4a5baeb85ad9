#include "services/analytics/FirebaseCfgCache.h"

#include "framework/values/LMString.h"
#include "framework/values/LMVersion.h"

using namespace lumaro2d;

FirebaseCfgCache::FirebaseCfgCache() = default;
FirebaseCfgCache::~FirebaseCfgCache() = default;
void FirebaseCfgCache::reset() { values = {}; }

LMVersion* FirebaseCfgCache::getTCCfgVersion() { return values.tcCfgVersion; }
void FirebaseCfgCache::setTCCfgVersion(LMVersion* version) { values.tcCfgVersion = version; }
LMString* FirebaseCfgCache::getCfgLatestVersion() { return values.cfgLatestVersion; }
void FirebaseCfgCache::setCfgLatestVersion(LMString* text) { values.cfgLatestVersion = text; }
