#pragma once

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "services/config/DataConfig.h"

// The configuration of the assets folder, as the game reads it at the start.
class PacksTest : public testing::Test {
protected:
    void SetUp() override {
        DataConfig::reset();
        config = DataConfig::shareInstance();
        config->decrypt();
        ASSERT_FALSE(config->getAllPropCfgs().empty()) << "no packs";
    }
    void TearDown() override { DataConfig::reset(); }

    engine::AutoreleasePool pool;
    DataConfig* config = nullptr;
};
