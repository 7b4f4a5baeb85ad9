#pragma once

#include "engine/base/Ref.h"

class IAPProductCfg;
enum IAPProductID : int {};

// Stand-in with what the services need of this class, until its owner writes it.
class IAPManager : public engine::Ref {
public:
    static IAPManager* sharedInstance() {
        static IAPManager manager;
        return &manager;
    }
    IAPProductCfg* getProductCfg(IAPProductID) { return nullptr; }
    static IAPProductID getJewelIDMatchedPackID(IAPProductID pack) { return IAPProductID(pack - 100); }
};
