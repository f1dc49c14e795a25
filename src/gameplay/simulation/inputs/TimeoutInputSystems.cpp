/*
 * Answers in place of players whose time is over, and dates each answer with their estimated tick.
 * Expired timeout entities trigger both systems, and the results are of the ECSPre kinds, separate
 * from ECSNoStrokeInput and ECSReceiveBallInput. While inputs of its kind exist, a system starts
 * no new batch, so they must be gone before the next timeout can be answered.
 */
#include "gameplay/simulation/inputs/TimeoutInputSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

namespace {

// Players have an ECSClock too, so ECSGlobalClock is needed to select the one clock that
// SingleEntity expects.
constexpr auto GlobalClock = GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock);

// Estimates the player's current tick: the last tick that the server has simulated for the player, plus the ticks since
// their last input arrived.
int32_t PresentTick(const GameEntity& player, const Ecs::Group<GameEntity>& globalClock) {
    // With the global clock at 500, the last input received at 480 and the player's clock at 200,
    // the silence is 20 ticks and the result is 220.
    const int32_t silence =
        globalClock.SingleEntity()->eCSClock().Tick - player.eCSReceivedInputServerTimestamp().ServerTick;
    return player.eCSClock().Tick + silence;
}

}  // namespace

ECSNoStrokeCreateOnTimeoutSystem::ECSNoStrokeCreateOnTimeoutSystem(GameContext& game, TimeoutContext& timeout,
                                                                   InputContext& input)
    : input(input),
      globalClock(game.GetGroup(GlobalClock)),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSReceivedInputServerTimestamp)
                                .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServer))),
      missedWindows(Needs(timeout.GetGroup(TimeoutMatcher::AllOf(
          TimeoutMatcher::ECSFlightTimeout, TimeoutMatcher::ECSFlightState, TimeoutMatcher::ECSStrokable,
          TimeoutMatcher::ECSExpired, TimeoutMatcher::ECSStrokeContact, TimeoutMatcher::ECSOwner)))),
      pending(input.GetGroup(InputMatcher::ECSPreNoStrokeInput)) {}

void ECSNoStrokeCreateOnTimeoutSystem::Execute() {
    if (missedWindows.Empty() || !pending.Empty()) return;
    for (const GameEntity* player : players) {
        input.CreateEntity()->AddECSPreNoStrokeInput(PresentTick(*player, globalClock), player->eCSPlayer().Id);
    }
}

ECSReceivePositionCreateOnTimeoutSystem::ECSReceivePositionCreateOnTimeoutSystem(GameContext& game,
                                                                                 TimeoutContext& timeout,
                                                                                 InputContext& input)
    : game(game),
      input(input),
      globalClock(game.GetGroup(GlobalClock)),
      missedReports(Needs(timeout.GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSReceivePositionTimeout, TimeoutMatcher::ECSExpired)))),
      pending(input.GetGroup(InputMatcher::ECSPreReceiveBallInput)) {}

void ECSReceivePositionCreateOnTimeoutSystem::Execute() {
    for (const TimeoutEntity* missed : missedReports) {
        // Tested anew for each timeout, because the inputs made for one report block the next. The
        // inner loop doesn't test, so all eligible players of a team get theirs.
        if (!pending.Empty()) return;
        // The names bind by position, so the order of the component's fields matters: first the
        // ball, then the team.
        const auto [ballId, team] = missed->eCSReceivePositionTimeout();
        for (const GameEntity* player : game.GetEntitiesWithECSTeam(team)) {
            // PresentTick reads the timestamp, so members of the team without one are skipped.
            if (!player->hasECSPlayer() || !player->hasECSReceivedInputServerTimestamp()) continue;
            input.CreateEntity()->AddECSPreReceiveBallInput(PresentTick(*player, globalClock), player->eCSPlayer().Id,
                                                            ballId);
        }
    }
}

}  // namespace Gameplay
