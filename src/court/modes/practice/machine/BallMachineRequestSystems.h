#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

// A request for the next ball is a timer. When it expires, the ball machine shoots. As soon as the player starts to
// receive a ball, the next one is requested, in case the player misses. If the player strikes the ball instead, a new
// request replaces this one.

namespace Gameplay {

TimeoutEntity& CreateBallMachineRequest(TimeoutContext& timeout, int32_t ballId, int32_t ticks);
// Requests the first ball of an exercise. The machine shoots it after two seconds, so that the player can get ready.
TimeoutEntity& CreateFirstBallMachineRequest(TimeoutContext& timeout, int32_t ballId);

// Returns the requests for which the machine shoots in this tick.
const Ecs::Group<TimeoutEntity>& DueBallMachineRequests(TimeoutContext& timeout);

class ECSBallMachineStrokeFailCancelSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachineStrokeFailCancelSystem(InputContext& input, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& requests;
    const Ecs::Group<InputEntity>& strokes;
};

// After a stroke, requests the next ball, which comes shortly after the struck ball has landed.
class ECSBallMachineRequestCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachineRequestCreateSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    GameContext& game;
    TimeoutContext& timeout;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& collisions;
    const Ecs::Group<GameEntity>& delays;
};

// Requests the next ball in case the player doesn't strike the current one. In the tutorial's exercises, also sends
// players who can't reach the ball back to the start position.
class ECSBallMachineStrokeFailRequestCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachineStrokeFailRequestCreateSystem(const GameConfig& config, GameContext& game, InputContext& input,
                                                TimeoutContext& timeout);
    void Execute() override;

private:
    const GameConfig& config;
    TimeoutContext& timeout;
    const Ecs::Group<GameEntity>& strokableBalls;
    const Ecs::Group<GameEntity>& unstrokableBalls;
    const Ecs::Group<InputEntity>& receives;
    const Ecs::Group<GameEntity>& delays;
    const Ecs::Group<GameEntity>& lessons;
    const Ecs::Group<GameEntity>& learners;
};

// When the next ball is due, stops players who are still running towards the previous one.
class ECSBallMachinePlayerStrokeFailSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachinePlayerStrokeFailSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& dueRequests;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
