#pragma once

#include <map>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

enum class StrokeType : int32_t;

// Shows a label next to a player who begins a stroke. The label names the bonus that the player's racket string adds to
// the stroke. If there is no bonus, it shows what the player shouts.
class ECSStrokeTypeIndicatorSystem final : public Ecs::IExecuteSystem {
public:
    enum class Request {
        None,
        Serve,
        Volley,
        Forehand,
        Backhand,
        Critical,
        ForehandCounter,
        BackhandCounter,
        QuickCatch,
        LongCatch
    };

    explicit ECSStrokeTypeIndicatorSystem(GameContext& game);
    void Execute() override;

    static Request GetStrokeRequest(StrokeType type);

private:
    static bool IsFirstStrokingFrame(const GameEntity& player);
    // Returns true in the first step after the opponent's stroke, if this player will return the ball.
    static bool IsStrokeContactFrame(const GameEntity& player);
    void RequestCounters();
    void CallAnimation(int32_t playerId, Request request);

    GameContext& game;
    const Ecs::Group<GameEntity>&stroking, &critical, &quickCatches, &longCatches, &counters, &balls;
    std::map<int32_t, Request> requests;  // the texts to show in this step, by player id
};

}  // namespace Gameplay
