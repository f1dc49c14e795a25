#pragma once

#include <random>

#include "ecs/components/SoundRequests.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// These systems make the crowd react to the length of a rally.

namespace Gameplay {

// Requests sounds from the crowd on behalf of the systems below. ForEach() calls `callback` for each group of
// spectators, with the group's entity and the number of strokes in the current rally.
class RallyCrowd {
public:
    explicit RallyCrowd(GameContext& game);

    template <class Callback>
    void ForEach(Callback callback) const;
    void Request(Audio::AudioEventType type, const GameEntity& audience, int32_t strokes) const;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&audiences, &counters;
};

class ECSStrokeCounterOneShotResetSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeCounterOneShotResetSoundRequestSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const RallyCrowd crowd;
    const Ecs::Group<GameStateEntity>& serveStarts;
};

class ECSStrokeCounterResetSoundRequestSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    ECSStrokeCounterResetSoundRequestSystem(GameContext& game, GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
    void Execute(const Entities& entities) override;

    const RallyCrowd crowd;
};

// From the sixth stroke of a rally on, each stroke has a 50% chance to make the crowd cheer.
class ECSStrokeCounterStrokeSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeCounterStrokeSoundRequestSystem(GameContext& game, std::mt19937& random);
    void Execute() override;

private:
    const RallyCrowd crowd;
    const Ecs::Group<GameEntity>& collisions;
    std::mt19937& random;
};

class ECSStrokeCounterSoundSystems final : public Feature {
public:
    ECSStrokeCounterSoundSystems(Contexts& contexts, std::mt19937& random);
};

}  // namespace Gameplay
