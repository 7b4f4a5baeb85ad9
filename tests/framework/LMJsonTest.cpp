#include "framework/json/LMJson.h"

#include <limits>

#include <gtest/gtest.h>
#include <rapidjson/document.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/RefPtr.h"
#include "framework/json/LMJsonObject.h"
#include "framework/json/LMJsonWriter.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMData.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMDictionaryInt.h"
#include "framework/values/LMNull.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

using namespace lumaro2d;

namespace {
class Json : public testing::Test {
protected:
    engine::AutoreleasePool pool;
    LogLines log;
    LMDictionary* dictionary = LMDictionary::create();
};
}  // namespace

TEST_F(Json, WholeNumbersGetTheNarrowestType) {
    const std::pair<const char*, LMNumberType> cases[] = {
        {"2147483647", LMNumberType::Int}, {"-2147483648", LMNumberType::Int}, {"2147483648", LMNumberType::UInt},
        {"4294967295", LMNumberType::UInt}, {"4294967296", LMNumberType::Int64},
        {"-2147483649", LMNumberType::Int64}, {"9223372036854775807", LMNumberType::Int64},
        {"9223372036854775808", LMNumberType::UInt64}, {"18446744073709551616", LMNumberType::Double},
        {"1.0", LMNumberType::Double}, {"1e2", LMNumberType::Double}, {"false", LMNumberType::Bool},
    };
    for (const auto& [text, type] : cases) {
        LMNumber* number = LMJson::parseJson(text, false)->numberValue();
        EXPECT_EQ(number->valueType(), type) << text;
        if (type == LMNumberType::Double) continue;
        EXPECT_EQ(LMJson::writeJson(LMArray::create(number))->getString(), "[" + std::string(text) + "]");
    }
}

TEST_F(Json, OnlyStrictTextIsRead) {
    for (const char* text : {"", "[1,]", "/**/1", "1 2", "[NaN]", "{\"a\":1", "\xEF\xBB\xBF[1]"}) {
        EXPECT_EQ(LMJson::parseJson(text, false), nullptr) << text;
        EXPECT_EQ(LMJson::parseJson(LMData::create(text)), nullptr) << text;
    }
    EXPECT_TRUE(LMJson::parseJson("\xEF\xBB\xBF[1]", true)->isArray());
    EXPECT_EQ(LMJson::parseJson(" 5 ", false)->dictionaryValue(), nullptr);
}

TEST_F(Json, EndlessBracketsAreNoJson) {
    for (const char* part : {"[", "{\"a\":", "[{\"a\":"}) {
        std::string text;
        for (int i = 0; i < 200000; ++i) text += part;
        EXPECT_EQ(LMJson::parseJson(text, false), nullptr);
    }
    const std::string deep = std::string(400, '[') + std::string(400, ']');
    EXPECT_EQ(LMJson::writeJson(LMJson::parseJson(deep, false)->arrayValue())->getString(), deep);
}

TEST_F(Json, ManyMembersMayComeInAnyOrder) {
    std::string text = R"({"5":0)";
    for (int i = 100000; i > 0; --i) text += ",\"" + std::to_string(i) + "\":" + std::to_string(i);
    const LMDictionary* read = LMJson::parseJson(text + "}", false)->dictionaryValue();
    EXPECT_EQ(read->count(), 100000);
    for (const char* key : {"1", "5", "99999", "100000"}) EXPECT_EQ(read->tryToGetIntValue(key), std::stoi(key));
}

TEST_F(Json, AMemberReadsAsWhatIsAskedFor) {
    const LMJsonObject* root = LMJson::parseJson(
        R"({"number":5000000000,"text":"12","yes":"TRUE","one":"1","word":"yes","half":0.5,)"
        R"("list":[1,"b",[2]],"a":1,"a":2})", false);
    EXPECT_EQ(root->getIntForKey("text"), 12);
    EXPECT_EQ(root->getInt64ForKey("number"), 5000000000);
    EXPECT_EQ(root->getFloatForKey("number"), 5e9f);
    EXPECT_EQ(root->getDoubleForKey("half"), 0.5);
    EXPECT_EQ(root->getIntForKey("missing"), 0);
    EXPECT_EQ(root->getIntForKey("list"), 0);
    EXPECT_TRUE(root->getBoolForKey("yes"));
    EXPECT_TRUE(root->getBoolForKey("one"));
    EXPECT_FALSE(root->getBoolForKey("word"));
    EXPECT_EQ(root->getStringForKey("number"), "");
    EXPECT_STREQ(root->getCStringForKey("word"), "yes");

    const LMJsonObject* list = root->getArrayForKey("list");
    EXPECT_EQ(list->getStringAtIndex(1), "b");
    EXPECT_EQ(list->getLMArrayAtIndex(2)->tryToGetIntValue(0), 2);
    EXPECT_EQ(list->getObjectAtIndex(3), nullptr);
    EXPECT_EQ(root->getDictionaryForKey("list"), nullptr);
    EXPECT_TRUE(log.take().empty());

    EXPECT_EQ(root->getIntForKey("a"), 1) << "a look finds the first of two";
    EXPECT_EQ(root->dictionaryValue()->tryToGetIntValue("a"), 2) << "a dictionary keeps the last";
}

