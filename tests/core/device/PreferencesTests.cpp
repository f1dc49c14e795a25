#include "core/device/Preferences.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "platform/data/DataError.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

using namespace Marrowvale;
using Platform::DataError;
using testing::HasSubstr;
using testing::Not;

namespace {

class PreferencesTest : public testing::Test {
protected:
    TemporaryFolder folder;
    std::filesystem::path path = folder / "preferences";
};

TEST_F(PreferencesTest, KeepsWhatWasSaved) {
    Preferences first(path, "key");
    first.SetInt("count", -3);
    first.SetFloat("factor", 2.0f);
    first.SetString("name", "Zoë");
    first.SetInt("old", 1);
    first.DeleteKey("old");
    first.Save();
    first.SetInt("count", 9);  // not saved

    EXPECT_THAT(Platform::ReadFile(path), Not(HasSubstr("name")));
    const Preferences second(path, "key");
    EXPECT_EQ(second.GetInt("count"), -3);
    EXPECT_EQ(second.GetFloat("factor"), 2.0f);
    EXPECT_EQ(second.GetString("name"), "Zoë");
    EXPECT_FALSE(second.HasKey("old"));
    EXPECT_EQ(second.GetInt("name", 5), 5) << "of another kind";
    EXPECT_EQ(second.GetString("missing", "absent"), "absent");
}

TEST_F(PreferencesTest, AFileThatCannotBeReadStays) {
    Preferences(path, "key").Save();
    const std::string good = Platform::ReadFile(path);
    EXPECT_THROW(Preferences(path, "another key"), DataError);
    for (const std::string& damaged : {good.substr(0, 20), good.substr(0, good.size() - 1), good + "x"}) {
        Platform::WriteFile(path, damaged);
        EXPECT_THROW(Preferences(path, "key"), DataError);
        EXPECT_EQ(Platform::ReadFile(path), damaged);
    }
}

TEST_F(PreferencesTest, AFullDiskLeavesThePreviousFile) {
    Preferences preferences(path, "key");
    preferences.SetInt("level", 1);
    preferences.Save();
    preferences.SetString("long", std::string(10000, 'x'));

    // A limit on the size of files fails like a disk without space.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    const rlimit small{4096, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    std::string message;
    try {
        preferences.Save();
    } catch (const DataError& error) {
        message = error.what();
    }
    setrlimit(RLIMIT_FSIZE, &before);

    EXPECT_THAT(message, HasSubstr("cannot be written"));
    EXPECT_EQ(Preferences(path, "key").GetInt("level"), 1);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1) << "nothing is left beside it";
}

}  // namespace
