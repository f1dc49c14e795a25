/*
 * Follows a ball through the air with timeout entities, from the toss or stroke until the point
 * can be called. A toss or stroke creates a timeout that holds copies of the ball's flight state
 * and owner. The receiver's report then sets a new remaining time, a reported miss ends it early,
 * and the next stroke or serve setup destroys it. ECSStrokeTimeoutSystem takes the expired ones
 * and either creates a follow-up timeout or marks them as decisive. The flags ECSStrokable,
 * ECSDecisive and ECSThrow select the groups an entity belongs to, so changing one changes which
 * system handles it next.
 */
#include "gameplay/rules/timers/FlightTimeoutSystems.h"

#include <algorithm>
#include <cmath>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/rules/timers/ReceivePositionTimeoutSystems.h"
#include "gameplay/rules/timers/TimeoutTicks.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace {

constexpr auto InPlay = GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSInGame);

// Adds a copy of a whole component to a timeout. The index must belong to the type Component: the
// cast from void* hides a mismatch from the compiler.
template <class Component>
void AddCopy(TimeoutEntity& target, int index, const Component& component) {
    void* copy = target.MakeComponent(index);
    *static_cast<Component*>(copy) = component;
    target.AddComponent(index, copy);
}

// Creates a timeout for the flight of a ball. `flying` is either the ball or another timeout for the same flight.
template <class Flying>
TimeoutEntity& Follow(const Flying& flying, int32_t ballId, int32_t ticks, TimeoutContext& context) {
    TimeoutEntity& timeout = *context.CreateEntity();
    // The same number goes into both components, but only the timer counts down. The difference
    // between them is the time elapsed, which ECSFlightTimeoutUpdateSystem needs.
    timeout.AddECSFlightTimeout(ballId, ticks);
    timeout.AddECSFixedTimer(ticks);
    timeout.setECSDestroyWhenExpired(true);
    AddCopy(timeout, TimeoutComponentsLookup::ECSFlightState, flying.eCSFlightState());
    // ECSStrokeTimeoutSystem later looks up the player by this id, without going back to the ball.
    timeout.AddECSOwner(flying.eCSOwner().Id);
    timeout.setECSInGame(flying.isECSInGame());
    return timeout;
}

// Stores the outcome of a stroke in its timeout. Here, ECSValidTrajectory only means that the ball lands in bounds. In
// the ball's own entity, it also means that the ball crosses the net.
void MarkShot(TimeoutEntity& timeout, bool landsInbounds, bool isService) {
    timeout.setECSLandInbounds(landsInbounds);
    timeout.setECSValidTrajectory(landsInbounds);
    timeout.setECSService(isService);
}

// Returns how late a stroke may arrive, in ticks after the moment for which the receiver planned it.
int32_t ToleranceTicks(const GameConfig& config, const GameEntity& ball) {
    // Adds the seconds before converting, so that rounding down happens only once. If a step were
    // 0.02 s, 0.05 s and 0.036 s would give 4 ticks together, but 2 + 1 = 3 if converted
    // separately.
    return TimeoutTicks(config.Parameters.LatencyTolerance() +
                        GameplayParamsAsset::StrokeToleranceForEntity(ball, config.Parameters));
}

// The maximum time, in seconds, that a rally waits for a ball in flight.
constexpr float LongestFlight = 15.0f;

// Converts the trajectory's own time to real seconds. For example, 6 s on the trajectory with a
// power of 2 and a time scale of 0.5 take 6 / 2 / 0.5 = 6 s.
float SecondsTillOutOfGame(const ECSFlightStateComponent& flight, const ECSTimeScaleComponent& timeScale) {
    const float seconds = flight.Trajectory().TimeTillBallOutOfGame() / flight.Constants.Power / timeScale.Factor;
    // Besides capping long flights, fmin returns LongestFlight if the division gave NaN, so the
    // timeout always has an upper limit.
    return std::fmin(seconds, LongestFlight);
}

}  // namespace

