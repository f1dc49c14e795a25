/*
 * Derives the contact of a serve from the server's position and attributes, without following the
 * ball. The toss is then fitted to the plan, because ECSBallThrowStateCreateSystem calculates the
 * launch velocity from the stored stroke point. Equal inputs give equal plans, so player and ball
 * agree if both calls use the same server state and toss tick.
 */
#include "gameplay/simulation/ball/ServeToss.h"

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/ball/BallTrajectoryUtil.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"

namespace Gameplay {

void PlanServeContact(GameEntity& playerOrBall, const GameEntity& server, int32_t tossTick) {
    const Metagame::GameplayAttributes& attributes = *server.eCSGameplayAttributes().CharacterAttributes;
    const Vector3 position = server.eCSPosition().Position;
    const Vector3 contact = BallTrajectoryUtil::GetThrowStrokeContactPoint(position, attributes);
    const Vector3 reachCenter = CharacterUtil::CharacterReachCenter(attributes, position);
    // A tossed ball doesn't move across the ground, so the zero vector stands for its horizontal
    // velocity.
    const StrokeType type = StrokeUtil::AddDefaultStrokeTypeStrenght(StrokeUtil::GetStrokeContactStrokeType(
        attributes.LeftHanded(), true, false, attributes.Reach(), reachCenter, contact, Vector3::Zero));
    // The division is rounded down: with a step of 0.03 s, 26.67 becomes 26 ticks, and a toss in
    // tick 100 is struck in tick 126.
    const int32_t ticks = Platform::Mathf::TruncateToInt(TossSeconds / FixedStep::Seconds());
    playerOrBall.ReplaceECSStrokeContact({.TicksFromInitialPosition = ticks,
                                          .StrokeTick = tossTick + ticks,
                                          .StrokePoint = contact,
                                          .StrokeType = type,
                                          .ScoreVariables = {.StrokeDistance = Distance(contact, reachCenter),
                                                             .BallHeight = contact.y,
                                                             .BallRelativeHeight = contact.y / attributes.Height(),
                                                             .Accuracy = 1.0f}});
}

}  // namespace Gameplay
