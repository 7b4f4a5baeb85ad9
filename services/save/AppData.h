#pragma once

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"

class AppInfo;
class AppPurchase;
class AppSettings;

// The root of the installation's save file, as `UserData` is that of the player's. Its three records are never null.
class AppData : public lumaro2d::LMCoding {
public:
    AppData();
    ~AppData() override;

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isCoderNeed() override;
    void coderCompleted() override;

    AppInfo* getAppInfo() const;
    AppSettings* getAppSettings() const;
    AppPurchase* getAppPurchase() const;

private:
    engine::RefPtr<AppInfo> info;
    engine::RefPtr<AppSettings> settings;
    engine::RefPtr<AppPurchase> purchase;
};
