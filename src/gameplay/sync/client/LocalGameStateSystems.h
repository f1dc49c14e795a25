#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A client has two game states. The first one is overwritten by the match server's records. The second one, the local
// game state, is for sounds and visuals. It copies the first one, but often runs ahead of it: a point, fault or let is
// added as soon as the client can tell that it will be called.

namespace Gameplay {

struct ECSGameStateRemoteStateComponent;

// If a record from the match server was applied in this step, updates the local game state with it, too. Changes
// existing components in place, so that observers of ECSServe, ECSPoint, ECSStartRally and ECSRetryServe are notified
// only when these components are added or removed.
class ECSClientGameStateSystem final : public Ecs::IExecuteSystem {
public:
    ECSClientGameStateSystem(GameStateContext& gameState, RemoteStateContext& remoteState);
    void Execute() override;

private:
    void OverwriteGameState(GameStateEntity& entity, const ECSGameStateRemoteStateComponent& record);

    const Ecs::Group<GameStateEntity>& localStates;
    const Ecs::Group<RemoteStateEntity>& records;
};

// Copies flags from the match server's game state to the local game state whenever they change.
template <auto Flag, auto... More>
class ClientFlagCopySystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    explicit ClientFlagCopySystem(GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
    void Execute(const Entities& entities) override;

    const Ecs::Group<GameStateEntity>& localStates;
};

using ECSClientFaultSystem = ClientFlagCopySystem<GameStateMatcher::ECSFault>;
using ECSClientIntermissionSystem = ClientFlagCopySystem<GameStateMatcher::ECSIntermission>;
using ECSClientLetSystem = ClientFlagCopySystem<GameStateMatcher::ECSLet>;
using ECSClientOfficialReviewSystem =
    ClientFlagCopySystem<GameStateMatcher::ECSOfficialReview, GameStateMatcher::ECSNoReview>;

class ECSClientEarlyPointSystem final : public Ecs::IExecuteSystem {
public:
    ECSClientEarlyPointSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    struct BallState;
    BallState GetBallState(const GameEntity& ball) const;
    void ExecuteForState(GameStateEntity& local, const GameStateEntity& rules);
    void JudgeValidBall(GameStateEntity& local, const BallState& ball);
    void JudgeInvalidBall(GameStateEntity& local, const GameStateEntity& rules, const BallState& ball);
    static void CallBadShot(GameStateEntity& local, const GameEntity& striker);

    GameContext& game;
    const Ecs::Group<GameStateEntity>& uncalledStates;
    const Ecs::Group<GameStateEntity>& runningGames;
    const Ecs::Group<GameEntity>& localReceivers;
    const Ecs::Group<GameEntity>& validBalls;
    const Ecs::Group<GameEntity>& invalidBalls;
    const Ecs::Group<GameEntity>& invalidReplayedBalls;
};

class ECSClientGameStateSystems final : public Feature {
public:
    explicit ECSClientGameStateSystems(Contexts& contexts);
};

// Copies ECSRetryServe to the local game state. No world uses this system, because ECSClientGameStateSystem copies this
// component, too.
class ECSClientRetryServeSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    explicit ECSClientRetryServeSystem(GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
    void Execute(const Entities& entities) override;

    const Ecs::Group<GameStateEntity>& localStates;
};

}  // namespace Gameplay