ECSFlightTimeoutUpdateSystem::ECSFlightTimeoutUpdateSystem(const GameConfig& config, GameContext& game,
                                                           InputContext& input, TimeoutContext& timeout)
    : config(config),
      game(game),
      reports(
          Needs(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreReceiveBallInput, InputMatcher::ECSApproved)))),
      flights(
          Needs(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSFixedTimer, TimeoutMatcher::ECSFlightTimeout)
                                     .NoneOf(TimeoutMatcher::ECSPaused)))) {}

// A report only triggers the update; its content isn't read here. The planned contact comes from
// the ball, so it must already be stored there when this system runs.
void ECSFlightTimeoutUpdateSystem::Execute() {
    if (reports.Empty()) return;
    for (TimeoutEntity* flight : flights) {
        // Update each timeout only once, even if several reports arrive. An updated timeout has an ECSStrokeContact.
        // The timeout for the rest of a missed ball's flight has one from the start, so it's never updated.
        if (!flight->hasECSStrokeContact()) Update(*flight);
    }
}

void ECSFlightTimeoutUpdateSystem::Update(TimeoutEntity& flight) const {
    const auto [ballId, ticksDuration] = flight.eCSFlightTimeout();
    const GameEntity& ball = *game.GetEntitiesWithECSBall(ballId).SingleEntity();
    // Without a contact on the ball, the receiver can't reach it. The timer keeps running
    // unchanged, and its end decides the point.
    if (!ball.hasECSStrokeContact()) {
        flight.setECSDecisive(true);
        return;
    }
    const ECSStrokeContactComponent& contact = ball.eCSStrokeContact();
    // For example, if the timeout began with 100 ticks and 90 are left, 10 have elapsed. With a
    // contact at tick 40 and a tolerance of 5 ticks, 40 - 10 + 5 = 35 ticks remain. If that moment
    // has already passed, the result is 0, not negative.
    const int32_t elapsed = ticksDuration - flight.eCSFixedTimer().Ticks;
    const int32_t left = std::max(contact.TicksFromInitialPosition - elapsed + ToleranceTicks(config, ball), 0);
    flight.ReplaceECSFixedTimer(left);
    flight.ReplaceECSFlightTimeout(ballId, left);
    flight.setECSStrokable(true);
    // This copy marks the timeout as updated, and GetFlightTimeoutDuration() needs it if the ball
    // is missed.
    AddCopy(flight, TimeoutComponentsLookup::ECSStrokeContact, contact);
    // While the ball is in play, the window stays undecisive, so that a stroke can still cancel
    // it. Once the ball is out of play, the end of the window decides the point.
    flight.setECSDecisive(!ball.isECSInGame());
}

ECSFlightTimeoutUpdateOnStrokeMissSystem::ECSFlightTimeoutUpdateOnStrokeMissSystem(InputContext& input,
                                                                                   TimeoutContext& timeout)
    : misses(Needs(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreNoStrokeInput, InputMatcher::ECSApproved)))),
      windows(
          Needs(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSFixedTimer, TimeoutMatcher::ECSFlightTimeout,
                                                       TimeoutMatcher::ECSStrokable)
                                     .NoneOf(TimeoutMatcher::ECSPaused)))) {}

void ECSFlightTimeoutUpdateOnStrokeMissSystem::Execute() {
    if (misses.Empty()) return;
    for (TimeoutEntity* window : windows) {
        window->ReplaceECSFixedTimer(0);
        // Sets the component directly instead of waiting for the timer system, so the window
        // counts as expired from this moment.
        window->setECSExpired(true);
    }
}

ECSStrokeFlightTimeoutCancelSystem::ECSStrokeFlightTimeoutCancelSystem(GameContext& game, InputContext& input,
                                                                       TimeoutContext& timeout)
    : strokes(Needs(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreStrokeInput, InputMatcher::ECSApproved)))),
      ballsInGame(game.GetGroup(InPlay)),
      undecisive(Needs(timeout.GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSFlightTimeout).NoneOf(TimeoutMatcher::ECSDecisive)))) {}

// Decisive timeouts survive a stroke: their outcome no longer depends on anyone striking the ball.
// Nothing is cancelled either if no ball is in play. The timeout for the new flight isn't created
// here, but when the stroke's ECSStrokeDelay expires.
void ECSStrokeFlightTimeoutCancelSystem::Execute() {
    if (strokes.Empty() || ballsInGame.Empty()) return;
    for (TimeoutEntity* flight : undecisive) flight->Destroy();
}

