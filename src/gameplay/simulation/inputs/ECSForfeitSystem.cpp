#include "gameplay/simulation/inputs/ECSForfeitSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

ECSForfeitSystem::ECSForfeitSystem(GameContext& game, GameStateContext& gameState, InputContext& input)
    : input(input),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      gameStates(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSScore))) {
    Needs(input.GetGroup(InputMatcher::ECSForfeitInput));
}

void ECSForfeitSystem::Execute() {
    for (GameEntity* player : players) {
        const int32_t id = player->eCSPlayer().Id;
        for (InputEntity* forfeit : input.GetEntitiesWithECSForfeitInput(id)) {
            if (forfeit->eCSForfeitInput().SimulationTick != player->eCSClock().Tick) continue;
            for (GameStateEntity* game : gameStates) {
                if (game->hasECSEndGame()) continue;
                const ECSScoreComponent& score = game->eCSScore();
                game->AddECSEndGame(
                    {.Winner = score.ScoreTeamA > score.ScoreTeamB ? Team::A : Team::B, .Forfeiters = {id}});
            }
        }
    }
}

}  // namespace Gameplay
