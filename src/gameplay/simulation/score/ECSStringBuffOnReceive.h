#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Applies the effects of the receiver's racket string to their next stroke: a fixed accuracy score if the string helps
// them to reach the ball in time, a smaller aim error against certain kinds of strokes, and sometimes more power.
class ECSStringBuffOnReceive final : public Ecs::IExecuteSystem {
public:
    ECSStringBuffOnReceive(GameContext& game, InputContext& input, const GameConfig& config);
    void Execute() override;

    // Returns true if the racket string may reduce the aim error against the opponent's stroke. A string that already
    // helps the player to reach the ball in time can't do this as well.
    static bool CanGiveCounter(const GameEntity& player);
    // Returns true if the player meets the ball well enough to strike with full power.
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
