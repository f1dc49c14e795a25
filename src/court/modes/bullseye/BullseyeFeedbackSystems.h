#pragma once

#include "core/util/Localization.h"
#include "court/modes/bullseye/BullseyeTargets.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Time.h"

// Systems that show the player the result of each ball in a Bullseye match.

namespace Gameplay {

struct ECSBullseyeHitResultFeedbackComponent;

// Turns the ball machine's head towards the player.
class ECSBullseyeMachineAnim final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeMachineAnim(const Platform::Time& time, GameContext& game);
    void Execute() override;

private:
    const Platform::Time& time;
    const Ecs::Group<GameEntity>& machines;
};

// Shows the result of a ball when it lands, and lets the animals in the targets react to a hit.
class ECSBullseyeTargetHitFeedbackSystem final : public Ecs::IExecuteSystem {
public:
    // The texts must outlive this object.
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

// Ends slow motion once the ball has landed. Currently, no system starts slow motion.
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

// Updates the match screen and the arena's scoreboards.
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
