#include "services/save/ProfileData.h"

#include "framework/archive/LMCoder.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "services/save/FileConfig.h"
#include "services/save/UserData.h"
#include "tests/services/SaveTest.h"

using namespace engine;
using namespace lumaro2d;

class ProfileTest : public SaveTest {};

TEST_F(ProfileTest, WhatWasWonIsMarkedAsNewAndKept) {
    auto* profile = DataManager::currentUser()->getProfileData();
    EXPECT_TRUE(profile->isHeadUnlocked(6));
    EXPECT_FALSE(profile->isHeadUnlocked(8));
    profile->unlockHead(8);
    profile->unlockHeadFrame(101);
    profile->setHeadNeedHinted(8, false);
    profile->setHeadType(8);
    profile->save();

    restart();
    profile = DataManager::currentUser()->getProfileData();
    EXPECT_TRUE(profile->isHeadUnlocked(8));
    EXPECT_EQ(profile->getHeadType(), 8);
    EXPECT_FALSE(profile->needHeadHinted());
    EXPECT_TRUE(profile->headFrameNeedHinted(101));
    profile->unlockHeadFrame(101);
    EXPECT_FALSE(profile->isCoderNeed());
}

TEST_F(ProfileTest, BrokenMembersAreSkipped) {
    auto* heads = LMDictionary::create();
    for (const char* key : {"7", "x", "8x", "", "99999999999"}) heads->set(LMNumber::create(true), key);
    auto* coder = LMCoder::create();
    coder->encodeDictionaryForKey(heads, "e");
    ProfileData profile;
    profile.initWithCoder(coder);
    EXPECT_TRUE(profile.isHeadUnlocked(7));
    EXPECT_FALSE(profile.isHeadUnlocked(8));
}

TEST_F(ProfileTest, TheNameIsPlainText) {
    EXPECT_EQ(ProfileData().getUserName(), "Player01");
    EXPECT_FALSE(Files::exists(FileConfig::getUserNameFilePath()));

    ProfileData profile;
    profile.setUserName("Mia \xF0\x9F\x90\xB1");
    EXPECT_EQ(Files::readText(FileConfig::getUserNameFilePath()), "Mia \xF0\x9F\x90\xB1");
    EXPECT_EQ(ProfileData().getUserName(), "Mia \xF0\x9F\x90\xB1");
}
