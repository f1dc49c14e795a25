#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

// A request is a timer on whose end the machine shoots. It is made anew for every ball: once the player's shot has
// landed, or when he lets a ball go by. A stroke calls off what was asked for.

namespace Gameplay {

TimeoutEntity& CreateBallMachineRequest(TimeoutContext& timeout, int32_t ballId, int32_t ticks);
// The first of a drill: the player has a moment to get ready.
TimeoutEntity& CreateFirstBallMachineRequest(TimeoutContext& timeout, int32_t ballId);

// The requests on which the machine shoots in this tick.
const Ecs::Group<TimeoutEntity>& DueBallMachineRequests(TimeoutContext& timeout);

class ECSBallMachineStrokeFailCancelSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachineStrokeFailCancelSystem(InputContext& input, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& requests;
    const Ecs::Group<InputEntity>& strokes;
};

// After a stroke.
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

// In case no stroke follows, from the moment on in which the player is sent to the ball. Whoever cannot reach it in a
// lesson goes back to where he can.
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

// Who still runs for the old ball gives it up.
class ECSBallMachinePlayerStrokeFailSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMachinePlayerStrokeFailSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& dueRequests;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
