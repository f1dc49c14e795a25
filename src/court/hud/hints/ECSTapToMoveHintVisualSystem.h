#pragma once

#include "core/util/Localization.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class Hosting;

// Shows new players where to tap to run back to the middle. The hint appears when a player is in the back part of their
// half and close to a sideline.
class ECSTapToMoveHintVisualSystem final : public Ecs::IExecuteSystem {
public:
    // `hosting` controls auto-play. The hint is hidden while auto-play is on. `hosting` is null if nobody plays on this
    // device.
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
