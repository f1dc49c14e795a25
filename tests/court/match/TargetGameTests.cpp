#include <gmock/gmock.h>

#include "court/modes/bullseye/BullseyeClientFlowSystems.h"
#include "court/modes/bullseye/ECSBullseyeClientStateSystem.h"
#include "ecs/generated/components/bullseye.h"
#include "gameplay/simulation/bullseye/BullseyeGameFlowSystems.h"
#include "match/building/MatchManager.h"
#include "metagame/caches/account/PlayerMatchProfile.h"
#include "net/messages/BullseyeMessages.h"
#include "net/messages/SessionMessages.h"
#include "tests/court/match/LocalMatchTest.h"
#include "tests/court/match/SpokenClient.h"

namespace Gameplay {
namespace {

// While a player is disconnected, the match server continues the target game without them. When they return, they must
// see the final result.
TEST_F(LocalMatchTest, ReturningPlayerSeesTheResultOfTheTargetGame) {
    // Use frames of equal length, so that the match runs a step in each of them.
    frames.uneven.reset();
    enum class Away { SinceTheLastRound, WhileItsResultCame, WithTheProgram };
    for (const Away away : {Away::SinceTheLastRound, Away::WhileItsResultCame, Away::WithTheProgram}) {
        SCOPED_TRACE(static_cast<int>(away));
        ECSBullseyeClientStateSystem* connection = nullptr;
        std::vector<int32_t> scores;
        const PresentationPart part = [&](MatchPresentation& presentation) {
            Contexts& contexts = presentation.contexts;
            connection = &presentation.rows.Add<ECSBullseyeClientStateSystem>(contexts);
            presentation.rows.Add<ECSBullseyeClientDisconnectedSystem>(contexts);
            presentation.rows.Add<ECSBullseyeGameEndingSystem>(
                contexts.game(), contexts.gameState(),
                [&](const ECSBullseyeEndMatchMessageComponent& end) { scores.push_back(end.Score); });
        };
        Server::GameMatch world = MatchManager(match).CreateBullseyeMatch(
            {}, *Metagame::CreateProfile(caches->PlayerCache, caches->PlayerInventoryCache), true, {part});
        world.Start();
        GameStateEntity& state =
            *world.Contexts().gameState().GetGroup(GameStateMatcher::ECSBullseyeMatchSetup).SingleEntity();
        auto& server = dynamic_cast<SpokenClient&>(connection->Attach(std::make_unique<SpokenClient>()));
        const auto tellEnd = [&] {
            server.handlers.Call(Server::BullseyeEndMatchMessage{40, 2, "match"});
            Pass(0.1);
        };
        server.handlers.Call(Server::JoinMatchMessage());
        if (away != Away::WithTheProgram) {
            state.setECSBullseyeStateRoundPrepare(false);
            state.setECSBullseyeStateRoundEnding(true);
            server.OnDisconnectedHandler();
            Pass(0.1);
            server.OnReconnectedHandler();
            if (away == Away::WhileItsResultCame) tellEnd();
        }
        Pass(0.1);
        tellEnd();
        tellEnd();
        EXPECT_THAT(scores, testing::ElementsAre(40));

        connection->Attach(std::make_unique<SpokenClient>());
        state.setECSBullseyeStateGameEnding(true);
        Pass(0.1);
        EXPECT_EQ(scores.size(), 1u) << "the old result must not appear in the next game";
        world.Destroy();
        Pass(0.1);
    }
}

}  // namespace
}  // namespace Gameplay
