#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// The rules of the game, which the match server applies once per step. The components of the game state show in which
// phase a rally is:
//
//   ECSStartRally or ECSRetryServe   the serve is being set up, for one step
//   ECSServe                         waiting for the serve
//   none of the other components     the rally is running
//   ECSFault, ECSLet or ECSPoint     the umpire's call, with ECSOfficialReview or ECSNoReview, then ECSIntermission
//   ECSEndGame                       the game is over
class ECSGameStateFlowSystems final : public Feature {
public:
    ECSGameStateFlowSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay
