/*
 * Plans the receiver's run and stroke while the ball is on its way. A first simulation finds where
 * the player is once they can start running; `candidates` then scores the positions along the
 * ball's path, and the best one in time becomes the plan. If the player would be late even with
 * their racket string, a second simulation runs them towards the ball and looks for a contact on
 * the way. Both simulations share one look-ahead world, so the first must end before the second
 * begins. Dividing parametric time by the ball's power gives seconds.
 */
#include "gameplay/simulation/receive/ReceiveStrategy.h"

#include <algorithm>
#include <cassert>
#include <limits>
#include <optional>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/ball/FreezeUtil.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/receive/ReceiveStrategyWrapper.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

namespace Mathf = Platform::Mathf;

namespace {

// The maximum length of a look-ahead simulation, no matter how long the ball flies.
constexpr int32_t LongestLookAhead = 600;  // ticks

// Gives access to the look-ahead world, in which the match simulates its players and ball in advance. Create one object
// for each simulation. Simulations always run at normal speed.
class LookAhead {
public:
    // The time scale has to be set after the reset, which would remove it again. The reset also
    // destroys the entities of any other `LookAhead` on the same wrapper, so two of these objects
    // must never be in use at once.
    explicit LookAhead(ReceiveStrategyWrapper& wrapper) : contexts(*wrapper.Contexts), systems(*wrapper.Systems) {
        Reset();  // an exception might have interrupted the previous simulation
        contexts.game().ReplaceECSTimeScale(1.0f);
    }

    // The copy must not be used after `Reset`. It is marked clockable even if the original isn't.
    GameEntity& Copy(const GameEntity& entity) {
        GameEntity* copy = contexts.game().CreateEntity();
        entity.CopyTo(*copy);
        copy->setECSClockable(true);
        return *copy;
    }
    void Tick() {
        // Nobody may receive a ball in the look-ahead world, because that would reset this world during its own
        // simulation.
        assert(contexts.input().Count() == 0);
        // Cleanup comes first, so that whatever a tick leaves behind for cleanup can still be read
        // after `Tick` returns.
        systems.Cleanup();
        systems.Execute();
    }
    void Reset() {
        systems.ClearReactiveSystems();
        contexts.Reset();
    }

private:
    ECSTennisContexts& contexts;
    Feature& systems;
};

// A stroke that started at tick 100 and lasts 30 ticks has 20 ticks left when the player's clock
// shows 110. Past the end of the stroke the result is negative, so the callers take the maximum
// with another delay.
float GetStrokingTimeLeft(const GameEntity& player) {
    if (!player.hasECSStroking()) return 0.0f;
    const ECSStrokingComponent& stroking = player.eCSStroking();
    return FixedStep::Seconds() *
           static_cast<float>(stroking.StartTick + stroking.TicksDuration - player.eCSClock().Tick);
}

// The stroke and the response time pass simultaneously, so the longer one counts, not their sum:
// 0.2 and 0.3 seconds hold the player up for 0.3 seconds.
float GetTimeUnableToMoveToReceive(const GameEntity& player) {
    const float response = player.hasECSResponseTime() ? player.eCSResponseTime().TimeLeft : 0.0f;
    return std::max(GetStrokingTimeLeft(player), response);
}

// The second axis of the rectangle is the world's z axis. Height is ignored.
bool IsInside(const GameStateEntity& area, Vector3 position) {
    return area.eCSRect().Value.Contains({position.x, position.z});
}

}  // namespace

FreezeData ReceiveStrategy::GetFreezeDataWithoutLet(const GameEntity& player, const GameEntity& ball,
                                                    const GameStateEntity& walkArea, const GameStateEntity& rules) {
    const int32_t ticks = Mathf::RoundToInt(GetTimeUnableToMoveToReceive(player) / FixedStep::Seconds());
    // A player who isn't moving gets their own position as the target, so that they stay there
    // until they can react.
    const Vector3 preview =
        player.hasECSMovement() ? player.eCSMovement().TargetPosition : player.eCSPosition().Position;
    return GetFreezeByReceivePosition(player, ball, walkArea, rules, ticks, preview);
}

