#pragma once

#include "core/util/Localization.h"
#include "court/modes/bullseye/BullseyeTargets.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Time.h"

// What a player sees of each ball of a target game.

namespace Gameplay {

struct ECSBullseyeHitResultFeedbackComponent;

// Turns the machine's head towards the player.
class ECSBullseyeMachineAnim final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeMachineAnim(const Platform::Time& time, GameContext& game);
    void Execute() override;

private:
    const Platform::Time& time;
    const Ecs::Group<GameEntity>& machines;
};

// Lets the creatures answer where a ball lands, as soon as it does.
class ECSBullseyeTargetHitFeedbackSystem final : public Ecs::IExecuteSystem {
public:
    // The texts must outlive it.
    ECSBullseyeTargetHitFeedbackSystem(const Marrowvale::Localization& texts, Contexts& contexts);
    void Execute() override;

private:
    void Show(const ECSBullseyeHitResultFeedbackComponent& hit) const;

    const Marrowvale::Localization& texts;
    const BullseyeTargets targets;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& feedbacks;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& slowMotions;
};

// Where there is slow motion, time goes at its pace again once the ball has landed.
class ECSBullseyeSlowdownEndSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeSlowdownEndSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& slowMotions;
    const Ecs::Group<GameEntity>& balls;
};
class ECSBullseyeSlowdownUpdateSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeSlowdownUpdateSystem(const Platform::Time& time, GameContext& game);
    void Execute() override;

private:
    const Platform::Time& time;
    GameContext& game;
    const Ecs::Group<GameEntity>& slowMotions;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& cameras;
};

// Keeps the screen and the arena's boards up to date.
class ECSBullseyeHUDUpdateSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeHUDUpdateSystem(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& huds;
    const Ecs::Group<GameEntity>& boards;
};

}  // namespace Gameplay
