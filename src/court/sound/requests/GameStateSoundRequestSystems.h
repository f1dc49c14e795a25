#pragma once

#include "ecs/components/SoundStates.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// These systems request the umpire's voice and the crowd's reactions. They follow the client's local game state instead
// of the match server's, so that the sounds fit what the screen shows.

namespace Gameplay {

// The base class of systems that request sounds when the local game state enters a certain state. This state is passed
// to the constructor.
class GameStateSoundRequestSystem : public Ecs::ReactiveSystem<GameStateEntity> {
protected:
    enum class Crowd { Quiet, Reacts };

    GameStateSoundRequestSystem(GameContext& game, const Ecs::Group<GameStateEntity>& trigger, Audio::GameState state,
                                Crowd crowd)
        : ReactiveSystem(trigger), game(game), state(state), crowd(crowd) {}

private:
    void Execute(const Entities& entities) final;

    GameContext& game;
    const Audio::GameState state;
    const Crowd crowd;
};

class ECSEndMatchSoundRequestSystem final : public GameStateSoundRequestSystem {
public:
    ECSEndMatchSoundRequestSystem(GameContext& game, GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
};

class ECSFaultSoundRequestSystem final : public GameStateSoundRequestSystem {
public:
    ECSFaultSoundRequestSystem(GameContext& game, GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
};

class ECSLetSoundRequestSystem final : public GameStateSoundRequestSystem {
public:
    ECSLetSoundRequestSystem(GameContext& game, GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
};

class ECSOfficialReviewSoundRequestSystem final : public GameStateSoundRequestSystem {
public:
    ECSOfficialReviewSoundRequestSystem(GameContext& game, GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
};

class ECSPointSoundRequestSystem final : public GameStateSoundRequestSystem {
public:
    ECSPointSoundRequestSystem(GameContext& game, GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
};

class ECSStartRallySoundRequestSystem final : public GameStateSoundRequestSystem {
public:
    ECSStartRallySoundRequestSystem(GameContext& game, GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
};

class ECSGameStateSoundRequestSystems final : public Feature {
public:
    explicit ECSGameStateSoundRequestSystems(Contexts& contexts);
};

}  // namespace Gameplay