LetFreezeData ReceiveStrategy::GetFreezeDataWithLet(const GameEntity& player, GameEntity& ball,
                                                    const GameStateEntity& walkArea, const GameStateEntity& rules) {
    const Vector3 beforeLet = GetFreezeDataIgnoringNet(player, ball, walkArea, rules).ReceivePosition;
    const ECSFlightStateComponent& flight = ball.eCSFlightState();
    const float reaction = flight.Trajectory().CrossNetTime() / flight.Constants.Power;
    const int32_t ticks =
        Mathf::RoundToInt(std::max(reaction, GetTimeUnableToMoveToReceive(player)) / FixedStep::Seconds());
    return {GetFreezeByReceivePosition(player, ball, walkArea, rules, ticks, beforeLet), reaction, beforeLet};
}

FreezeData ReceiveStrategy::GetFreezeDataIgnoringNet(const GameEntity& player, GameEntity& ball,
                                                     const GameStateEntity& walkArea, const GameStateEntity& rules) {
    // The destructor puts the flight back after the plan has been calculated, even if planning
    // throws an exception. The trajectory has to be generated again here, or the plan would still
    // use the one that touches the net.
    struct WithoutNet {
        explicit WithoutNet(ECSFlightStateComponent& flight) : flight(flight), before(flight) {
            flight.NetHeight = 0.0f;
            flight.NetMeshBounds = {};
            flight.GenerateTrajectory();
        }
        ~WithoutNet() { flight = before; }

        ECSFlightStateComponent& flight;
        const ECSFlightStateComponent before;
    } withoutNet(ball.eCSFlightState());
    return GetFreezeDataWithoutLet(player, ball, walkArea, rules);
}

FreezeData ReceiveStrategy::GetFreezeDataWhenDoesNotCrossNet(const GameEntity& player, const GameEntity& ball) {
    const Vector3 position = player.eCSPosition().Position;
    FreezeData freeze;
    // The normalized direction makes this a step of length one. `TicksTillStrokeContact` stays
    // negative, so the result is not a valid stroke.
    freeze.ReceivePosition = position + (ball.eCSFlightState().Trajectory().BouncePosition(1) - position).Normalized();
    return freeze;
}

// Chooses the best position from which the player can strike the ball in time. If there is none, looks for a position
// that the player can reach with the help of their racket string. If there is no such position either, the player runs
// to where they would be the least late, and strikes the ball if it comes within reach on the way.
FreezeData ReceiveStrategy::GetFreezeByReceivePosition(const GameEntity& player, const GameEntity& ball,
                                                       const GameStateEntity& walkArea, const GameStateEntity& rules,
                                                       int32_t ticksUnableToMove, Vector3 preview) {
    const ECSFlightStateComponent& flight = ball.eCSFlightState();
    const float power = flight.Constants.Power;
    // The order matters: scoring needs the start state, and both `PickBestScoreData` and
    // `GetHighestTimeSurplusPosition` rely on what `PickScoreData` has stored in `candidates`.
    const PlayerStartReceiveState start = GetPlayerReceiveStartState(player, ticksUnableToMove, preview, rules);
    candidates.PickScoreData(player, walkArea.eCSRect().Value, flight, GetTimeUnableToMoveToReceive(player), start);
    const ReceiveCandidates::Best best = candidates.PickBestScoreData();

    Metagame::GameplayAttributes& attributes = *player.eCSGameplayAttributes().CharacterAttributes;
    Metagame::LongCatchAttributes& longCatch = attributes.StringSkills().LongCatch;
    const auto speedBoost = [&](const ScoreData& candidate) {
        return start.GetSpeedBoostToReachPositionOnTime(candidate.Ball.ParametricTime / power,
                                                        candidate.CharacterReceivePosition);
    };
    // With a maximum boost of 1.2, a candidate that needs 1.1 is a long catch and one that needs
    // 1.3 is out of reach. At 1.0 or less, the player needs no boost.
    const auto isLongCatch = [&](const ScoreData& candidate) {
        const float boost = speedBoost(candidate);
        return longCatch.HasEffect() && boost > 1.0f && boost <= longCatch.GetMaxSpeedBoost();
    };
    // The handicap time is the ball's arrival time minus the normal swing delay, as in
    // GetFreezingTickByIteration. If the ball arrives after 0.4 seconds and the delay is 0.5, the
    // handicap time is -0.1 and the ratio 0.8, so the string must cut the delay to 80% or less.
    const auto isQuickCatch = [&](const ScoreData& candidate) {
        const Metagame::QuickCatchAttributes& quickCatch = attributes.StringSkills().QuickCatch;
        const float handicapTime = candidate.ScoreVariables.HandicapTime;
        const float unableToSwing = attributes.UnableToSwing();
        return quickCatch.HasEffect(handicapTime) &&
               quickCatch.GetUnableToSwingMultiplier() <= (handicapTime + unableToSwing) / unableToSwing;
    };

    FreezeData freeze;
    ScoreData* chosen = best.HighestReachableScore;
    // A long catch takes precedence over a quick catch. Its surplus is set to zero because the
    // boost makes the player arrive on time, which lets it pass the check below. A quick catch
    // keeps its own surplus. The last branch leaves the surplus negative, so it leads to the
    // simulated run.
    if (chosen->TimeSurplus < 0.0f) {
        if (best.LongCatch && isLongCatch(*best.LongCatch)) {
            chosen = best.LongCatch;
            chosen->TimeSurplus = 0.0f;
            longCatch.CurrentSpeedBoost = speedBoost(*chosen);
            freeze.LongCatch = true;
        } else if (best.QuickCatch && isQuickCatch(*best.QuickCatch)) {
            chosen = best.QuickCatch;
        } else {
            chosen->CharacterReceivePosition = GetHighestTimeSurplusPosition(start, power);
        }
    }
    freeze.ReceivePosition = chosen->CharacterReceivePosition;
    // The negated comparison also sends a surplus that is not a number to the simulation.
    if (!(chosen->TimeSurplus >= 0.0f)) {
        return GetFreezeOnClosestReceivePosition(player, ball, walkArea, freeze.ReceivePosition);
    }

    freeze.TicksTillStrokeContact = Mathf::RoundToInt(chosen->Ball.ParametricTime / power / FixedStep::Seconds());
    freeze.StrokePoint = chosen->Ball.BallPosition;
    freeze.ScoreVariables = chosen->ScoreVariables;
    freeze.AdjustedScore = chosen->AdjustedScore;
    freeze.TimeSurplus = chosen->TimeSurplus;
    freeze.StrokeType = StrokeUtil::AddDefaultStrokeTypeStrenght(StrokeUtil::GetStrokeContactStrokeType(
        attributes.LeftHanded(), player.hasECSServer(), chosen->Ball.IsVolley, attributes.Reach(),
        CharacterUtil::CharacterReachCenter(attributes, freeze.ReceivePosition), chosen->Ball.BallPosition,
        chosen->Ball.BallVelocity));
    return freeze;
}