TEST_F(Json, AViewKeepsItsDocumentAndWritesAllOfIt) {
    engine::RefPtr<LMJsonObject> child;
    {
        const engine::AutoreleasePool inner;
        child = LMJson::parseJson(R"({ "a" : [ "x" ] })", false)->getObjectForKey("a");
    }
    EXPECT_EQ(child->getStringAtIndex(0), "x");
    EXPECT_EQ(child->writeToJsonString()->getString(), R"({"a":["x"]})");
}

TEST_F(Json, WritesCompactTextThatReadsBack) {
    LMArray* array = LMArray::create(LMNumber::create(0.1f), LMNumber::create(1e21), LMNumber::create(100.0),
                                     LMNumber::create(true), LMNull::create(), LMString::create("/\"\x01\n\x7Fé"),
                                     LMDictionary::create());
    const std::string text = LMJson::writeJson(array)->getString();
    EXPECT_EQ(text, "[0.10000000149011612,1e21,100.0,true,null,\"/\\\"\\u0001\\n\x7Fé\",{}]");

    const LMArray* read = LMJson::parseJson(text, false)->arrayValue();
    EXPECT_EQ(read->tryToGetFloatValue(0), 0.1f);
    EXPECT_NE(dynamic_cast<LMNull*>(read->at(4)), nullptr);
    EXPECT_EQ(LMJson::writeJson(read)->getString(), text);
}

TEST_F(Json, WhatJsonCannotHoldIsLeftOut) {
    dictionary->set(LMDictionaryInt::create(), "a");
    dictionary->set(LMArray::create(LMData::create(), LMNumber::create(1)), "b");
    EXPECT_EQ(LMJson::writeJson(dictionary)->getString(), R"({"b":[1]})");
    EXPECT_EQ(log.take(), (std::vector<std::string>{"Warning: unsupport type to json string in dictionary! ignored!",
                                                    "Warning: unsupport type to json string in array! ignored!"}));
}

TEST_F(Json, AnInfiniteNumberFailsTheWholeText) {
    dictionary->set(LMArray::create(LMNumber::create(std::numeric_limits<double>::infinity())), "a");
    LMData* kept = LMData::create("kept");
    EXPECT_EQ(LMJson::writeJson(dictionary), nullptr);
    EXPECT_FALSE(LMJson::writeData(dictionary, *kept));
    EXPECT_EQ(LMJson::writeData(dictionary->tryToGetArrayValue("a")), nullptr);
    EXPECT_EQ(kept->asString(), "kept");
    EXPECT_EQ(log.take(), (std::vector<std::string>{"Error: writer to json string failed!",
                                                    "Error: writer to json data failed!",
                                                    "Error: writer to json string failed!"}));
}

TEST_F(Json, ContainersBecomeValuesOfACallersDocument) {
    rapidjson::Document document(rapidjson::kObjectType);
    const std::string text(58, 'x');                        // too long to be stored inside the value itself
    dictionary->set(LMArray::create(LMString::create(text)), "a");
    document.AddMember("mine", LMJsonWriter::dictionaryJsonValue(dictionary, document), document.GetAllocator());
    document.AddMember("none", LMJsonWriter::arrayJsonValue(nullptr, document), document.GetAllocator());
    document.AddMember("five", LMJsonWriter::numberJsonValue(LMNumber::create(5)), document.GetAllocator());
    dictionary->clear();
    EXPECT_EQ(document["mine"]["a"][0].GetString(), text);
    EXPECT_TRUE(document["none"].IsArray());
    EXPECT_EQ(document["five"].GetInt(), 5);
}

TEST_F(Json, FilesAreWrittenAndRead) {
    const TestFolder folder;
    const std::string path = folder.getPath() + "a.json";
    dictionary->set(LMString::create("x"), "a");
    EXPECT_TRUE(LMJson::writeFile(dictionary, path));
    EXPECT_EQ(LMJson::parseFile(path)->getStringForKey("a"), "x");
    EXPECT_EQ(engine::RefPtr<LMString>::adopt(LMJson::newJsonStringFromFile(path))->getString(), R"({"a":"x"})");

    EXPECT_EQ(LMJson::parseFile(folder.getPath() + "missing.json"), nullptr);
    EXPECT_EQ(LMJson::newJsonStringFromFile(folder.getPath() + "missing.json"), nullptr);
    EXPECT_FALSE(LMJson::writeFile(static_cast<LMArray*>(nullptr), path));
}
