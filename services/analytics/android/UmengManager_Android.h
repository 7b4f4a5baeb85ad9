#pragma once

#include "services/analytics/UmengManager.h"

// The calls that would reach the service's Java side. They are empty, like everything of `UmengManager`.
class UmengManager_Android : public UmengManager {
public:
    static void jniCallStaticVoidMethod(const std::string& method, const std::string& text);
    static void jniCallStaticVoidMethod(const std::string& method, float cash, float coins);
    static void jniCallStaticVoidMethod(const std::string& method, float cash, const std::string& item, float price,
                                        int amount);
    static void jniCallStaticVoidMethod(const std::string& method, const std::string& item, float price, int amount);
    static void jniCallStaticVoidMethod(const std::string& method, float coins, int type);
    static void jniCallStaticVoidMethod(const std::string& method, const std::string& item, float price, int amount,
                                        int type);
    static void jniCallStaticVoidMethod(const std::string& method, const std::string& name, const std::string& label);
};
