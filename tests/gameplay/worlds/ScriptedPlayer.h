#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/ECSTimeToOpponentStrikeInputCreatorSystem.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "platform/random/SeededRandom.h"

namespace Gameplay::Scripted {

// Plays for the local player of a client's world, in the place of fingers on the screen.
class ECSPlayerInputSystems final : public Ecs::IExecuteSystem {
public:
    ECSPlayerInputSystems(const GameConfig& config, Contexts& contexts, int32_t seed);
    void Execute() override;

private:
    void Serve(const GameEntity& me, const GameEntity& ball);
    void Receive(const GameEntity& me, const GameEntity& ball);
    void Strike(const GameEntity& me, const GameEntity& ball);
    void Walk(const GameEntity& me);
    void StampRally();
    float Between(float low, float high) { return low + (high - low) * static_cast<float>(random.NextDouble()); }

    const GameConfig& config;
    Contexts& contexts;
    ECSTimeToOpponentStrikeInputCreatorSystem timeToOpponentStrike;
    Platform::SeededRandom random;
    int32_t patience = 0;  // steps until the next toss
    int32_t reaction = 0;  // ticks between the earliest moment of a stroke and the stroke
};

}  // namespace Gameplay::Scripted
