/*
 * Both systems wait for the tick in which a striker's clock reaches the collision tick of the
 * swing. The seed system has to run before the collision system, which marks the player as stroked
 * and removes the contact. Either change takes the striker out of the seed system's group, and the
 * seed would stay the same.
 */
#include "gameplay/simulation/stroking/StrokeMomentSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

namespace {

// Tests for equality, not for a tick that has passed, so a hit happens at one clock value only.
bool MeetsBallNow(const GameEntity& striker) { return striker.eCSClock().Tick == striker.eCSStroking().CollisionTick; }

}  // namespace

ECSPlayerStrokeSeedSystem::ECSPlayerStrokeSeedSystem(GameContext& game)
    : strikers(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStrokeSeed,
                                                      GameMatcher::ECSStrokeContact, GameMatcher::ECSStroking,
                                                      GameMatcher::ECSClock, GameMatcher::ECSClockable)
                                       .NoneOf(GameMatcher::ECSStroked)))),
      players(game.GetGroup(GameMatcher::ECSPlayer)) {}

void ECSPlayerStrokeSeedSystem::Execute() {
    for (GameEntity* striker : strikers) {
        // With two players, seed 1 goes to 3 and 5, while seed 2 goes to 4 and 6.
        if (MeetsBallNow(*striker)) striker->eCSStrokeSeed().StrokeSeed += static_cast<int32_t>(players.Count());
    }
}

ECSPlayerStrokeCollisionSystem::ECSPlayerStrokeCollisionSystem(GameContext& game)
    : strikers(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStrokeContact,
                                           GameMatcher::ECSStroking, GameMatcher::ECSClock, GameMatcher::ECSClockable)
                            .NoneOf(GameMatcher::ECSStroked)))) {}

void ECSPlayerStrokeCollisionSystem::Execute() {
    for (GameEntity* striker : strikers) {
        if (!MeetsBallNow(*striker)) continue;
        striker->setECSStroked(true);
        striker->setECSLockedMovement(false);
        // Without a contact, ECSPlayerStrokeFailSystem can't count this stroke as missed.
        striker->RemoveECSStrokeContact();
    }
}

}  // namespace Gameplay
