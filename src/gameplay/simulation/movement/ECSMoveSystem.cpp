/*
 * Turns move inputs into movements. For each player, Execute looks up the inputs by the player's
 * ID, keeps those stamped with the tick on that player's own clock, and passes their positions to
 * Move. Move picks a speed and limits the target before it replaces the player's movement, which
 * other systems then advance. The match rules decide both the speed and whether the target is
 * limited.
 */
#include "gameplay/simulation/movement/ECSMoveSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/movement/StartMovement.h"
#include "gameplay/simulation/players/CharacterUtil.h"

namespace Gameplay {

namespace {

// The value of PointsToWinGame in practice matches, which never end.
constexpr int32_t NoPoints = -1;
// In practice matches, players can move at most this many metres away from the centre line.
constexpr float WidestPracticeMove = 3.0f;

}  // namespace

ECSMoveSystem::ECSMoveSystem(InputContext& input, GameContext& game, GameStateContext& gameState)
    : input(input),
      players(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSPosition, GameMatcher::ECSSpeed,
                                           GameMatcher::ECSGameplayAttributes, GameMatcher::ECSClockable)))),
      rules(gameState.GetGroup(GameStateMatcher::ECSRules)) {
    Needs(input.GetGroup(InputMatcher::ECSMoveInput));
}

void ECSMoveSystem::Execute() {
    for (GameEntity* player : players) {
        for (const InputEntity* entity : input.GetEntitiesWithECSMoveInput(player->eCSPlayer().Id)) {
            const ECSMoveInputComponent& move = entity->eCSMoveInput();
            // Inputs for other ticks are skipped but not removed. With the clock at 120, an input
            // for tick 121 can't take effect before the clock shows 121.
            if (move.SimulationTick == player->eCSClock().Tick) Move(*player, move.Position);
        }
    }
}

void ECSMoveSystem::Move(GameEntity& player, Platform::Vector3 target) const {
    const Platform::Vector3 position = player.eCSPosition().Position;
    float speed = player.eCSSpeed().Value;
    int32_t points = NoPoints;
    // If there is no rules entity, the speed from ECSSpeed and NoPoints stay in use, so the target
    // is limited as in a practice match.
    for (const GameStateEntity* entity : rules) {
        const ECSRules& match = *entity->eCSRules().Rules;
        const Metagame::GameplayAttributes& attributes = *player.eCSGameplayAttributes().CharacterAttributes;
        speed = CharacterUtil::GetCharacterSpeedByMovementDirection(attributes, (target - position).Normalized(),
                                                                    attributes.CharacterSpeed(),
                                                                    match.GetHalfCourtSide(player.eCSTeam().Team));
        points = match.PointsToWinGame();
    }
    // A target at x = 5 becomes x = 3, and one at x = -2 stays as it is. LastInputPosition is set
    // afterwards, so it holds the limited target.
    if (points == NoPoints) target.x = Platform::Mathf::Clamp(target.x, -WidestPracticeMove, WidestPracticeMove);
    player.eCSPlayer().LastInputPosition = target;
    StartMovement(player, target, speed);
    player.setECSJogging(false);
}

}  // namespace Gameplay
