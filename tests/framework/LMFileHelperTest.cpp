#include "framework/platform/LMFileHelper.h"

#include <csignal>

#include <gtest/gtest.h>
#include <sys/resource.h>

#include "engine/platform/Files.h"
#include "tests/support/TestFolder.h"

using engine::Files;
using lumaro2d::LMFileHelper;

TEST(FileHelper, CopiesEveryByteOrNothing) {
    const TestFolder folder;
    std::string bytes(2500, '\0');
    for (size_t i = 0; i < bytes.size(); ++i) bytes[i] = static_cast<char>(i * 7);
    const std::string save = folder.write("save.bin", bytes), backup = folder.write("savebk.bin", "old");

    EXPECT_FALSE(LMFileHelper::copyFile("", backup));
    EXPECT_FALSE(LMFileHelper::copyFile(folder.getPath() + "none.bin", backup));
    EXPECT_FALSE(LMFileHelper::copyFile(save, ""));
    EXPECT_FALSE(LMFileHelper::copyFile(save, folder.getPath() + "none/savebk.bin"));

    // A full disk.
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    const rlimit small{1000, limit.rlim_max};
    const auto oldHandler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &small);
    const bool copied = LMFileHelper::copyFile(save, backup);
    const bool copiedOntoItself = LMFileHelper::copyFile(save, save);       // nothing is written
    setrlimit(RLIMIT_FSIZE, &limit);
    std::signal(SIGXFSZ, oldHandler);
    EXPECT_FALSE(copied);
    EXPECT_TRUE(copiedOntoItself);
    EXPECT_EQ("old", Files::readText(backup));

    EXPECT_TRUE(LMFileHelper::copyFile(save, backup));
    EXPECT_EQ(bytes, Files::readText(backup));
    EXPECT_EQ(bytes, Files::readText(save));
    EXPECT_TRUE(LMFileHelper::copyFile(folder.write("empty.bin", ""), backup));
    EXPECT_EQ("", Files::readText(backup));
}
