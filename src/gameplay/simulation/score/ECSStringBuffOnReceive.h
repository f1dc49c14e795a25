#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// What the receiver's string does for the coming stroke: it lifts the score after a quick or a long catch,
// steadies the aim against the strokes that it counters, and sometimes hits harder.
class ECSStringBuffOnReceive final : public Ecs::IExecuteSystem {
public:
    ECSStringBuffOnReceive(GameContext& game, InputContext& input, const GameConfig& config);
    void Execute() override;

    // The string either catches or counters.
    static bool CanGiveCounter(const GameEntity& player);
    // Whether the player meets the ball well enough to strike at full power.
    static bool NoPowerDump(const GameEntity& player);

private:
    void CatchQuickly(GameEntity& player) const;
    void CatchFarAway(GameEntity& player) const;
    static void Counter(GameEntity& player, const GameEntity& ball);
    static void DrawCriticalPower(GameEntity& player);

    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay
