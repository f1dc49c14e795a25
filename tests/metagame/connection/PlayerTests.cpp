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
