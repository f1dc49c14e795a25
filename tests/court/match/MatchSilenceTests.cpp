#include "court/match/MatchSilence.h"

#include <gmock/gmock.h>

#include "net/metagame/NullMetagameClient.h"
#include "tests/core/TemporaryFolder.h"

namespace Gameplay {
namespace {

// A fake back-end connection that tests can interrupt.
class LosableClient final : public NullMetagameClient {
public:
    bool isLost = false;
    bool IsConnected() const override { return !isLost; }
    bool IsDisconnected() const override { return isLost; }
};

TEST(MatchSilence, EndRestoresTheFirstConnectionHandler) {
    TemporaryFolder folder;
    Platform::Engine engine;
    engine.application.temporaryCachePath = folder / "cache";
    AssetBundleLibrary bundles(engine, {});
    LosableClient metagame;
    const Utils::RemoteConfigurationUtil configuration;
    std::vector<std::string> ways;
    MatchSilence silence(bundles, metagame, configuration, [&](bool) { ways.push_back("restart"); });
    const auto leave = [&](bool restart) { ways.push_back(restart ? "exit to restart" : "exit"); };

    const auto first = metagame.Handler();
    silence.Begin();
    // Begin a rematch before the first match has ended, as the game does.
    silence.Begin();
    EXPECT_NE(metagame.Handler(), first);
    EXPECT_FALSE(bundles.AllowDownloads());
    silence.End(false, leave);
    EXPECT_EQ(metagame.Handler(), first);
    EXPECT_TRUE(bundles.AllowDownloads());

    silence.Begin();
    silence.End(true, leave);
    metagame.isLost = true;
    silence.End(false, leave);
    EXPECT_EQ(metagame.Handler(), first);
    EXPECT_THAT(ways, testing::ElementsAre("exit", "exit to restart", "restart"));
}

}  // namespace
}  // namespace Gameplay
