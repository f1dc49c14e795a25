#include "gameplay/sync/server/ECSInputServerSystem.h"

#include "core/logging/Enrichers.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/rules/timers/TimeoutTicks.h"
#include "gameplay/simulation/stroking/StrokeWindow.h"

namespace Gameplay {

namespace {

constexpr auto IsAlwaysAllowed = [](const GameEntity&, const auto&) { return true; };

}  // namespace

ECSInputServerSystem::ECSInputServerSystem(const GameConfig& config, InputContext& input, GameContext& game,
                                           TimeoutContext& timeout, GameStateContext& gameState,
                                           const std::string& region, const std::string& tourId)
    : config(config),
      input(input),
      game(game),
      timeout(timeout),
      released(input,
               []<class Kind>() { return InputMatcher::AllOf(Kind::preInput).NoneOf(InputMatcher::ECSWaiting); }),
      balls(game.GetGroup(GameMatcher::ECSBall)),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))),
      strokableFlights(
          timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSFlightTimeout, TimeoutMatcher::ECSStrokable)
                               .NoneOf(TimeoutMatcher::ECSExpired))),
      unstrokableFlights(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSFlightTimeout)
                                              .NoneOf(TimeoutMatcher::ECSExpired, TimeoutMatcher::ECSStrokable))),
      rallyEnded(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSFault, GameStateMatcher::ECSLet))),
      servePending(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSServe, GameStateMatcher::ECSFixedTimer))),
      rejections(Logger::ForContext(std::make_shared<Marrowvale::FieldEnricher>(
          Marrowvale::FieldEnricher::Fields{{"region", region}, {"tourId", tourId}}))) {}

template <class Kind, class Rule>
void ECSInputServerSystem::Judge(const char* name, const Rule& isAllowed) {
    for (InputEntity* entity : released.Of<Kind>()) {
        const auto& preInput = ComponentOf<typename Kind::PreInput>(*entity, Kind::preInput);
        if (isAllowed(*game.GetEntitiesWithECSPlayer(preInput.OwnerId).SingleEntity(), preInput)) {
            entity->setECSApproved(true);
        } else {
            Reject(*entity, preInput.SimulationTick, preInput.OwnerId, name);
        }
    }
}

void ECSInputServerSystem::Execute() {
    rejections.EndStep();
    if (input.Count() == 0) return;
    Judge<EmojiKind>("emoji", IsAlwaysAllowed);
    Judge<ForfeitKind>("forfeit", IsAlwaysAllowed);
    Judge<StrokeKind>("stroke", [this](const GameEntity& player, const ECSPreStrokeInputComponent& stroke) {
        return AllowsStroke(player, stroke.SimulationTick);
    });
    Judge<NoStrokeKind>("no stroke", [this](const GameEntity& player, const auto&) {
        return (player.hasECSReceiver() || player.hasECSServing()) && !unstrokableFlights.Empty();
    });
    Judge<MoveKind>("move", [this](const GameEntity& player, const auto&) { return AllowsMove(player); });
    Judge<ThrowKind>("throw", [this](const GameEntity& player, const auto&) { return AllowsThrow(player); });
    Judge<ReceiveBallKind>("receive ball",
                           [this](const GameEntity& player, const auto&) { return AllowsReceiveBall(player); });
    Judge<TimeToOpponentStrikeKind>("'time to opponent stroke'", [this](const GameEntity& player, const auto&) {
        return AllowsTimeToOpponentStrike(player);
    });
}

void ECSInputServerSystem::Reject(InputEntity& rejected, int32_t simulationTick, int32_t ownerId, const char* name) {
    const int32_t receivedAt =
        rejected.hasECSReceivedInputServerTimestamp() ? rejected.eCSReceivedInputServerTimestamp().ServerTick : -1;
    rejections.Warn(ownerId,
                    "Reject input of type " + std::string(name) +
                        " for player {OwnerId} at global tick {globalTick}, received at global tick "
                        "{receivedAtGlobalTick}, sim tick {SimulationTick}",
                    ownerId, globalClock.SingleEntity()->eCSClock().Tick, receivedAt, simulationTick);
    rejected.setECSRejected(true);
    InputEntity* identity = input.CreateEntity();
    identity->AddECSPreIdentityInput(simulationTick, ownerId);
    identity->setECSApproved(true);
}

// Returns true if the stroke will start a swing. An approved stroke cancels the timeout of the ball's flight, so
// without a swing, no timer would be running, and the rally would never end. The stroke's tick must be later than the
// player's current tick and within the player's stroke window, which opens when the ball arrives.
//
// Clients choose the ticks of their inputs, so the ball must also have arrived according to the match server's own
// clock.
bool ECSInputServerSystem::AllowsStroke(const GameEntity& player, int32_t simulationTick) const {
    if (!player.hasECSReceiver() && !player.hasECSServing()) return false;
    if (strokableFlights.Empty() || !player.hasECSStrokeContact()) return false;
    const int32_t first = player.eCSStrokeContact().StrokeTick;
    const int32_t last = first + StrokeWindowTicks(player, config.Parameters);
    if (simulationTick <= player.eCSClock().Tick || simulationTick < first || simulationTick > last) return false;
    // For a serve, skip the check against the match server's clock, because a toss that was lost and resent arrives
    // right before its stroke.
    if (player.hasECSServing()) return true;
    constexpr int32_t Grace = 2;
    const float tolerance = GameplayParamsAsset::StrokeToleranceForEntity(player, config.Parameters);
    const int32_t window = TimeoutTicks(config.Parameters.LatencyTolerance() + tolerance) + Grace;
    for (const TimeoutEntity* flight : strokableFlights) {
        if (flight->eCSFixedTimer().Ticks <= window) return true;
    }
    return false;
}

// Players who are serving or receiving a ball can't choose where to walk until their stroke begins.
bool ECSInputServerSystem::AllowsMove(const GameEntity& player) const {
    return !player.isECSLockedMovement() || player.hasECSStroking() ||
           !input.GetEntitiesWithECSPreStrokeInput(player.eCSPlayer().Id).Empty();
}

bool ECSInputServerSystem::AllowsThrow(const GameEntity& player) const {
    return player.hasECSServer() && !player.hasECSServing() && !player.isECSStroker() && !servePending.Empty();
}

bool ECSInputServerSystem::AllowsReceiveBall(const GameEntity& player) const {
    const GameEntity& ball = *balls.SingleEntity();
    return !timeout.GetEntitiesWithECSReceivePositionTimeout(player.eCSTeam().Team).Empty() &&
           !player.isECSLockedMovement() && ball.isECSInGame() && ball.eCSOwner().Id != player.eCSPlayer().Id &&
           rallyEnded.Empty();
}

bool ECSInputServerSystem::AllowsTimeToOpponentStrike(const GameEntity& player) const {
    return (balls.SingleEntity()->isECSInGame() || player.hasECSServer()) && !player.hasECSTimeToOpponentStrike();
}

}  // namespace Gameplay
