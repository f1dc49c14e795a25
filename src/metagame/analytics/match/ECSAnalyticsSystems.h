#pragma once

#include <functional>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "match/building/MatchPresentation.h"

namespace Analytics {
class IMatchAnalytics;
class IAppAnalytics;
}  // namespace Analytics

namespace Gameplay {

class GameplayParamsAsset;

// The ECS systems in this file send analytics events about what players do in a match. They never change the match's
// data.

// Reports the strokes that the player of this device makes in tutorial matches.
class ECSHitBallAnalyticsSystem final : public Ecs::IExecuteSystem {
public:
    ECSHitBallAnalyticsSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics,
                              const GameplayParamsAsset& parameters);
    void Execute() override;

private:
    void Report(const InputEntity& stroke, const GameEntity& ball, const GameEntity& player,
                const GameStateEntity& state) const;

    GameContext& game;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameStateEntity>& gameStates;
    const Ecs::Group<InputEntity>& strokes;
    Analytics::IAppAnalytics& analytics;
    const GameplayParamsAsset& parameters;
};

class ECSPointAnalyticsSystem final : public Ecs::ReactiveSystem<GameStateEntity> {
public:
    ECSPointAnalyticsSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics);

protected:
    bool Filter(GameStateEntity* entity) override { return entity->isECSGameState() && entity->hasECSPoint(); }
    void Execute(const Entities& entities) override;

private:
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& localPlayers;
    const Ecs::Group<GameEntity>& strokeCounters;
    Analytics::IAppAnalytics& analytics;
};

class ECSMovementAnalyticsSystem final : public Ecs::IExecuteSystem {
public:
    ECSMovementAnalyticsSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& moves;
    Analytics::IAppAnalytics& analytics;
};

class ECSMissedStrokeAnalyticsSystem final : public Ecs::IExecuteSystem {
public:
    ECSMissedStrokeAnalyticsSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics,
                                   std::function<float()> framesPerSecond);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<InputEntity>& noStrokes;
    Analytics::IAppAnalytics& analytics;
    const std::function<float()> framesPerSecond;
};

class ECSAnalyticsSystems final : public Feature {
public:
    ECSAnalyticsSystems(Contexts& contexts, Analytics::IAppAnalytics& analytics, const GameplayParamsAsset& parameters,
                        std::function<float()> framesPerSecond);
};

// Returns a function that adds the systems in this file to a match. `analytics` must outlive the match.
PresentationPart AnalyticsPart(Analytics::IAppAnalytics& analytics, std::function<float()> framesPerSecond);

}  // namespace Gameplay
