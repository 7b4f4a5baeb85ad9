#include "framework/archive/LMKeyedArchiver.h"

#include <atomic>
#include <csignal>
#include <filesystem>
#include <limits>
#include <random>

#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"
#include "framework/archive/LMCoder.h"
#include "framework/archive/LMCoding.h"
#include "framework/archive/LMEncryptRC4.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMData.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNull.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

using namespace lumaro2d;

namespace {
const std::string kKey = "some key\xE9";

// A record with a field of every type, other records inside it, and a text of any length.
class Save : public LMCoding {
public:
    explicit Save(int number = 0, size_t size = 0) : number(number), text(size, 'x') {}

    void encodeWithCoder(LMCoder* coder) override {
        coder->encodeIntForKey(number, "i");
        coder->encodeInt64ForKey(5000000000, "l");
        coder->encodeBoolForKey(true, "b");
        coder->encodeFloatForKey(fraction, "f");
        coder->encodeDoubleForKey(1 / 3.0, "d");
        coder->encodeStringForKey(text, "s");
        coder->encodeObjectForKey(inner, "o");
        coder->encodeArrayForKey(list, "a");
    }

    void initWithCoder(LMCoder* coder) override {
        number = coder->decodeIntForKey("i", -1);
        text = coder->decodeStringForKey("s")->getString();
    }

    int number;
    std::string text;
    float fraction = 0.1f;
    engine::RefPtr<Save> inner;
    engine::RefPtr<LMArray> list;
};

class Archive : public testing::Test {
protected:
    engine::AutoreleasePool pool;
    LogLines log;
    TestFolder folder;
    const std::string path = folder.getPath() + "save.bin";

    LMCoder* readObject(const std::string& text) {
        return LMKeyedArchiver::unarchiveObjectWithData(LMData::create(text), "");
    }
};
}  // namespace

TEST(LMEncryptRC4, AgreesWithKnownCiphertext) {
    const std::pair<std::string, std::pair<std::string, std::string>> cases[] = {
        {"Key", {"Plaintext", "\xBB\xF3\x16\xE8\xD9\x40\xAF\x0A\xD3"}},
        {"\x83\x32\x22\x77\x2A", {std::string(8, '\0'), "\x80\xAD\x97\xBD\xC9\x73\xDF\x8A"}},
        {"", {"plain", "plain"}},
    };
    for (const auto& [key, texts] : cases) {
        LMData data;
        data.setString(texts.first);
        LMEncryptRC4::encrypt(&data, key);
        EXPECT_EQ(data.asString(), texts.second);
        LMEncryptRC4::decrypt(&data, key);
        EXPECT_EQ(data.asString(), texts.first);
    }
}

TEST(LMEncryptRC4, AShortFileBeforeALongOneChangesNothing) {
    const std::string key = "\1\2\3\4\5";
    LMData data;
    for (const size_t size : {10, 272}) {
        data.setString(std::string(size, '\0'));
        LMEncryptRC4::encrypt(&data, key);
    }
    EXPECT_EQ(data.asString().substr(0, 4), "\xB2\x39\x63\x05");
    EXPECT_EQ(data.asString().substr(252), "\xB8\xB6\x9E\xAE"
                                           "\x1C\xFC\xF6\x2B\x03\xED\xDB\x64\x1D\x77\xDF\xCF\x7F\x8D\x8C\x93");
}

