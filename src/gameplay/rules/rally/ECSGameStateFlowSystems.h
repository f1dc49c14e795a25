#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// The rules of the game, as a server's world applies them once a step. The rally is a state machine that is
// held by components of the game state:
//
//   ECSStartRally or ECSRetryServe   one step that sets up the serve
//   ECSServe                         the serve is awaited
//   none of these                    the rally is under way
//   ECSFault, ECSLet or ECSPoint     called, and held: ECSOfficialReview or ECSNoReview, then ECSIntermission
//   ECSEndGame                       over
class ECSGameStateFlowSystems final : public Feature {
public:
    ECSGameStateFlowSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay
