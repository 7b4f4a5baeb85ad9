#pragma once

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoder.h"
#include "framework/archive/LMCoding.h"
#include "framework/values/LMString.h"

class IAPProductCfg;

// Stand-in with what the services need of this class, until its owner writes it.
class IAPTransaction : public lumaro2d::LMCoding {
public:
    void encodeWithCoder(lumaro2d::LMCoder* coder) override {
        coder->encodeLMStringForKey(id, "a");
        if (pending) coder->encodeBoolForKey(true, "c");
    }
    void initWithCoder(lumaro2d::LMCoder* coder) override {
        id = coder->decodeStringForKey("a");
        pending = coder->decodeBoolForKey("c");
    }
    lumaro2d::LMString* getTransactionID() const { return id; }
    int getQuantity() const { return 1; }
    void setIsPending(bool on) { pending = on; }
    IAPProductCfg* getProductCfg() { return nullptr; }

private:
    engine::RefPtr<lumaro2d::LMString> id;
    bool pending = false;
};