TEST_F(Archive, ASaveComesBackWithAllItsKinds) {
    Save save(7);
    save.inner = engine::RefPtr<Save>::adopt(new Save(8));
    LMDictionary* plain = LMDictionary::create();
    plain->set(engine::RefPtr<Save>::adopt(new Save(9)), "save");
    save.list = LMArray::create(save.inner, plain, LMNumber::create(3u));
    ASSERT_TRUE(LMKeyedArchiver::archiveObjectToFile(&save, path, kKey));

    bool ok = false;
    const LMCoder* coder = LMKeyedArchiver::unarchiveObjectWithFile(path, kKey, &ok);
    ASSERT_TRUE(ok);
    EXPECT_EQ(coder->decodeIntForKey("i"), 7);
    EXPECT_EQ(coder->decodeInt64ForKey("l"), 5000000000);
    EXPECT_EQ(coder->decodeIntForKey("b"), 1);
    EXPECT_TRUE(coder->decodeBoolForKey("i"));
    EXPECT_EQ(coder->decodeFloatForKey("f"), 0.1f);
    EXPECT_EQ(coder->decodeDoubleForKey("d"), 1 / 3.0);
    EXPECT_EQ(coder->decodeIntForKey("s", 5), 5) << "the coder never converts text";
    EXPECT_EQ(coder->decodeObjectForKey("o")->decodeIntForKey("i"), 8);
    EXPECT_EQ(coder->decodeDictionaryForKey("o"), nullptr) << "a record is no dictionary";

    const LMArray* list = coder->decodeArrayForKey("a");
    ASSERT_EQ(list->count(), 3);
    EXPECT_EQ(dynamic_cast<LMCoder*>(list->at(0))->decodeIntForKey("i"), 8);
    EXPECT_EQ(dynamic_cast<LMCoder*>(list->tryToGetDictionaryValue(1)->at("save"))->decodeIntForKey("i"), 9);
    EXPECT_EQ(list->tryToGetNumberValue(2, false)->valueType(), LMNumberType::Int);
}

TEST_F(Archive, ContainersAndTextsHaveFilesOfTheirOwn) {
    LMArray* array = LMArray::create(LMNumber::create(1), LMNull::create());
    bool ok = false;
    EXPECT_TRUE(LMKeyedArchiver::archiveArrayToFile(array, path, kKey));
    EXPECT_EQ(LMKeyedArchiver::unarchiveArrayWithFile(path, kKey)->count(), 2);
    EXPECT_EQ(LMKeyedArchiver::unarchiveDictionaryWithFile(path, kKey, &ok), nullptr);
    EXPECT_FALSE(ok);

    EXPECT_TRUE(LMKeyedArchiver::archiveDictionaryToFile(LMDictionary::create(), path, ""));
    EXPECT_EQ(engine::Files::readText(path), "{}");
    EXPECT_TRUE(LMKeyedArchiver::unarchiveDictionaryWithFile(path, "")->empty());

    EXPECT_TRUE(LMKeyedArchiver::archiveStringToFile("Mia", path, kKey));
    EXPECT_EQ(LMKeyedArchiver::unarchiveStringWithFile(path, kKey, &ok), "Mia");
    EXPECT_TRUE(ok);
}

TEST_F(Archive, OnlyAMarkedDictionaryIsASave) {
    EXPECT_NE(readObject(R"({"LMCK":"LMC","LMVK":{},"more":1})"), nullptr);
    for (const char* text : {"", "{}", "[]", R"({"LMCK":"LMD","LMVK":{}})", R"({"LMCK":"LMC","LMVK":[]})"}) {
        EXPECT_EQ(readObject(text), nullptr) << text;
    }

    Save save;
    LMKeyedArchiver::archiveObjectToFile(&save, path, kKey);
    bool ok = true;
    EXPECT_EQ(LMKeyedArchiver::unarchiveObjectWithFile(path, "another key", &ok), nullptr);
    EXPECT_FALSE(ok);
    EXPECT_EQ(LMKeyedArchiver::unarchiveObjectWithFile(folder.getPath() + "missing", kKey), nullptr);
}

TEST_F(Archive, WhatAnArchiveCannotHoldIsLeftOut) {
    const LMArray* encoded = LMCoder::getEncodeArray(LMArray::create(LMNull::create(), LMNumber::create(1)));
    EXPECT_EQ(encoded->count(), 1);
    EXPECT_EQ(log.take(), std::vector<std::string>{"LMCoder unsupport object found in array!"});
}

