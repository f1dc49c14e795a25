#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/aim/IScreenProjection.h"
#include "gameplay/simulation/gestures/ITouchScreen.h"

namespace Gameplay {

class SwipeTimeGameplayParametersAsset;

// The local player aims as soon as he touches the screen, if he is to strike at all.
class ECSStartAimSystem final : public Ecs::IExecuteSystem {
public:
    ECSStartAimSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& swipes;
    const Ecs::Group<InputEntity>& newTouches;
};

// Lays his swipe on the court, as if it had begun over the player.
class ECSSwipeAimSystem final : public Ecs::IExecuteSystem {
public:
    // The parameters get the density of the screen.
    ECSSwipeAimSystem(SwipeTimeGameplayParametersAsset& parameters, const IScreenProjection& camera,
                      const ITouchScreen& screen, GameContext& game);
    void Execute() override;

private:
    void Update(const GameEntity& player, const ECSSwipeBuffer& swipe) const;

    SwipeTimeGameplayParametersAsset& parameters;
    const IScreenProjection& camera;
    const ITouchScreen& screen;
    const Ecs::Group<GameEntity>& swipes;
    const Ecs::Group<GameEntity>& players;
};

// The aim ends with the touch, or when it is too late to strike.
class ECSAimCleanupSystem final : public Ecs::IExecuteSystem {
public:
    ECSAimCleanupSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& aiming;
    const Ecs::Group<GameEntity>& tooLate;
    const Ecs::Group<InputEntity>& endedTouches;
};

// Where a swipe over the screen ends when it leaves the screen: at its edge.
Platform::Vector2 CorrectDirection(Platform::Vector2 start, Platform::Vector2 end, Platform::Vector2 screenSize);

}  // namespace Gameplay
