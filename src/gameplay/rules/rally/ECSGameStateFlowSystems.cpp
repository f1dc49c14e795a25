/*
 * Sets the order in which the rules are applied within a step. Components of the previous step are
 * removed first; then expired pauses lead to a new serve or the end of the game, the serve is set
 * up, and flights are judged before score, pause and court areas are updated. The systems pass on
 * their results as components of shared entities, so moving one of them changes what the later
 * ones see in the same step.
 */
#include "gameplay/rules/rally/ECSGameStateFlowSystems.h"

#include "gameplay/rules/rally/ECSFlightOutcomeSystem.h"
#include "gameplay/rules/rally/ECSRallyCounterSystem.h"
#include "gameplay/rules/rally/EndOfRallySystems.h"
#include "gameplay/rules/rally/GameStateCleanupSystems.h"
#include "gameplay/rules/rally/ServeSetupSystems.h"
#include "gameplay/rules/score/ECSIntermissionSystem.h"
#include "gameplay/rules/score/ECSOfficialReviewSystem.h"
#include "gameplay/rules/score/ECSScoreUpdateSystem.h"
#include "gameplay/rules/score/MatchStatsSystems.h"
#include "gameplay/rules/timers/FlightTimeoutSystems.h"
#include "gameplay/rules/timers/ServeTimeoutSystems.h"
#include "gameplay/simulation/court/ECSInboundsUpdateSystem.h"

namespace Gameplay {

namespace {

// Updates the areas where players may walk and where their shots must land. These areas depend on the score and on who
// serves. On the match server, these two change only after an input, after a timeout or between rallies, so the system
// is skipped in all other steps.
class ServerInboundsUpdateSystem final : public ECSInboundsUpdateSystem {
public:
    explicit ServerInboundsUpdateSystem(Contexts& contexts)
        : ECSInboundsUpdateSystem(contexts.game(), contexts.gameState()) {
        // One group with an entity in it is enough for the system to run.
        NeedsOneOf(
            contexts.input().GetGroup(InputMatcher::ECSApproved),
            contexts.timeout().GetGroup(TimeoutMatcher::ECSExpired),
            contexts.gameState().GetGroup(GameStateMatcher::ECSExpired),
            contexts.gameState().GetGroup(GameStateMatcher::AnyOf(
                GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe, GameStateMatcher::ECSIntermission)));
    }
};

}  // namespace

ECSGameStateFlowSystems::ECSGameStateFlowSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Game State Flow Systems") {
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();
    TimeoutContext& timeout = contexts.timeout();
    // Must come before the systems that add ECSStartRally or ECSRetryServe. Any later, it would
    // remove them before the serve is set up.
    Add<ECSGameStateCleanupSystems>(contexts);
    Add<ECSEndServeSystem>(game, gameState);
    Add<ECSEndRallySystem>(gameState);
    // Runs after the two systems that request a further serve, but before the one that starts the
    // first rally. The first serve is therefore not counted and keeps the number 0; the cleanup
    // removes its ECSStartRally before the counter runs again.
    Add<ECSRallyCounterSystem>(gameState);
    Add<ECSStartRallyWhenGameStartsSystem>(gameState);
    Add<ECSStartRallySystem>(game, gameState);
    Add<ECSRetryServeSystem>(game, gameState);
    // Needs the ECSServer that ECSStartRallySystem has just assigned, since it decides who is
    // placed as server and who as receiver.
    Add<ECSServePositionEnforceSystem>(game, gameState);
    Add<ECSServeReceiverStateSystem>(game, gameState);
    Add<ECSServeStateBroadcastSystem>(game, gameState, contexts.remoteState());
    Add<ECSStrokeTimeoutSystem>(game, timeout);
    // Runs after the broadcast, which also reacts to ECSThrowMissed and would otherwise miss it.
    Add<ECSThrowMissedCleanupSystem>(gameState);
    Add<ECSFlightOutcomeSystem>(game, gameState, timeout);
    Add<ECSIndividualMatchStatsSystems>(contexts);
    Add<ECSServeTimeoutSystems>(config, contexts);
    Add<ECSOfficialReviewSystem>(config, game, gameState);
    Add<ECSScoreUpdateSystem>(gameState);
    Add<ECSIntermissionSystem>(config, gameState);
    Add<ServerInboundsUpdateSystem>(contexts);
}

}  // namespace Gameplay
