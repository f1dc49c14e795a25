/*
 * Looks at the world once a step and creates input entities for each local player: throws,
 * receives, strokes, missed strokes and moves. The choices that vary come from one seeded random
 * source, so adding, removing or moving a draw shifts the later ones for the same seed. Each
 * helper checks the state of the player and the ball itself, and gives no input when its moment
 * hasn't come. One last pass writes the current rally on the inputs.
 */
#include "tests/gameplay/worlds/ScriptedPlayer.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/timers/TimeoutTicks.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay::Scripted {

ECSPlayerInputSystems::ECSPlayerInputSystems(const GameConfig& config, Contexts& contexts, int32_t seed)
    : config(config), contexts(contexts), timeToOpponentStrike(contexts.game(), contexts.input()), random(seed) {}

// `StampRally` has to stay last, because it writes the rally on inputs that the calls before it
// created.
void ECSPlayerInputSystems::Execute() {
    const GameEntity& ball = *contexts.game().GetGroup(GameMatcher::ECSBall).SingleEntity();
    for (const GameEntity* me :
         contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocal))) {
        Strike(*me, ball);
        Serve(*me, ball);
        Receive(*me, ball);
        Walk(*me);
    }
    timeToOpponentStrike.Execute();
    StampRally();
}

// Draws a new countdown on each step where no toss is possible, so it starts to run down when this
// player is free to serve. With `patience` at 5, the throw goes out on the fifth such step, and
// again on later steps until the state changes.
void ECSPlayerInputSystems::Serve(const GameEntity& me, const GameEntity& ball) {
    const bool isPending = !contexts.gameState()
                                .GetGroup(GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally,
                                                                  GameStateMatcher::ECSRetryServe))
                                .Empty();
    if (!me.hasECSServer() || me.hasECSServing() || me.isECSStroker() || ball.isECSInGame() || ball.hasECSServing() ||
        isPending) {
        patience = static_cast<int32_t>(Between(5, 40));
    } else if (--patience <= 0) {
        contexts.input().CreateEntity()->AddECSThrowInput(me.eCSClock().Tick, me.eCSPlayer().Id);
    }
}

// Repeats the request on each step until the ball has an expected receiver or the player's own
// state rules it out.
void ECSPlayerInputSystems::Receive(const GameEntity& me, const GameEntity& ball) {
    if (!ball.hasECSFlightState() || !ball.isECSInGame() || !ball.hasECSOwner() || ball.hasECSExpectedReceiver() ||
        ball.hasECSServing() || ball.hasECSStrokeContact()) {
        return;
    }
    if (me.isECSLockedMovement() || me.hasECSReceiver() || me.hasECSServing() || me.hasECSStrokeContact()) return;
    if (ball.eCSOwner().Id == me.eCSPlayer().Id) return;
    contexts.input().CreateEntity()->AddECSReceiveBallInput(me.eCSClock().Tick, me.eCSPlayer().Id, ball.eCSBall().Id);
}

// `reaction` is drawn again on each step without a pending stroke, then stays fixed for the
// contact. With a contact at tick 100, a tolerance of 6 ticks and a reaction of 2, stroke inputs
// go out from 102 to 106 until the player is stroking. A receiver who still hasn't struck reports
// that at 107.
void ECSPlayerInputSystems::Strike(const GameEntity& me, const GameEntity& ball) {
    if (!me.hasECSStrokeContact() || me.hasECSStroking() || !(me.hasECSReceiver() || me.hasECSServing())) {
        reaction = static_cast<int32_t>(Between(0, 4));
        return;
    }
    const int32_t tick = me.eCSClock().Tick;
    const int32_t contact = me.eCSStrokeContact().StrokeTick;
    const int32_t last = contact + TimeoutTicks(config.Parameters.StrokeTimeTolerance());
    if (tick == last + 1 && me.hasECSReceiver()) {
        contexts.input().CreateEntity()->AddECSNoStrokeInput(tick, me.eCSPlayer().Id);
    }
    if (tick < contact + reaction || tick > last) return;

    // Into the half of the opponent, or into the service box across.
    const GameStateEntity& gameState = *contexts.gameState().GetGroup(GameStateMatcher::ECSRules).SingleEntity();
    const ECSScoreComponent& score = gameState.eCSScore();
    ECSRules& rules = *gameState.eCSRules().Rules;
    const Team team = me.eCSTeam().Team;
    const Platform::Rect area = me.hasECSServing()
                                    ? rules.GetServeInboundsRect(score.ScoreTeamA, score.ScoreTeamB, team)
                                    : rules.GetRallyInboundsRect(team);
    // The offset is a fraction of the area's full size, so the edge is at 0.5. A spread of 0.35
    // stays inside; with 0.75 and a width of 8, the target lies up to 6 from the centre and the
    // edge at 4.
    const float spread = random.NextDouble() < 0.15 ? 0.75f : 0.35f;  // now and then out
    const Platform::Vector3 target{area.Center().x + area.width * Between(-spread, spread), 0.0f,
                                   area.Center().y + area.height * Between(-spread, spread)};
    const TrajectoryMath::WorldConstants air{1.0f, -9.8f, gameState.eCSCourtTerrain().TerminalVelocity()};
    const Platform::Vector3 velocity = TrajectoryMath::GetWorldSpaceInitialVelocity(
        air, me.eCSStrokeContact().StrokePoint, target, me.hasECSServing() ? Between(0.7f, 0.9f) : Between(1.1f, 1.6f));
    contexts.input().CreateEntity()->AddECSStrokeInput(tick, me.eCSPlayer().Id, ball.eCSBall().Id, velocity, target,
                                                       0.5f, velocity, 100.0f, 0.2f);
}

void ECSPlayerInputSystems::Walk(const GameEntity& me) {
    const bool isBlocked =
        !contexts.timeout()
             .GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSBlockMoveInput).NoneOf(TimeoutMatcher::ECSExpired))
             .Empty();
    // The draw comes last, so it is made only when the player is free to walk. About 3 in 100 of
    // those steps give a move.
    if (isBlocked || me.hasECSStroking() || me.isECSLockedMovement() || random.NextDouble() > 0.03) return;
    for (const GameStateEntity* area : contexts.gameState().GetEntitiesWithECSWalkArea(me.eCSPlayer().Id)) {
        const Platform::Rect& rect = area->eCSRect().Value;
        contexts.input().CreateEntity()->AddECSMoveInput(
            me.eCSClock().Tick, me.eCSPlayer().Id,
            {rect.x + rect.width * Between(0.1f, 0.9f), 0.0f, rect.y + rect.height * Between(0.1f, 0.9f)});
    }
}

// Covers just the kinds listed here, so a new kind of input must be added to the list to get its
// rally.
void ECSPlayerInputSystems::StampRally() {
    const int32_t rally =
        contexts.gameState().GetGroup(GameStateMatcher::ECSRallyCounter).SingleEntity()->eCSRallyCounter().Rally;
    for (InputEntity* input : contexts.input().GetGroup(InputMatcher::AnyOf(
             InputMatcher::ECSStrokeInput, InputMatcher::ECSNoStrokeInput, InputMatcher::ECSMoveInput,
             InputMatcher::ECSReceiveBallInput, InputMatcher::ECSThrowInput,
             InputMatcher::ECSTimeToOpponentStrikeInput))) {
        input->ReplaceECSRallyIdentifier(rally);
    }
}

}  // namespace Gameplay::Scripted
