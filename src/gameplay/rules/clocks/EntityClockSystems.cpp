/*
 * Switches the clocks of a match world on and off and advances them, in the game context as well
 * as the game state context. The enabling and disabling systems set ECSClockable, and
 * ECSClockSystem adds one tick to each clock whose entity has it at that moment, so they must run
 * before the step they are meant to affect. The server and non-fixed systems ignore ECSClockable.
 */
#include "gameplay/rules/clocks/EntityClockSystems.h"

#include "ecs/generated/components/core.h"

namespace Gameplay {

namespace {

// Membership in these groups doesn't depend on ECSClockable, so Enable and Disable can change it
// while iterating over them.
ClockGroups AllClocks(GameContext& game, GameStateContext& gameState) {
    return {game.GetGroup(GameMatcher::ECSClock), gameState.GetGroup(GameStateMatcher::ECSClock)};
}
ClockGroups NonFixedClocks(GameContext& game, GameStateContext& gameState) {
    return {game.GetGroup(GameMatcher::ECSNonFixedClock), gameState.GetGroup(GameStateMatcher::ECSNonFixedClock)};
}

constexpr auto Enable = [](auto& entity) { entity.setECSClockable(true); };
constexpr auto Disable = [](auto& entity) { entity.setECSClockable(false); };
constexpr auto Advance = [](auto& entity) { ++entity.eCSClock().Tick; };

}  // namespace

ECSClockSystem::ECSClockSystem(GameContext& game, GameStateContext& gameState)
    : running{game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSClockable)),
              gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSClock, GameStateMatcher::ECSClockable))} {
}
void ECSClockSystem::Execute() { running.ForEach(Advance); }

ECSEnableClockableSystem::ECSEnableClockableSystem(GameContext& game, GameStateContext& gameState)
    : clocks(AllClocks(game, gameState)), nonFixedClocks(NonFixedClocks(game, gameState)) {}
void ECSEnableClockableSystem::Execute() {
    clocks.ForEach(Enable);
    nonFixedClocks.ForEach(Enable);
}

ECSDisableClockableSystem::ECSDisableClockableSystem(GameContext& game, GameStateContext& gameState)
    : clocks(AllClocks(game, gameState)) {}
// Leaves entities that have only a non-fixed clock as they are.
void ECSDisableClockableSystem::Execute() { clocks.ForEach(Disable); }

// In the game context, a clock also needs ECSGlobalClock to be included. If such an entity were
// clockable and ECSClockSystem ran in the same step, its clock would advance twice, for example
// from 10 to 12.
ECSServerClockSystem::ECSServerClockSystem(GameContext& game, GameStateContext& gameState)
    : clocks{game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock)),
             gameState.GetGroup(GameStateMatcher::ECSClock)} {}
void ECSServerClockSystem::Execute() { clocks.ForEach(Advance); }

ECSNonFixedClockSystem::ECSNonFixedClockSystem(const Platform::Time& time, GameContext& game,
                                               GameStateContext& gameState)
    : time(time), clocks(NonFixedClocks(game, gameState)) {}
void ECSNonFixedClockSystem::Execute() {
    const float deltaTime = time.deltaTime;
    clocks.ForEach([=](auto& entity) { entity.eCSNonFixedClock().Time += deltaTime; });
}

}  // namespace Gameplay
