#include "framework/json/LMPlistHelper.h"

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"
#include "framework/json/LMJson.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNull.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

using namespace lumaro2d;

namespace {
class Plists : public testing::Test {
protected:
    engine::AutoreleasePool pool;
    LogLines log;
    TestFolder folder;
};
}  // namespace

TEST_F(Plists, ContainersComeBackAsTheyWere) {
    LMArray* array = LMArray::create(LMString::create("a<b"), LMNull::create(), LMNumber::create(-5),
                                     LMNumber::create(4000000000u), LMNumber::create(0.25), LMNumber::create(true),
                                     LMNumber::create(int64_t(5000000000)), LMArray::create(LMDictionary::create()));
    LMDictionary* dictionary = LMDictionary::create();
    dictionary->set(array, "list");
    const std::string path = folder.getPath() + "a.plist";
    ASSERT_TRUE(LMPlistHelper::writeDictionaryToFile(dictionary, path));

    // A plist has no null, and keeps only the low bits of a 64-bit number.
    const LMDictionary* read = LMPlistHelper::createDictionaryWithPlist(path);
    EXPECT_EQ(LMJson::writeJson(read)->getString(), R"({"list":["a<b",-5,4000000000,0.25,true,705032704,[{}]]})");
}

TEST_F(Plists, ANumberedMapBecomesADictionaryOfNames) {
    const engine::Value value(engine::Value::IntMap{{7, "seven"}, {8, engine::Value()}});
    const auto object = engine::RefPtr<engine::Ref>::adopt(LMPlistHelper::newRefFromValue(value));
    EXPECT_EQ(LMJson::writeJson(dynamic_cast<LMDictionary*>(object.get()))->getString(), R"({"7":"seven"})");
}

TEST_F(Plists, AMissingFileIsNullABrokenOneEmpty) {
    engine::Files::setAssetRoot(folder.getPath());
    folder.write("broken.plist", "<plist><dict>");
    EXPECT_EQ(LMPlistHelper::createDictionaryWithPlist("missing.plist"), nullptr);
    EXPECT_EQ(LMPlistHelper::createArrayWithPlist(folder.getPath() + "missing.plist"), nullptr);
    EXPECT_TRUE(LMPlistHelper::createDictionaryWithPlist("broken.plist")->empty());
    EXPECT_FALSE(LMPlistHelper::writeArrayToFile(nullptr, folder.getPath() + "new.plist"));
    EXPECT_FALSE(engine::Files::exists("new.plist"));
}
