#pragma once

#include <map>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

enum class StrokeType : int32_t;

// Shows the name of each stroke as it begins, or the bonus that the player's string gives it. Only one of them is shown
// at a time, and a bonus takes precedence.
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
    // Whether the player starts to return a ball in this step.
    static bool IsStrokeContactFrame(const GameEntity& player);
    void RequestCounters();
    void CallAnimation(int32_t playerId, Request request);

    GameContext& game;
    const Ecs::Group<GameEntity>&stroking, &critical, &quickCatches, &longCatches, &counters, &balls;
    std::map<int32_t, Request> requests;  // of this step, by player id
};

}  // namespace Gameplay
