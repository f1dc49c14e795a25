#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/client/Inbox.h"
#include "net/client/IMatchStateClient.h"

namespace Gameplay {

struct ECSGameStateRemoteStateComponent;

// Applies the game state records that the match server sends: one per step, oldest first.
class ECSGameStateClientSystem final : public Ecs::IExecuteSystem {
public:
    ECSGameStateClientSystem(IMatchStateClient& client, GameStateContext& gameState, RemoteStateContext& remoteState);
    void Execute() override;

private:
    void OverwriteGameState(GameStateEntity& entity, const ECSGameStateRemoteStateComponent& record);
    void SyncFramePersistenComponents(GameStateEntity& entity, const ECSGameStateRemoteStateComponent& record);
    void SyncScoreComponent(GameStateEntity& entity, const ECSGameStateRemoteStateComponent& record);

    Inbox inbox;
    const Ecs::Group<GameStateEntity>& gameStates;
    const Ecs::Group<RemoteStateEntity>& records;
};

}  // namespace Gameplay
