#include "framework/values/LMDictionary.h"

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionaryInt.h"
#include "framework/values/LMNull.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

using namespace lumaro2d;

namespace {
class Dictionaries : public testing::Test {
protected:
    engine::AutoreleasePool pool;
    LMDictionary* dictionary = LMDictionary::create();
};
}  // namespace

TEST_F(Dictionaries, ReadsNumbersAndTextsAsWhatIsAskedFor) {
    dictionary->set(LMNumber::create(5000000000), "number");
    dictionary->set(LMString::create("5000000000"), "text");
    EXPECT_EQ(dictionary->tryToGetInt64Value("text"), 5000000000);
    EXPECT_EQ(dictionary->tryToGetUInt64Value("number"), 5000000000u);
    EXPECT_EQ(dictionary->tryToGetUInt64Value("text"), 705032704u) << "a text keeps 32 bits";
    EXPECT_EQ(dictionary->tryToGetFloatValue("text"), 5e9f);
    EXPECT_EQ(dictionary->tryToGetDoubleValue("number"), 5e9);
    EXPECT_TRUE(dictionary->tryToGetBoolValue("text"));

    EXPECT_EQ(dictionary->tryToGetStringValue("number"), nullptr);
    EXPECT_EQ(dictionary->tryToGetNumberValue("text", false), nullptr);
    EXPECT_TRUE(*dictionary->tryToGetNumberValue("text", true) == 5000000000);
    EXPECT_EQ(dictionary->tryToGetNumberValue("number", false), dictionary->at("number"));
}

TEST_F(Dictionaries, WhatIsMissingOrOfAnotherKindGivesTheFallback) {
    LMArray* fallback = LMArray::create();
    dictionary->set(LMDictionary::create(), "dictionary");
    dictionary->set(LMNull::create(), "null");
    for (const char* key : {"dictionary", "null", "missing"}) {
        EXPECT_EQ(dictionary->tryToGetIntValue(key, 7), 7) << key;
        EXPECT_EQ(LMDictionary::tryToGetUIntValue(dictionary, key, 7), 7u) << key;
        EXPECT_EQ(dictionary->tryToGetArrayValue(key, fallback), fallback) << key;
    }
    EXPECT_EQ(dictionary->tryToGetDictionaryValue("dictionary"), dictionary->at("dictionary"));
    EXPECT_EQ(LMDictionary::tryToGetDoubleValue(nullptr, "a", 0.5), 0.5);
    EXPECT_EQ(dictionary->count(), 2) << "reading makes no entry";
}

TEST_F(Dictionaries, StoringReplacesButNeverDropsWhatIsStoredAgain) {
    dictionary->setObjectForKey(engine::RefPtr<LMString>::adopt(new LMString("held only here")), "a");
    dictionary->setObjectForKey(dictionary->objectForKey("a"), "a");
    dictionary->setObjectForKey(nullptr, "a");
    EXPECT_EQ(dictionary->tryToGetStringValue("a")->getString(), "held only here");

    LMDictionary* copy = LMDictionary::create(dictionary);
    copy->set(LMNumber::create(1), "a");
    dictionary->set(copy);
    EXPECT_EQ(dictionary->tryToGetIntValue("a"), 1);

    dictionary->remove(dictionary->begin()->first);         // the key is freed together with its entry
    EXPECT_TRUE(dictionary->empty());
    EXPECT_EQ(dictionary->getRandomObject(), nullptr);
}

TEST_F(Dictionaries, IntegerKeysHaveDictionariesOfTheirOwnKind) {
    LMDictionaryInt* numbered = LMDictionaryInt::create();
    numbered->set(dictionary, -1);
    numbered->set(LMDictionaryInt::create(), 0);
    EXPECT_EQ(numbered->objectForKey(-1), dictionary);
    EXPECT_EQ(numbered->tryToGetDictionaryValue(-1), nullptr);
    EXPECT_EQ(numbered->tryToGetDictionaryValue(0), numbered->at(0));
}
