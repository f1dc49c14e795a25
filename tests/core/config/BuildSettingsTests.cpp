#include "core/config/BuildSettings.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <cstring>

#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "tests/core/TemporaryFolder.h"

using namespace Marrowvale;
using testing::HasSubstr;

namespace {

std::string LoadingFails(const std::filesystem::path& path) {
    try {
        BuildSettings::Load(path);
        return "";
    } catch (const Platform::DataError& error) {
        return error.what();
    }
}

TEST(BuildSettings, FirstRunCreatesADevelopmentSet) {
    const TemporaryFolder folder;
    const auto path = folder / "local" / "settings.json";
    const BuildSettings first = BuildSettings::LoadDevelopmentSet(path);
    const BuildSettings second = BuildSettings::LoadDevelopmentSet(path);
    EXPECT_EQ(first.passPhrase.size(), 16u);
    EXPECT_EQ(first.passPhrase, second.passPhrase);
    EXPECT_NE(first.passPhrase, BuildSettings::MakeDevelopmentSet().passPhrase);
    EXPECT_EQ(std::filesystem::status(path).permissions(), std::filesystem::perms(0600));

    // A file from an older version must keep its values, and settings that it doesn't contain yet must be added.
    Platform::WriteFile(path, R"({"passPhrase": "mine", "socialPort": 1})");
    const BuildSettings completed = BuildSettings::LoadDevelopmentSet(path);
    EXPECT_EQ(completed.passPhrase, "mine");
    EXPECT_EQ(completed.socialPort, 1);
    EXPECT_EQ(completed.nameSalt, BuildSettings::Load(path).nameSalt);
}

// Players would lose access to their account without the secrets in this file, so damage must be repaired.
TEST(BuildSettings, DevelopmentSetSurvivesDamage) {
    const TemporaryFolder folder;
    const auto path = folder / "settings.json";
    BuildSettings::LoadDevelopmentSet(path);
    const std::string good = Platform::ReadFile(path);
    for (const auto& file : {path, std::filesystem::path(path.string() + ".bkp")}) {
        const std::string before = Platform::ReadFile(file);
        for (const char* place : {"{", "\"preferencesKey\"", "\"nameSalt\": \"", "metagameUrl"}) {
            std::string changed = before;
            changed[changed.find(place) + std::strlen(place) - 1] ^= 1;
            Platform::WriteFile(file, changed);
            BuildSettings::LoadDevelopmentSet(path);
            EXPECT_EQ(Platform::ReadFile(path), good) << place;
        }
    }
    // After a power cut, the file may contain only its first half, or only zeros.
    for (const std::string& rest : {good.substr(0, good.size() / 2), std::string(good.size(), '\0')}) {
        Platform::WriteFile(path, rest);
        BuildSettings::LoadDevelopmentSet(path);
        EXPECT_EQ(Platform::ReadFile(path), good);
        EXPECT_EQ(Platform::ReadFile(path.string() + ".damaged"), rest);
    }
    // If the file was edited and isn't damaged, the changes must be kept.
    std::string edited = good;
    edited.replace(edited.find("2053"), 4, "2054");
    Platform::WriteFile(path, edited);
    EXPECT_EQ(BuildSettings::LoadDevelopmentSet(path).socialPort, 2054);
    // A typo must be reported. Restoring the file would silently undo the user's other changes.
    edited.erase(edited.find(",\n"), 1);
    Platform::WriteFile(path, edited);
    try {
        BuildSettings::LoadDevelopmentSet(path);
        ADD_FAILURE();
    } catch (const Platform::DataError& error) {
        EXPECT_THAT(error.what(), HasSubstr("settings.json: line 3"));
    }
    EXPECT_EQ(Platform::ReadFile(path), edited);
}

TEST(BuildSettings, RefusesAnIncompleteOrUnsafeSet) {
    const TemporaryFolder folder;
    const auto path = folder / "settings.json";
    BuildSettings::LoadDevelopmentSet(path);
    const std::string good = Platform::ReadFile(path);
    const auto failsWith = [&](const std::string& from, const std::string& to) {
        Platform::WriteFile(path, std::string(good).replace(good.find(from), from.size(), to));
        return LoadingFails(path);
    };
    EXPECT_THAT(failsWith("\"nameSalt\"", "\"x\""), HasSubstr("the field \"nameSalt\" is missing"));
    EXPECT_THAT(failsWith("127.0.0.1:8080/bundles", "example.com/bundles"), HasSubstr("bundlesUrl: only this machine"));
    EXPECT_THAT(failsWith("tcp://127.0.0.1", "tcp://127.example.com@1.2.3.4"),
                HasSubstr("metagameUrl: only this machine"));
    EXPECT_EQ(failsWith("http://127.0.0.1:8080/bundles", "https://example.com/bundles"), "");
    EXPECT_THAT(LoadingFails(folder / "none"), HasSubstr("cannot be opened"));
}

// Games must run without the server's secrets. Otherwise, people who run a server for others would have to give them
// the keys to all accounts.
TEST(BuildSettings, GamesNeedNoServerSecrets) {
    const TemporaryFolder folder;
    const auto path = folder / "settings.json";
    BuildSettings::LoadDevelopmentSet(path);
    boost::json::object set = Platform::Json::ParseDataFile(Platform::ReadFile(path)).as_object();
    for (const char* name : {"matchServerPassword", "linkedAccountsKey"}) {
        ASSERT_TRUE(set.erase(name));
        Platform::WriteFile(path, Platform::Json::Write(set));
        EXPECT_EQ(LoadingFails(path), "") << name;
    }
    set["preferencesKey"] = "";
    Platform::WriteFile(path, Platform::Json::Write(set));
    EXPECT_THAT(LoadingFails(path), HasSubstr("preferencesKey: is missing"));
}

// A player may install two copies of the game that were packaged by different people. Each copy needs the keys of its
// packager, but the key that encrypts the player's account must stay the same.
TEST(BuildSettings, PackagedGamesUseThePlayersOwnAccountKey) {
    const TemporaryFolder folder;
    std::string preferencesKey;
    for (int game = 0; game < 2; ++game) {
        const BuildSettings maker = BuildSettings::MakeDevelopmentSet();
        const auto given = Platform::Json::ParseDataFile(maker.WriteForPlayers()).as_object();
        const BuildSettings own = BuildSettings::LoadDevelopmentSet(folder / "settings.json", given);
        EXPECT_EQ(own.nameSalt, maker.nameSalt);
        EXPECT_EQ(own.scrambleByte, maker.scrambleByte);
        EXPECT_NE(own.matchServerPassword, maker.matchServerPassword);
        EXPECT_NE(own.preferencesKey, maker.preferencesKey);
        if (game == 0) preferencesKey = own.preferencesKey;
        EXPECT_EQ(own.preferencesKey, preferencesKey);
    }
}

TEST(BuildSettings, SettingsForPlayersContainNoServerSecrets) {
    const TemporaryFolder folder;
    BuildSettings server = BuildSettings::MakeDevelopmentSet();
    server.metagameUrl = "tcp://tennis.example.org:3233";
    server.metagameUseSsl = true;
    Platform::WriteFile(folder / "settings.json", server.WriteForPlayers());
    const BuildSettings theirs = BuildSettings::Load(folder / "settings.json");
    EXPECT_EQ(theirs.metagameUrl, server.metagameUrl);
    EXPECT_EQ(theirs.preferencesKey, server.preferencesKey);
    EXPECT_FALSE(theirs.matchServerPassword || theirs.linkedAccountsKey);
}

TEST(BuildSettings, SettingsForPlayersPointToTheServer) {
    const TemporaryFolder folder;
    // This server doesn't use the default ports. The settings for players must contain the ports at which the server
    // can be reached from outside, not the server's own ones.
    const BuildSettings own =
        BuildSettings::LoadDevelopmentSet(folder / "settings.json", {{"replayUrl", "http://127.0.0.1:8090/replay"},
                                                                     {"bundlesUrl", "http://localhost:8090/bundles"},
                                                                     {"mailboxUrl", "http://[::1]:8090/"},
                                                                     {"socialPort", 2054},
                                                                     {"ownSocialPort", 2054}});
    Platform::WriteFile(folder / "settings.json", "\xEF\xBB\xBF" + Platform::ReadFile(folder / "settings.json"));
    const auto script = Platform::AssetsFolder().parent_path() / "tools/serving/settings_of_players.py";
    const std::string command = "'" + script.string() + "' tennis.example.org PEM <'" +
                                (folder / "settings.json").string() + "' >'" + (folder / "players.json").string() + "'";
    ASSERT_EQ(std::system(command.c_str()), 0);
    const BuildSettings theirs = BuildSettings::Load(folder / "players.json");
    EXPECT_EQ(theirs.metagameUrl, "tcp://tennis.example.org:3233");
    EXPECT_EQ(theirs.replayUrl, "https://tennis.example.org/replay");
    EXPECT_EQ(theirs.bundlesUrl, "https://tennis.example.org/bundles");
    EXPECT_EQ(theirs.mailboxUrl, "https://tennis.example.org/");
    EXPECT_EQ(theirs.socialPort, 443);
    EXPECT_FALSE(theirs.ownSocialPort);
    EXPECT_EQ(theirs.nameSalt, own.nameSalt);
    EXPECT_EQ(theirs.serverCertificate, "PEM");
    EXPECT_FALSE(theirs.matchServerPassword || theirs.linkedAccountsKey);
}

}  // namespace