ECSThrowFlightTimeoutCreateSystem::ECSThrowFlightTimeoutCreateSystem(const GameConfig& config, GameContext& game,
                                                                     InputContext& input, TimeoutContext& timeout)
    : config(config),
      timeout(timeout),
      throws(Needs(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreThrowInput, InputMatcher::ECSApproved)))),
      balls(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSStrokeContact)))) {}

void ECSThrowFlightTimeoutCreateSystem::Execute() {
    if (throws.Empty()) return;
    for (const GameEntity* ball : balls) {
        const ECSStrokeContactComponent& contact = ball->eCSStrokeContact();
        // The server's contact is known at the toss, so the window needs no report. With a contact
        // at tick 30 and a tolerance of 5 ticks, it lasts 35 ticks.
        const int32_t ticks = contact.TicksFromInitialPosition + ToleranceTicks(config, *ball);
        TimeoutEntity& toss = Follow(*ball, ball->eCSBall().Id, ticks, timeout);
        AddCopy(toss, TimeoutComponentsLookup::ECSStrokeContact, contact);
        toss.setECSStrokable(true);
        // Lets ECSStrokeTimeoutSystem pass the flag on to the follow-up timeout, so that a missed
        // toss can still be told apart from a missed return.
        toss.setECSThrow(ball->isECSThrow());
    }
}

ECSStrokeFlightTimeoutCreateSystem::ECSStrokeFlightTimeoutCreateSystem(const GameConfig& config, GameContext& game,
                                                                       TimeoutContext& timeout)
    : config(config),
      game(game),
      timeout(timeout),
      strokes(
          Needs(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSStrokeDelay, TimeoutMatcher::ECSExpired)))),
      ballsInGame(game.GetGroup(InPlay)) {}

// Acts in the step in which a stroke's delay has expired. The new timeout has neither ECSStrokable
// nor ECSStrokeContact, which is how ECSFlightTimeoutUpdateSystem recognizes that it still waits
// for a report.
void ECSStrokeFlightTimeoutCreateSystem::Execute() {
    if (strokes.Empty()) return;
    for (const GameEntity* ball : ballsInGame) {
        TimeoutEntity& flight = Follow(*ball, ball->eCSBall().Id, Duration(*ball), timeout);
        MarkShot(flight, ball->isECSLandInbounds(), ball->isECSService());
    }
}

int32_t ECSStrokeFlightTimeoutCreateSystem::Duration(const GameEntity& ball) const {
    const float latency = config.Parameters.LatencyTolerance();
    // Only a ball that the receiver may have to return gets extra time for latency.
    const float tolerance = ball.isECSValidTrajectory() ? latency : 0.0f;
    const int32_t flight = TimeoutTicks(tolerance + SecondsTillOutOfGame(ball.eCSFlightState(), game.eCSTimeScale()));
    // This timeout must outlast the one for the receiver's report, which starts in the same step. Otherwise, the point
    // could be decided before the report arrives.
    const int32_t report = TimeoutTicks(latency);
    // With a report time of 10 ticks, a flight of 11 ticks is kept, while one of 10 or fewer
    // becomes 12. The result is therefore always longer than the report time.
    return flight > report ? flight : report + 2;
}

ECSFlightTimeoutResetSystem::ECSFlightTimeoutResetSystem(GameStateContext& gameState, TimeoutContext& timeout)
    : serveSetups(Needs(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe)))),
      flights(Needs(timeout.GetGroup(TimeoutMatcher::ECSFlightTimeout))) {}

// Destroys decisive timeouts too, so that no flight from the previous rally can decide a point in
// the new one.
void ECSFlightTimeoutResetSystem::Execute() {
    if (serveSetups.Empty()) return;
    for (TimeoutEntity* flight : flights) flight->Destroy();
}

