#include "core/device/Preferences.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "core/device/Keychain.h"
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

TEST_F(PreferencesTest, KeepsOnlySavedValues) {
    Preferences first(path, "key");
    first.SetInt("count", -3);
    first.SetFloat("factor", 2.0f);
    first.SetString("name", "Zoë");
    first.SetInt("old", 1);
    first.DeleteKey("old");
    first.Save();
    first.SetInt("count", 9);  // never saved

    EXPECT_THAT(Platform::ReadFile(path), Not(HasSubstr("name")));
    const Preferences second(path, "key");
    EXPECT_EQ(second.GetInt("count"), -3);
    EXPECT_EQ(second.GetFloat("factor"), 2.0f);
    EXPECT_EQ(second.GetString("name"), "Zoë");
    EXPECT_FALSE(second.HasKey("old"));
    EXPECT_EQ(second.GetInt("name", 5), 5) << "the value is a text";
    EXPECT_EQ(second.GetString("missing", "absent"), "absent");
}

// The preferences contain the player's account, so they must survive damage to the file or to its backup.
TEST_F(PreferencesTest, SurviveDamageToEitherFile) {
    Preferences preferences(path, "key");
    preferences.SetString("account", "ann");
    preferences.Save();
    const std::string good = Platform::ReadFile(path);
    std::string changed = good;
    changed[changed.size() / 2] ^= 1;
    for (const std::string& damaged : {std::string(), good.substr(0, 20), changed, good + "x"}) {
        for (const auto& file : {path, std::filesystem::path(path.string() + ".bkp")}) {
            Platform::WriteFile(file, damaged);
            EXPECT_EQ(Preferences(path, "key").GetString("account"), "ann") << file;
            Preferences(path, "key").Save();
        }
    }
}

TEST_F(PreferencesTest, UnreadableFilesAreNotOverwritten) {
    Preferences(path, "key").Save();
    const std::string good = Platform::ReadFile(path);
    EXPECT_THROW(Preferences(path, "another key"), DataError);
    EXPECT_EQ(Platform::ReadFile(path), good);
}

// Players may copy a preferences file from another computer while the game is still running on this one. The game must
// not overwrite the new file.
TEST_F(PreferencesTest, FileFromAnotherDeviceIsNotOverwritten) {
    Preferences here(path, "key"), former(folder / "former", "key");
    here.SetString("account", "guest");
    former.SetString("account", "ann");
    EXPECT_TRUE(here.Save() && here.Save() && former.Save());
    EXPECT_FALSE(here.IsReplaced());
    std::filesystem::copy_file(folder / "former", path, std::filesystem::copy_options::overwrite_existing);
    EXPECT_TRUE(here.IsReplaced());
    EXPECT_FALSE(here.Save());
    EXPECT_EQ(Preferences(path, "key").GetString("account"), "ann");
    Platform::WriteFile(path, "damaged");
    EXPECT_TRUE(here.Save()) << "a damaged file may be overwritten";
    // This file is encrypted with the key of another game. This game can't read the file, but must not overwrite it,
    // either.
    EXPECT_TRUE(Preferences(folder / "alone", "another key").Save());
    for (const std::string end : {"", ".bkp"}) {
        std::filesystem::copy_file(folder / ("alone" + end), path.string() + end,
                                   std::filesystem::copy_options::overwrite_existing);
    }
    EXPECT_TRUE(here.IsReplaced());
}

TEST_F(PreferencesTest, FullDiskKeepsThePreviousFile) {
    Preferences preferences(path, "key");
    preferences.SetInt("level", 1);
    preferences.Save();
    preferences.SetString("long", std::string(10000, 'x'));

    // A file size limit makes writing fail, as on a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    const rlimit small{4096, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    const bool isSaved = preferences.Save();
    setrlimit(RLIMIT_FSIZE, &before);

    EXPECT_FALSE(isSaved);
    EXPECT_EQ(Preferences(path, "key").GetInt("level"), 1);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 2) << "no temporary file is left";
}

TEST_F(PreferencesTest, KeychainKeepsASecretUntilItIsReset) {
    const auto atNextStart = [this](const char* service) {
        Preferences later(path, "key");
        return Utils::KeychainItemWrapper(later, service).GetValue();
    };
    Preferences preferences(path, "key");
    Utils::KeychainItemWrapper secret(preferences, "login");
    secret.SetValue("open sesame");
    EXPECT_EQ(atNextStart("login"), "open sesame");
    EXPECT_EQ(atNextStart("chat"), "");
    secret.Reset();
    EXPECT_EQ(atNextStart("login"), "");
}

}  // namespace
