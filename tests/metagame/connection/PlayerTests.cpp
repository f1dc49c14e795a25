#include "metagame/connection/Player.h"

#include <gtest/gtest.h>

#include "tests/core/TemporaryFolder.h"

namespace Metagame {
namespace {

TEST(Player, KeepsAnAccountForEachEnvironment) {
    const TemporaryFolder folder;
    Marrowvale::Preferences preferences(folder / "preferences", "key");
    EXPECT_TRUE(Player(preferences, "production").Save("secret", "ana"));
    const Marrowvale::Preferences stored(folder / "preferences", "key");
    EXPECT_EQ(stored.GetString("production_publicId"), "ana");

    Player player(preferences, "production");
    EXPECT_TRUE(player.HasServerAccount());
    EXPECT_EQ(player.AccessToken(), "secret");
    EXPECT_FALSE(Player(preferences, "dev").HasServerAccount());
    player.Clear();
    EXPECT_TRUE(player.HasServerAccount()) << "the account can be used until the program ends";
    EXPECT_FALSE(Player(preferences, "production").HasServerAccount());
}

TEST(Player, KeepsAccountsThatItStartedOverFrom) {
    const TemporaryFolder folder;
    Marrowvale::Preferences preferences(folder / "preferences", "key");
    const auto formerOf = [&](const char* environment) {
        const Marrowvale::Preferences stored(folder / "preferences", "key");
        std::string accounts;
        for (const auto& [token, id] : Player(preferences, environment).FormerAccounts())
            accounts += token + "=" + id + " ";
        return accounts;
    };
    for (const std::string id : {"ana", "ben"}) {
        Player player(preferences, "production");
        player.Save("secret of " + id, id);
        EXPECT_TRUE(player.StartOver());
        EXPECT_FALSE(Player(preferences, "production").HasServerAccount());
    }
    EXPECT_EQ(formerOf("production"), "secret of ben=ben secret of ana=ana ");
    EXPECT_EQ(formerOf("dev"), "");

    Player(preferences, "production").Save("secret of cleo", "cleo");
    Player player(preferences, "production");
    EXPECT_TRUE(player.ReturnTo(player.FormerAccounts().back()));
    EXPECT_EQ(Player(preferences, "production").AccessToken(), "secret of ana");
    EXPECT_EQ(formerOf("production"), "secret of cleo=cleo secret of ben=ben ");
}

TEST(Player, SocialIdDependsOnTheSecretToken) {
    const TemporaryFolder folder;
    Marrowvale::Preferences preferences(folder / "preferences", "key");
    const auto idOf = [&](const char* token, const char* publicId) {
        return Player(preferences, "test", token, publicId).NakamaAuthId();
    };
    // The expected id is a well-known test value: the HMAC-SHA-256 of this sentence with the key "key".
    EXPECT_EQ(idOf("key", "The quick brown fox jumps over the lazy dog"),
              "97yD9DBThCSxMpjmqm+xQ+9NWaFJRhdZl0edvC0aPNg=");
    EXPECT_NE(idOf("key", "ana"), idOf("other key", "ana"));
    EXPECT_EQ(idOf("", "ana"), "");
}

}  // namespace
}  // namespace Metagame