ECSFlightTimeoutSystems::ECSFlightTimeoutSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Flight Timeout Systems") {
    // The update runs before the miss system, so a window that becomes strokable in this step can
    // also be ended in it.
    Add<ECSFlightTimeoutUpdateSystem>(config, contexts.game(), contexts.input(), contexts.timeout());
    Add<ECSFlightTimeoutUpdateOnStrokeMissSystem>(contexts.input(), contexts.timeout());
    // Must stay ahead of the two create systems. New timeouts start undecisive, so a cancel after
    // them would destroy them in the step in which they were created.
    Add<ECSStrokeFlightTimeoutCancelSystem>(contexts.game(), contexts.input(), contexts.timeout());
    Add<ECSThrowFlightTimeoutCreateSystem>(config, contexts.game(), contexts.input(), contexts.timeout());
    Add<ECSStrokeFlightTimeoutCreateSystem>(config, contexts.game(), contexts.timeout());
    Add<ECSFlightTimeoutResetSystem>(contexts.gameState(), contexts.timeout());
}

// The two groups never overlap: missedWindows requires ECSStrokable, and unreportedFlights
// excludes it.
ECSStrokeTimeoutSystem::ECSStrokeTimeoutSystem(GameContext& game, TimeoutContext& timeout)
    : game(game),
      timeout(timeout),
      missedWindows(timeout.GetGroup(TimeoutMatcher::AllOf(
          TimeoutMatcher::ECSFlightTimeout, TimeoutMatcher::ECSFlightState, TimeoutMatcher::ECSStrokable,
          TimeoutMatcher::ECSExpired, TimeoutMatcher::ECSStrokeContact, TimeoutMatcher::ECSOwner))),
      unreportedFlights(timeout.GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSFlightTimeout, TimeoutMatcher::ECSExpired)
              .NoneOf(TimeoutMatcher::ECSStrokable, TimeoutMatcher::ECSThrow, TimeoutMatcher::ECSDecisive))) {
    NeedsOneOf(missedWindows, unreportedFlights);
}

void ECSStrokeTimeoutSystem::Execute() {
    for (const TimeoutEntity* window : missedWindows) {
        // The owner may have no player entity any more. In that case there is no follow-up
        // timeout.
        if (game.GetEntitiesWithECSPlayer(window->eCSOwner().Id).Empty()) continue;
        TimeoutEntity& flight =
            Follow(*window, window->eCSFlightTimeout().BallId, GetFlightTimeoutDuration(*window), timeout);
        MarkShot(flight, window->isECSLandInbounds(), window->isECSService());
        AddCopy(flight, TimeoutComponentsLookup::ECSStrokeContact, window->eCSStrokeContact());
        flight.setECSThrow(window->isECSThrow());
        // The follow-up is decisive from the start, so a late stroke can't cancel it. It also
        // lacks ECSStrokable, so its own end doesn't create yet another follow-up.
        flight.setECSDecisive(true);
    }
    // The ball is out of play, but the receiver never reported where they would strike it. Decide the point anyway,
    // otherwise the rally would never end.
    for (TimeoutEntity* flight : unreportedFlights) flight->setECSDecisive(true);
}

// Both times count from the start of the flight. If the ball is out of play after 3 s and the
// contact was planned at 1 s, the result is the ticks in 2 s. A contact later than the end of the
// flight gives 0, because TimeoutTicks() doesn't return negative numbers.
int32_t ECSStrokeTimeoutSystem::GetFlightTimeoutDuration(const TimeoutEntity& window) const {
    const float step = FixedStep::Seconds();
    const float contact = step * static_cast<float>(window.eCSStrokeContact().TicksFromInitialPosition);
    return TimeoutTicks(SecondsTillOutOfGame(window.eCSFlightState(), game.eCSTimeScale()) - contact);
}

ECSPlayerTimeoutSystems::ECSPlayerTimeoutSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Player Timeout Systems") {
    // Cancelling comes before creating, because a report destroys all receive timeouts, including
    // any created earlier in the same step.
    Add<ECSReceivePositionTimeoutCancelSystem>(contexts.input(), contexts.timeout());
    Add<ECSReceivePositionTimeoutCreateSystem>(config, contexts.game(), contexts.timeout());
    Add<ECSFlightTimeoutSystems>(config, contexts);
}

}  // namespace Gameplay
