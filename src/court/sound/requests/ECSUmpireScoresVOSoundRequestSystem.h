#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Makes the umpire announce the score after a point. The umpire first names the points of the player from whose side
// the match is shown.
class ECSUmpireScoresVOSoundRequestSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    ECSUmpireScoresVOSoundRequestSystem(GameContext& game, GameStateContext& gameState);

private:
    // The points of both players, and the number of points that a player needs to win the match.
    struct Points {
        int32_t own, other, toWin;

        bool IsDeuce() const;
        bool IsAdvantage() const;
        bool IsGamePoint() const;
        bool IsMatchPoint() const;
    };

    bool Filter(GameStateEntity* entity) override;
    void Execute(const Entities& entities) override;
    void Request(const Points& points, Platform::SceneObject* umpire);

    GameContext& game;
    const Ecs::Group<GameEntity>&umpires, &viewers;
};

}  // namespace Gameplay