// Returns the player's state after `ticks` ticks, when they are able to start running to the ball. Until then, they
// continue their current movement or stroke.
PlayerStartReceiveState ReceiveStrategy::GetPlayerReceiveStartState(const GameEntity& player, int32_t ticks,
                                                                    Vector3 receivePosition,
                                                                    const GameStateEntity& rules) {
    LookAhead world(lookAhead);
    GameEntity& copy = world.Copy(player);
    copy.ReplaceECSBallReception(receivePosition);
    // The cap limits the simulation, not the reported delay: for 700 ticks, the world runs 600,
    // but `TimeUnableToMoveToReceive` still covers 700.
    for (int32_t i = 0; i < std::min(ticks, LongestLookAhead); ++i) world.Tick();

    // Speed and position must be read before the reset, which destroys the copy.
    const PlayerStartReceiveState state{
        .NominalSpeed = copy.eCSSpeed().Value,
        .TimeUnableToMoveToReceive = FixedStep::Seconds() * static_cast<float>(ticks),
        .Position = copy.eCSPosition().Position,
        .CharacterAttributes = player.eCSGameplayAttributes().CharacterAttributes,
        .PlayerCourtSide = rules.eCSRules().Rules->GetHalfCourtSide(player.eCSTeam().Team),
    };
    world.Reset();
    return state;
}

FreezeData ReceiveStrategy::GetFreezeOnClosestReceivePosition(const GameEntity& player, const GameEntity& ball,
                                                              const GameStateEntity& walkArea, Vector3 position) {
    const ECSFlightStateComponent& flight = ball.eCSFlightState();
    // The second bounce ends the search. The loop excludes its limit, so rounding up matters: 90.3
    // ticks become 91, and tick 90 is still checked.
    const float lastChance = flight.Trajectory().TimeTillNthBounce(2) / flight.Constants.Power;
    return GetFreezingTickByIteration(Mathf::CeilToInt(lastChance / FixedStep::Seconds()), player, ball, walkArea,
                                      position);
}

