#pragma once

#include <map>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

enum class StrokeType : int32_t;

// Names the strokes as they begin, and what strings do for them. Of several things at once a player is told the last of
// the requests below.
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
    // In which he sets out to return a ball.
    static bool IsStrokeContactFrame(const GameEntity& player);
    void RequestCounters();
    void CallAnimation(int32_t playerId, Request request);

    GameContext& game;
    const Ecs::Group<GameEntity>&stroking, &critical, &quickCatches, &longCatches, &counters, &balls;
    std::map<int32_t, Request> requests;  // by player, in this step
};

}  // namespace Gameplay