TEST_F(Archive, ASaveThatCannotBeWrittenLeavesTheOldOne) {
    ASSERT_TRUE(LMKeyedArchiver::archiveStringToFile("old", path, ""));
    Save broken;
    broken.fraction = std::numeric_limits<float>::quiet_NaN();
    EXPECT_FALSE(LMKeyedArchiver::archiveObjectToFile(&broken, path, kKey));

    // This limit works like a full disk. Writing a small save fails only when its buffered bytes are flushed.
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    for (const size_t size : {100, 1000000}) {
        Save save(1, size);
        const rlimit full = {50, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
        const bool written = LMKeyedArchiver::archiveObjectToFile(&save, path, kKey);
        setrlimit(RLIMIT_FSIZE, &before);
        EXPECT_FALSE(written) << size;
        EXPECT_EQ(engine::Files::readText(path), "old") << size;
    }
    std::signal(SIGXFSZ, handler);

    const std::filesystem::directory_iterator files(folder.getPath());
    EXPECT_EQ(std::distance(begin(files), end(files)), 1) << "nothing is left beside it";
}

TEST_F(Archive, AWriterThatIsKilledLosesNoSave) {
    // In this shared memory the child process keeps the number of its last successful save.
    void* shared = mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto* reported = new (shared) std::atomic<int>(0);
    std::minstd_rand random(1);
    for (int round = 0; round < 200; ++round) {
        const int first = *reported + 1;
        const pid_t child = fork();
        ASSERT_GE(child, 0);                        // a signal to -1 would reach every process
        if (child == 0) {
            for (int number = first;; ++number) {
                const engine::AutoreleasePool perSave;
                Save save(number, number % 2 * 200000);
                if (LMKeyedArchiver::archiveObjectToFile(&save, path, kKey)) *reported = number;
            }
        }
        for (int i = 0; i < 20000 && *reported < first; ++i) usleep(100);     // a busy machine takes its time
        usleep(random() % 5000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        const engine::AutoreleasePool perRound;
        ASSERT_GE(*reported, first) << "nothing was saved";
        LMCoder* coder = LMKeyedArchiver::unarchiveObjectWithFile(path, kKey);
        ASSERT_NE(coder, nullptr) << "after save " << *reported;
        Save save;
        save.initWithCoder(coder);
        EXPECT_TRUE(save.number == *reported || save.number == *reported + 1) << save.number << " " << *reported;
        EXPECT_EQ(save.text.size(), save.number % 2 * 200000u);
    }
    munmap(shared, sizeof(int));
}

TEST_F(Archive, DamagedFilesNeverCrash) {
    Save save(7, 20);
    save.inner = engine::RefPtr<Save>::adopt(new Save(8));
    save.list = LMArray::create(save.inner, LMNumber::create(-2.5e-7), LMString::create("\"\\\n\xC3\xA9"));
    LMKeyedArchiver::archiveObjectToFile(&save, path, "");
    const std::string good = engine::Files::readText(path);

    std::minstd_rand random(1);
    const std::string signs = "{}[]\",:\\0e-.ntu";
    int readable = 0;
    for (int i = 0; i < 20000; ++i) {
        const engine::AutoreleasePool perFile;
        std::string bytes = good.substr(0, i % 4 == 0 ? random() % good.size() : good.size());
        for (size_t changes = 1 + random() % 4; changes > 0 && !bytes.empty(); --changes) {
            char& byte = bytes[random() % bytes.size()];
            byte = random() % 2 ? signs[random() % signs.size()] : static_cast<char>(random());
        }
        if (i % 10 == 0) for (char& byte : bytes) byte = static_cast<char>(random());

        if (const LMJsonObject* object = LMJson::parseJson(bytes, true)) object->dictionaryValue();
        LMCoder* coder = readObject(bytes);
        if (!coder) continue;
        ++readable;
        LMJson::writeData(coder->getEncodeDic());
        log.take();
    }
    EXPECT_GT(readable, 100) << "damage that passes the parser must be among it";
}
