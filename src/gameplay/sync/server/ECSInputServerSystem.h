#pragma once

#include <string>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/sync/InputKinds.h"
#include "gameplay/sync/server/InputWarnings.h"

namespace Gameplay {

// Approves or rejects each input in the step in which it's due. An input that is impossible at this point of the match
// has no effect. However, its player is still simulated up to the input's tick, and is sent the resulting state.
class ECSInputServerSystem final : public Ecs::IExecuteSystem {
public:
    ECSInputServerSystem(const GameConfig& config, InputContext& input, GameContext& game, TimeoutContext& timeout,
                         GameStateContext& gameState, const std::string& region, const std::string& tourId);
    void Execute() override;

private:
    template <class Kind, class Rule>
    void Judge(const char* name, const Rule& isAllowed);
    void Reject(InputEntity& rejected, int32_t simulationTick, int32_t ownerId, const char* name);

    bool AllowsStroke(const GameEntity& player, int32_t simulationTick) const;
    bool AllowsMove(const GameEntity& player) const;
    bool AllowsThrow(const GameEntity& player) const;
    bool AllowsReceiveBall(const GameEntity& player) const;
    bool AllowsTimeToOpponentStrike(const GameEntity& player) const;

    const GameConfig& config;
    InputContext& input;
    GameContext& game;
    TimeoutContext& timeout;
    InputGroups released;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& globalClock;
    const Ecs::Group<TimeoutEntity>& strokableFlights;
    const Ecs::Group<TimeoutEntity>& unstrokableFlights;
    const Ecs::Group<GameStateEntity>& rallyEnded;
    const Ecs::Group<GameStateEntity>& servePending;
    InputWarnings rejections;
};

}  // namespace Gameplay
