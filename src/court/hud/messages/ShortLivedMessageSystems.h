#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Asks for a message, which comes once so many steps have passed.
void RequestShortLivedMessage(GameContext& game, const std::string& message, int32_t ticks);

// Shows each message that was asked for once its timer has run out. One at a time: a new one takes the place of the
// last.
class ECSGameplayShortLivedMessageShowSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSGameplayShortLivedMessageShowSystem(GameContext& game);
    void Execute() override;

private:
    void DeleteRunningMessages();
    void RequestNewMessage(const GameEntity& request);

    GameContext& game;
    const Ecs::Group<GameEntity>&requests, &running, &factories;
};

class ECSGameplayShortLivedMessageRequestCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSGameplayShortLivedMessageRequestCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& requests;
};

}  // namespace Gameplay
