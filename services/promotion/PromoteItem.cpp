#include "services/promotion/PromoteItem.h"

#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"

using namespace lumaro2d;

static std::string readText(const LMDictionary* dictionary, const char* key) {
    const LMString* text = LMDictionary::tryToGetStringValue(dictionary, key);
    return text ? text->getString() : "";
}

PromoteItem::PromoteItem(LMDictionary* dictionary)
    : appID(readText(dictionary, "AppID")), urlScheme(readText(dictionary, "UrlScheme")),
      marketID(readText(dictionary, "MarketID")), image(readText(dictionary, "image")) {}