// Simulates the player's run towards `attempt` until the ball is within the player's reach or has passed them.
FreezeData ReceiveStrategy::GetFreezingTickByIteration(int32_t ticksTillPoint, const GameEntity& player,
                                                       const GameEntity& ball, const GameStateEntity& walkArea,
                                                       Vector3 attempt) {
    FreezeData missed;
    missed.ReceivePosition = attempt;
    const Metagame::GameplayAttributes& attributes = *player.eCSGameplayAttributes().CharacterAttributes;
    const float unableToSwing =
        attributes.UnableToSwing() * attributes.StringSkills().QuickCatch.GetUnableToSwingMultiplier();
    // The player must have finished their current stroke and be ready to swing again, so the
    // longer delay counts.
    const int32_t ticksUnableToSwing = std::max(Mathf::RoundToInt(unableToSwing / FixedStep::Seconds()),
                                                Mathf::RoundToInt(GetStrokingTimeLeft(player) / FixedStep::Seconds()));

    LookAhead world(lookAhead);
    GameEntity& runner = world.Copy(player);
    GameEntity& flyingBall = world.Copy(ball);
    // The ball starts from the beginning of its flight, so that ticks are counted from the
    // opponent's stroke.
    flyingBall.eCSBall().ParametricTime = 0.0f;
    runner.ReplaceECSBallReception(attempt);
    for (int32_t i = 0; i < ticksUnableToSwing; ++i) world.Tick();

    FreezeData freeze = missed;
    // `i` is the number of ticks simulated so far. After 20 ticks without a swing, the first check
    // follows tick 21. If the limit has been reached by then, the result stays `missed`.
    for (int32_t i = ticksUnableToSwing + 1; i < std::min(ticksTillPoint, LongestLookAhead); ++i) {
        world.Tick();
        const Vector3 position = runner.eCSPosition().Position;
        int32_t extraTicks = 0;
        const std::optional<ECSStrokeContactComponent> contact =
            FreezeUtil::SolveCharacterBallIntersection(1.0f, flyingBall, position, attributes, extraTicks);
        if (contact) {
            freeze.TicksTillStrokeContact = i + extraTicks;
            freeze.ReceivePosition = position;
            freeze.StrokePoint = contact->StrokePoint;
            freeze.StrokeType = contact->StrokeType;
            freeze.ScoreVariables = contact->ScoreVariables;
            // This uses the normal swing delay, without the string's multiplier, so an earlier
            // contact gets a negative handicap time.
            freeze.ScoreVariables.HandicapTime =
                flyingBall.eCSBall().ParametricTime / ball.eCSFlightState().Constants.Power -
                attributes.UnableToSwing();
            freeze.AdjustedScore = {-1.0f, -1.0f, -1.0f};
            freeze.TimeSurplus = 0.0f;
            break;
        }
        // The player stops here. The tick count stays negative, so the caller gets a position but
        // no stroke.
        if (FreezeUtil::IsEarlyPoint(flyingBall, runner)) {
            freeze.ReceivePosition = position;
            break;
        }
    }
    world.Reset();
    // A contact outside the walk area is dropped in favour of running to `attempt` without a
    // stroke. A result without a contact is returned without checking the area.
    return !freeze.IsValid() || IsInside(walkArea, freeze.ReceivePosition) ? freeze : missed;
}

// Returns the point below the ball's path where the player has the most time to spare before the ball arrives, or is
// the least late.
Vector3 ReceiveStrategy::GetHighestTimeSurplusPosition(const PlayerStartReceiveState& start, float power) const {
    // Remains the result if no ball position is valid.
    Vector3 best = start.Position;
    float bestSurplus = std::numeric_limits<float>::lowest();
    for (const BallPositionData& ball : candidates.GetBallPositionData()) {
        if (!ball.IsValid) continue;
        const Vector3 ground{ball.BallPosition.x, 0.0f, ball.BallPosition.z};
        const Vector3 way = ground - start.Position;
        // If the ball arrives after 1.2 seconds at a point 6 metres away and the player runs 4
        // metres per second, the surplus is 1.2 - 1.5 = -0.3 seconds. On a tie, the later entry
        // wins.
        const float surplus = ball.ParametricTime / power - way.Magnitude() / start.SpeedAtDirection(way);
        if (surplus >= bestSurplus) {
            bestSurplus = surplus;
            best = ground;
        }
    }
    return best;
}

}  // namespace Gameplay
