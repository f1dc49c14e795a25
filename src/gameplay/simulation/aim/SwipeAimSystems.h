#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/aim/IScreenProjection.h"
#include "gameplay/simulation/gestures/ITouchScreen.h"

namespace Gameplay {

class SwipeTimeGameplayParametersAsset;

// When the local player touches the screen, lets them start to aim if they are serving or receiving.
class ECSStartAimSystem final : public Ecs::IExecuteSystem {
public:
    ECSStartAimSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& swipes;
    const Ecs::Group<InputEntity>& newTouches;
};

// Projects the player's swipe from the screen onto the court. Before that, shifts the swipe sideways, so that it starts
// at the player's character.
class ECSSwipeAimSystem final : public Ecs::IExecuteSystem {
public:
    // `parameters` isn't const, because this system updates the screen's DPI in it.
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

// Removes the player's aim when the touch ends, or when it's too late to strike the ball.
class ECSAimCleanupSystem final : public Ecs::IExecuteSystem {
public:
    ECSAimCleanupSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& aiming;
    const Ecs::Group<GameEntity>& tooLate;
    const Ecs::Group<InputEntity>& endedTouches;
};

// Returns the end of a swipe, or the point where the swipe leaves the screen if its end is outside.
Platform::Vector2 CorrectDirection(Platform::Vector2 start, Platform::Vector2 end, Platform::Vector2 screenSize);

}  // namespace Gameplay
