#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Beside the game state that the server's records overwrite, a client keeps one of its own, which sounds and
// visuals read. It follows the server's, and runs ahead of it: a point, fault or let that the client can see coming
// is called here at once.

namespace Gameplay {

struct ECSGameStateRemoteStateComponent;

// Copies the record that was applied in this step. Whoever watches serve, point, start or retry here hears only of
// their coming and going.
class ECSClientGameStateSystem final : public Ecs::IExecuteSystem {
public:
    ECSClientGameStateSystem(GameStateContext& gameState, RemoteStateContext& remoteState);
    void Execute() override;

private:
    void OverwriteGameState(GameStateEntity& entity, const ECSGameStateRemoteStateComponent& record);

    const Ecs::Group<GameStateEntity>& localStates;
    const Ecs::Group<RemoteStateEntity>& records;
};

// Copies flags whenever they change.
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

// Copies a retried serve. No world needs it: the record copy above does so as well.
class ECSClientRetryServeSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    explicit ECSClientRetryServeSystem(GameStateContext& gameState);

private:
    bool Filter(GameStateEntity* entity) override;
    void Execute(const Entities& entities) override;

    const Ecs::Group<GameStateEntity>& localStates;
};

}  // namespace Gameplay
