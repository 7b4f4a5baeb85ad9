#include <csignal>
#include <filesystem>
#include <sys/resource.h>

#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "engine/platform/ResizableBuffer.h"
#include "tests/support/TestFolder.h"
#include "tests/support/Disk.h"

using namespace engine;

namespace {
class Assets : public testing::Test {
protected:
    Assets() { Files::setAssetRoot(folder.getPath()); }
    ~Assets() override {
        Files::setSearchFolders({});
        Files::setAssetRoot(ASSETS_FOLDER);
    }

    TestFolder folder;
};

// Refuses to grow beyond a limit and keeps its old block then, as a buffer does when memory is short.
struct SmallBuffer : ResizableBuffer {
    static constexpr size_t kLimit = 8;
    std::vector<char> bytes = std::vector<char>(4);
    void resize(size_t size) override { if (size <= kLimit) bytes.resize(size); }
    void* buffer() override { return bytes.empty() ? nullptr : bytes.data(); }
};

// While it exists, no file can grow beyond 100 bytes. Writing more fails late, when the buffered bytes are flushed.
class FullDisk {
public:
    FullDisk() {
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit small{100, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &before);
        std::signal(SIGXFSZ, handler);
    }

private:
    rlimit before{};
    void (*handler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};
}  // namespace

TEST_F(Assets, AreFoundInTheSearchFoldersInOrderThenInTheRoot) {
    Files::setSearchFolders({"hd", "sd/"});
    EXPECT_EQ("", Files::fullPath("UI/a.png"));
    const std::string root = folder.write("UI/a.png", "root");
    EXPECT_EQ(root, Files::fullPath("UI/a.png"));                   // found, though it was missing before
    folder.write("sd/UI/a.png", "sd");
    EXPECT_EQ("sd", Files::readText("UI/a.png"));
    folder.write("hd/UI/a.png", "hd");
    EXPECT_EQ("hd", Files::readText("UI/a.png"));
    EXPECT_EQ("root", Files::readText(root));
    EXPECT_FALSE(Files::exists("UI"));                              // a folder is no file
}

TEST_F(Assets, AreFoundInAPackageThatHasNoFolder) {
    const auto before = std::filesystem::current_path();
    std::filesystem::current_path(folder.getPath());
    folder.write("hd/UI/a.png", "picture");
    for (const std::string root : {"", "hd"}) {
        Files::setAssetRoot(root);
        Files::setSearchFolders({"other", root.empty() ? "hd" : ""});
        EXPECT_EQ("hd/UI/a.png", Files::fullPath("UI/a.png"));
        for (const char* name : {"UI/a.png", "hd/UI/a.png"}) {
            EXPECT_EQ("picture", Files::readText(name));
            EXPECT_EQ("pic", Files::readStart(name, 3));
        }
        EXPECT_FALSE(Files::exists("UI"));
        EXPECT_FALSE(Files::exists("UI/b.png"));
    }
    std::filesystem::current_path(before);
}

TEST_F(Assets, AreReadWholeIntoABuffer) {
    SmallBuffer buffer;
    EXPECT_FALSE(Files::read("missing", buffer));
    folder.write("some", std::string("a\0b", 3));
    EXPECT_TRUE(Files::read("some", buffer));
    EXPECT_EQ(std::string("a\0b", 3), std::string(buffer.bytes.data(), buffer.bytes.size()));
    folder.write("big", std::string(SmallBuffer::kLimit + 1, 'x'));
    EXPECT_FALSE(Files::read("big", buffer));
    folder.write("empty", "");
    EXPECT_TRUE(Files::read("empty", buffer));
    EXPECT_TRUE(buffer.bytes.empty());
}

TEST(Files, AFailedWriteIsReportedAndKeepsTheOldContent) {
    const TestFolder folder;
    const std::string path = folder.getPath() + "save";
    EXPECT_FALSE(Files::writeText(folder.getPath() + "none/save", "text"));
    EXPECT_TRUE(Files::writeText(path, "old"));
    {
        const FullDisk disk;
        EXPECT_FALSE(Files::writeText(path, std::string(1000, 'x')));
    }
    EXPECT_EQ("old", Files::readText(path));
    EXPECT_FALSE(Files::exists(path + ".tmp"));
}

TEST(Files, ThoseOfOneEventAreAllNewOrAllOldWhateverMomentTheProgramEndsAt) {
    const std::string before = Files::getWritableFolder();
    const TestFolder folder;
    Files::setWritableFolder(folder.getPath());
    const std::string first = folder.getPath() + "first", second = folder.getPath() + "second";
    const auto write = [&] { EXPECT_TRUE(Files::writeTogether({{first, "new"}, {second, "new"}})); };
    int writes = 0;
    for (bool wasKilled = true; wasKilled; ++writes) {
        Files::writeText(first, "old");
        Files::writeText(second, "old");
        wasKilled = Disk::endAfter(writes, write);
        Files::finishWrites();
        EXPECT_EQ(Files::readText(first), writes == 0 ? "old" : "new");
        EXPECT_EQ(Files::readText(first), Files::readText(second)) << writes;
    }
    // The process was killed before it renamed the list of files, the first file or the second, then not at all.
    EXPECT_EQ(writes, 4);

    {
        const FullDisk disk;
        EXPECT_FALSE(Files::writeTogether({{first, "newer"}, {second, std::string(1000, 'x')}}));
    }
    Files::finishWrites();
    EXPECT_EQ(Files::readText(first) + Files::readText(second), "newnew");

    for (const std::string& refused : {first, second}) {
        Disk::unwritableFile = refused;
        EXPECT_FALSE(Files::writeTogether({{first, "newer"}, {second, "newer"}}));
        {
            const FullDisk disk;
            EXPECT_FALSE(Files::writeTogether({{first, "later"}, {second, std::string(1000, 'x')}}));
        }
        Files::writeTogether({{folder.getPath() + "another", "new"}});
        Disk::unwritableFile.clear();
        Files::writeText(second, "newest");
        EXPECT_TRUE(Files::finishWrites());
        EXPECT_EQ(Files::readText(first) + Files::readText(second), "newernewest");
    }
    Files::setWritableFolder(before);
}

TEST(Files, OthersAreStillSavedTogetherWhileOneWaitsForItsPlace) {
    const std::string before = Files::getWritableFolder();
    const TestFolder folder;
    Files::setWritableFolder(folder.getPath());
    const std::string first = folder.getPath() + "first", second = folder.getPath() + "second";
    const std::string stuck = folder.getPath() + "stuck", list = folder.getPath() + "ready.txt";
    Disk::unwritableFile = stuck;
    EXPECT_FALSE(Files::writeTogether({{first, "old"}, {stuck, "new"}}));
    int writes = 0;
    for (bool wasKilled = true; wasKilled; ++writes) {
        Files::writeText(first, "old");
        Files::writeText(second, "old");
        wasKilled = Disk::endAfter(writes, [&] { Files::writeTogether({{first, "new"}, {second, "new"}}); });
        Files::finishWrites();
        EXPECT_EQ(Files::readText(first), Files::readText(second)) << writes;
    }
    EXPECT_EQ(Files::readText(first), "new");
    Disk::unwritableFile.clear();
    EXPECT_TRUE(Files::finishWrites());
    EXPECT_EQ(Files::readText(stuck), "new");

    Files::writeText(list, "");                     // an emptied list must not stop all later saves
    EXPECT_TRUE(Files::writeTogether({{first, "newer"}, {second, "newer"}}));
    Files::setWritableFolder(before);
}

// With files left open, a game that runs for days could write no more.
TEST(Files, NoneStaysOpen) {
    const TestFolder folder;
    const auto getNextHandle = [] {
        const int handle = dup(STDIN_FILENO);
        close(handle);
        return handle;
    };
    const int before = getNextHandle();
    Files::writeTogether({{folder.getPath() + "first", "text"}, {folder.getPath() + "second", "text"}});
    Files::writeWithoutSync(folder.getPath() + "copy", "text");
    Files::readText(folder.getPath() + "copy");
    Files::syncWritableFolder();
    EXPECT_EQ(getNextHandle(), before);
}

TEST(Files, FoldersAreMadeWithTheirParents) {
    const TestFolder folder;
    const std::string deep = folder.getPath() + "a/b/c/";
    EXPECT_TRUE(Files::createFolder(deep));
    EXPECT_TRUE(Files::createFolder(deep));
    EXPECT_TRUE(Files::folderExists(deep));
    EXPECT_FALSE(Files::createFolder(folder.write("file", "") + "/under"));
}
