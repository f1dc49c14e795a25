#pragma once

#include "core/util/Localization.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class Hosting;

// Shows a new player who keeps standing far back and aside that a tap on the court lets him run.
class ECSTapToMoveHintVisualSystem final : public Ecs::IExecuteSystem {
public:
    // Without hosting nobody plays.
    ECSTapToMoveHintVisualSystem(GameContext& game, GameStateContext& gameState, const Hosting* hosting,
                                 const Marrowvale::Localization& texts);
    void Execute() override;

private:
    void TurnOffTapToMove();
    void HandleTapToMove(const GameEntity& player, const GameStateEntity& match);
    void TurnOnTapToMove(GameEntity& hint, float playerZ, float inboundsHeight);

    GameContext& game;
    const Hosting* const hosting;
    const Marrowvale::Localization& texts;
    const Ecs::Group<GameStateEntity>&endedRallies, &matches;
    const Ecs::Group<GameEntity>&hints, &shown, &waiting, &players;
};

}  // namespace Gameplay
