#include "framework/values/LMData.h"

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/platform/Files.h"
#include "tests/support/TestFolder.h"

using namespace lumaro2d;

TEST(LMData, HoldsExactlyItsBytes) {
    LMData data;
    EXPECT_TRUE(data.empty());
    data.setString(std::string("a\0b", 3));
    EXPECT_EQ(data.asString(), std::string("a\0b", 3));

    data.resize(1);
    EXPECT_EQ(data.asString(), "a");

    data.setString("some text");
    data.setBytes(data.bytes() + 5, 4);                     // a part of itself
    EXPECT_EQ(data.asString(), "text");
    data.resize(0);
    EXPECT_EQ(data.buffer(), nullptr);
}

TEST(LMData, FilesAreReplacedWhole) {
    const engine::AutoreleasePool pool;
    const TestFolder folder;
    const std::string path = folder.write("a.bin", "an older and longer content");
    EXPECT_TRUE(LMData::create("new")->writeToFile(path, true));
    EXPECT_EQ(LMData::createWithFile(path)->asString(), "new");

    EXPECT_FALSE(LMData::create()->writeToFile(path, true)) << "empty data is no success";
    EXPECT_TRUE(LMData::createWithFile(path)->empty());
    EXPECT_FALSE(LMData::create("new")->writeToFile("", true));
    EXPECT_EQ(LMData::createWithFile(folder.getPath() + "missing"), nullptr);
    EXPECT_FALSE(LMData::create()->readFromFile(""));
}
