#include "platform/loop/Application.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

using namespace Platform;

namespace {

TEST(ApplicationTest, FindsItsFoldersFromAnyWorkingDirectory) {
    EXPECT_TRUE(std::filesystem::exists(LocalFolder().parent_path() / "assets"));
    EXPECT_TRUE(Application().dataPath.is_absolute());
}

TEST(ApplicationTest, SimultaneousClientsUseSeparateFolders) {
    const TemporaryFolder folder;
    Application second;
    {
        Application first, third;
        first.TakeDevice(folder.path);
        second.TakeDevice(folder.path);
        third.TakeDevice(folder.path);
        EXPECT_EQ(first.dataPath, folder / "data");
        EXPECT_EQ(second.dataPath, folder / "device-2/data");
        EXPECT_EQ(second.temporaryCachePath, folder / "device-2/cache");
        EXPECT_EQ(third.dataPath, folder / "device-3/data");
        EXPECT_FALSE(Application().TakeDevice(folder.path, Application::Devices::One));
        EXPECT_FALSE(std::filesystem::exists(folder / "device-4"));
    }
    Application next;
    next.TakeDevice(folder.path);
    EXPECT_EQ(next.dataPath, folder / "data") << "the first folder is free again";
}

TEST(FilesTest, OtherUsersCanReadOnlyPublishedFiles) {
    umask(022);  // the user's umask might hide all files from others
    const TemporaryFolder folder;
    WriteFile(folder / "own", "");
    WriteFile(folder / "published", "", Readers::Everybody);
    using std::filesystem::perms;
    const auto others = [&](const char* name) {
        return std::filesystem::status(folder / name).permissions() & perms::others_read;
    };
    EXPECT_EQ(others("own"), perms::none);
    EXPECT_EQ(others("published"), perms::others_read);
}

}  // namespace
