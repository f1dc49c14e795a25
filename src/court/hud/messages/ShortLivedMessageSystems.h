#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Requests a message that appears after `ticks` ticks, and disappears automatically soon afterwards.
void RequestShortLivedMessage(GameContext& game, const std::string& message, int32_t ticks);

// Shows each requested message once its timer has expired. A new message replaces the one on the screen.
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
