#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Makes the umpire announce the score after a point, starting with the viewing player's points.
class ECSUmpireScoresVOSoundRequestSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    ECSUmpireScoresVOSoundRequestSystem(GameContext& game, GameStateContext& gameState);

private:
    // The points of both players, and the number of points that wins the match.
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
