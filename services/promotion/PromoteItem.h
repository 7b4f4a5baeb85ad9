#pragma once

#include <string>

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}

// Another app that the settings dialog advertises.
class PromoteItem : public engine::Ref {
public:
    explicit PromoteItem(lumaro2d::LMDictionary* dictionary = nullptr);

    const std::string& getAppID() const { return appID; }
    const std::string& getUrlScheme() const { return urlScheme; }       // opens the app where it is installed
    const std::string& getMarketID() const { return marketID; }
    const std::string& getImage() const { return image; }

private:
    std::string appID;
    std::string urlScheme;
    std::string marketID;
    std::string image;
};
