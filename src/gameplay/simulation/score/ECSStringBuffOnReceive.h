#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Applies the effects of the receiver's string to their next stroke: a better score after a quick or long catch, a
// smaller aim error against strokes that the string counters, and sometimes more power.
class ECSStringBuffOnReceive final : public Ecs::IExecuteSystem {
public:
    ECSStringBuffOnReceive(GameContext& game, InputContext& input, const GameConfig& config);
    void Execute() override;

    // A string can't counter a stroke if it has already helped the player to catch the ball.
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
