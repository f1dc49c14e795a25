#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

namespace Gameplay {

// Acknowledges every approved input: schedules the new state of its player for sending, and stores in which tick the
// input was received. For tosses and receptions, also schedules the state of the ball.
class ECSInputAckSystem final : public Ecs::IExecuteSystem {
public:
    ECSInputAckSystem(GameContext& game, InputContext& input, RemoteStateContext& remoteState);
    void Execute() override;

private:
    template <class Kind, class AlsoSend>
    void Acknowledge(const AlsoSend& alsoSend);
    void ShowEmojis();
    void AcknowledgeIdentities();
    void AcknowledgeResyncs();

    void BroadcastPlayerStateChange(int32_t playerId, bool wipeout);
    void BroadcastBallStateChange();
    void SendBallStateChangeToOwner();
    void Stamp(GameEntity& player);

    GameContext& game;
    RemoteStateContext& remoteState;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& spectators;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& globalClock;
    InputGroups approved;
    const Ecs::Group<InputEntity>& identities;
    const Ecs::Group<InputEntity>& resyncs;
};

}  // namespace Gameplay
