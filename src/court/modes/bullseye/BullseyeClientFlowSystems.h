#pragma once

#include "court/modes/bullseye/BullseyeTargets.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/bullseye/BullseyeRound.h"

// Client systems that lead a Bullseye match through its states, such as the introduction and the rounds. They follow
// the match server's messages. ECSBullseyeStateCounter stores the progress within the current state. Some states are
// handled by other systems, which the match server also runs.

namespace Gameplay {

struct BullseyeSetupTurnController;

// Shows the court, the ball machine and the first targets. Then the player may start the game.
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

// Explains the game for six seconds, or until the player skips the explanation. Then tells the match server to start.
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

// Shows the round's name, opens its targets and starts the ball machine.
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

// Applies the result of each ball once the ball has landed, and ends the round after the last ball.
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

// After a reconnect, asks the match server for the current round.
class ECSBullseyeClientDisconnectedSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeClientDisconnectedSystem(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& reconnections;
    const Ecs::Group<GameEntity>& connections;
};

// Sends the player's strokes to the match server, and reports each ball that the player didn't strike.
class ECSBullseyeClientInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeClientInputSystem(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& connections;
    const Ecs::Group<InputEntity>& inputs;
};

}  // namespace Gameplay
