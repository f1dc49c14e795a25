/*
 * Tests the life of a Bullseye session through the router: joining, changing connections, leaving,
 * reporting the score and being removed. The fixture requests one match, and the router calls
 * CreateWorld, which supplies a bare game loop and remembers the session. The tests then call the
 * session directly, let simulated seconds pass, and read what was reported from the fake remote.
 */
#include "server/bullseye/BullseyeMatchServer.h"

#include <gmock/gmock.h>

#include "core/net/PitayaCodes.h"
#include "gameplay/rules/loop/ServerGameLoopController.h"
#include "match/building/MatchBelongings.h"
#include "net/messages/InputMessage.h"
#include "tests/server/ServerFixture.h"

using namespace Server;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Runs a Bullseye match without game logic, so that only the session is tested: how the player joins and leaves, and
// how the match ends.
class BullseyeMatchTest : public ServerFixture {
protected:
    BullseyeMatchTest() {
        router.ReceivedCreateBullseyeMatch({"ann-token", "match-1", 3, "ann-private", "ann-id", {"character-alma"}});
    }
    // This body runs before the members are destroyed, so the router and the scene still take part
    // in the last frame.
    ~BullseyeMatchTest() override { Frame(); }

    GameMatch CreateWorld(BullseyeMatchServer& newSession) {
        session = &newSession;
        // There is no game logic to count points, so a fixed score of 40 marks an end that was
        // caused by the timeout.
        session->OnDisconnectionTimeout = [this] { session->SendGameEnd(40); };
        auto& loop = engine.scenes.Create("Loop").Add<Gameplay::ServerGameLoopController>();
        const auto belongings = std::make_shared<Gameplay::MatchBelongings>(services, remoteConfig);
        // The loop shares the ownership of the belongings, which keeps them alive after this
        // method returns.
        loop.belongings = belongings;
        return {loop, *belongings};
    }
    bool IsOver() const { return router.GetMatchesCount() == 0; }

    Platform::Scene& scene = engine.scenes.Add("ServerScene");
    BullseyeMatchServer* session = nullptr;
    MatchRouter router{
        {services,
         settings,
         server,
         remote,
         endHandlers,
         scene,
         nullptr,
         {},
         [this](const auto&, BullseyeMatchServer& newSession, const auto&) { return CreateWorld(newSession); }}};
};

TEST_F(BullseyeMatchTest, EndsWhenThePlayerWasAwayTooLong) {
    // Stays below the time allowed for joining. The next test shows that the match is cancelled by
    // 10.1 seconds.
    Pass(9);
    session->AddConnection("ann-token", 1, false);
    Pass(400);
    // The second connection opens before the first one closes, so the player isn't away during the
    // next 400 seconds.
    session->AddConnection("ann-token", 2, false);
    session->RemoveConnection(1, true);
    Pass(400);
    session->RemoveConnection(2, true);
    Pass(100);
    session->AddConnection("ann-token", 3, false);
    Pass(50);
    session->RemoveConnection(3, true);
    // The report must come between 190 and 192 seconds after this departure. The earlier absence
    // of 100 seconds, which was ended by a new connection, didn't trigger it.
    Pass(190);
    EXPECT_THAT(remote.bullseyeEnds, IsEmpty());
    Pass(2);
    EXPECT_THAT(remote.bullseyeEnds, ElementsAre(testing::Pair("ann-private", 40)));
    EXPECT_FALSE(IsOver()) << "the player may still come back for the result";
    Pass(121);
    EXPECT_TRUE(IsOver());
    EXPECT_THAT(remote.cancelled, IsEmpty());
}

TEST_F(BullseyeMatchTest, IsCancelledIfThePlayerNeverJoins) {
    Pass(10.1);
    EXPECT_TRUE(IsOver());
    EXPECT_THAT(remote.bullseyeEnds, IsEmpty());
    EXPECT_THAT(remote.cancelled, ElementsAre("match-1"));
    EXPECT_THAT(remote.absent, ElementsAre("ann-id"));
}

TEST_F(BullseyeMatchTest, ReportsItsEndOnceAndStaysUntilThePlayerLeaves) {
    int inputs = 0;
    session->OnInput = [&](const auto&) { ++inputs; };
    session->AddConnection("ann-token", 1, false);
    session->ReceivedReadyForMatch(1);
    EXPECT_TRUE(session->World.GameLoop()->Object().IsActive());
    session->ReceivedInputs({}, 1);
    // Connection 2 was never added, so its input must not reach the handler.
    session->ReceivedInputs({}, 2);
    EXPECT_EQ(inputs, 1);

    session->SendGameEnd(70);
    // The second end is ignored, which leaves a single report.
    session->SendGameEnd(90);
    // The player is still connected, so the match stays however long the result is shown.
    Pass(400);
    EXPECT_EQ(remote.bullseyeEnds.size(), 1u);
    EXPECT_FALSE(IsOver());
    session->RemoveConnection(1, true);
    EXPECT_TRUE(session->CanBeDestroyed());
}

// A player may look at the result for hours, but a server that is shutting down must not wait for them.
TEST_F(BullseyeMatchTest, DoesNotDelayTheServersShutdown) {
    session->AddConnection("ann-token", 1, false);
    session->ReceivedReadyForMatch(1);
    session->SendGameEnd(70);
    Pass(400);
    EXPECT_FALSE(IsOver());
    // From here on, the connected player no longer keeps the match alive, and it is gone within 31
    // seconds.
    router.Finish();
    Pass(31);
    EXPECT_TRUE(IsOver());
}

}  // namespace
