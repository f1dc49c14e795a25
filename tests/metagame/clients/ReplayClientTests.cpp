#include "core/config/Defines.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "tests/core/HttpTestServer.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

using testing::ElementsAre;

std::string ReplayFile(const std::string& matchId) {
    Gameplay::ReplayInfo replay;
    replay.gameplayVersion = 1;
    replay.replayVersion = Marrowvale::Defines::replayVersion;
    replay.hash = "ours";
    replay.matchData.matchId = matchId;
    replay.matchData.profiles.resize(2);
    const auto bytes = Gameplay::ReplaySerializerUtil::Serialize(replay);
    return {bytes.begin(), bytes.end()};
}

TEST_F(ClientsTest, NewReplayRequestCancelsThePreviousOne) {
    HttpTestServer server(
        [](const auto& request) { return HttpTestServer::Response{.body = ReplayFile(request.target)}; });
    const auto client = Open("ann").Clients().CreateReplayClient();
    std::vector<std::string> shown;
    const auto ask = [&](const char* path, const char* hash = "ours") {
        client->GetReplay(
            server.Url(path), hash,
            [&](const Gameplay::ReplayInfo& replay) { shown.push_back(replay.matchData.matchId); },
            [&](const std::string&) { shown.emplace_back("failed"); });
    };
    const auto isShown = [&](size_t count) { return PassUntil([&] { return shown.size() == count; }); };

    ask("/a");
    ask("/b");
    ask("/b");
    ASSERT_TRUE(isShown(1));
    ask("/a");  // downloaded, because the first request was cancelled
    ASSERT_TRUE(isShown(2));
    ask("/b");  // comes from the cache
    EXPECT_THAT(shown, ElementsAre("/b", "/a", "/b"));

    ask("/c");
    ask("/a");
    ask("/c");  // downloaded, because the request for "/a" cancelled it
    ASSERT_TRUE(isShown(5));
    ask("/d", "of another version");
    ASSERT_TRUE(isShown(6));
    EXPECT_THAT(shown, ElementsAre("/b", "/a", "/b", "/a", "/c", "failed"));
}

}  // namespace
}  // namespace Metagame
