#pragma once

#include "court/modes/bullseye/BullseyeTargets.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/bullseye/BullseyeRound.h"

// How a client follows the server through a target game, beside what both do alike. The game state's counter tells how
// far a state has come.

namespace Gameplay {

struct BullseyeSetupTurnController;

// Shows the court, the machine and the first targets, until the player may begin.
class ECSBullseyeClientGameIntroSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeClientGameIntroSystem(Contexts& contexts);
    void Execute() override;

private:
    enum GameIntroSubState { CameraIntroStart, TargetOpen, TargetMoveWait, CameraContinueStart, CameraContinueWait };

    const BullseyeTargets targets;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& cameras;
    const Ecs::Group<GameEntity>& setupViews;
};

// Explains the game for some seconds, unless the player goes on by himself. Then the server may begin.
class ECSBullseyeClientGameStartingSystem final : public Ecs::IExecuteSystem, public Platform::Tracked {
public:
    explicit ECSBullseyeClientGameStartingSystem(Contexts& contexts);
    void Execute() override;
    void StartImmediately();

private:
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& connections;
    const Ecs::Group<GameEntity>& huds;
};

// Names the round, brings up its targets and lets the machine begin.
class ECSBullseyeClientRoundStartingSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeClientRoundStartingSystem(Contexts& contexts);
    void Execute() override;

private:
    enum RoundStartingSubState { WaitMessage, WaitTarget };

    const BullseyeRound round;
    const BullseyeTargets targets;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& huds;
    const Ecs::Group<GameEntity>& disconnections;
    const Ecs::Group<GameEntity>& setups;
};

// Gives each ball its result once it has landed.
class ECSBullseyeClientRoundRunningSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeClientRoundRunningSystem(Contexts& contexts);
    void Execute() override;

private:
    bool IsDue(const GameStateEntity& match, const GameEntity& result) const;
    void RequestScoreSound(const ECSBullseyeHitResultComponent& hit) const;

    GameContext& game;
    const BullseyeRound round;
    const BullseyeTargets targets;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& results;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& slowMotions;
    const Ecs::Group<GameEntity>& disconnections;
};

// Asks for the current round once the server is back.
class ECSBullseyeClientDisconnectedSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeClientDisconnectedSystem(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& reconnections;
    const Ecs::Group<GameEntity>& connections;
};

// Tells the server how the player has answered each ball.
class ECSBullseyeClientInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeClientInputSystem(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& connections;
    const Ecs::Group<InputEntity>& inputs;
};

}  // namespace Gameplay
