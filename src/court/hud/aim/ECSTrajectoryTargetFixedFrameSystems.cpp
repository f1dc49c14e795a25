#include "court/hud/aim/ECSTrajectoryTargetFixedFrameSystems.h"

#include "court/hud/aim/ErrorPlaceSystems.h"
#include "court/hud/aim/ErrorSizeSystems.h"
#include "court/hud/aim/ExclamationMarkSystems.h"
#include "court/hud/aim/NetProjectionSystems.h"
#include "court/hud/aim/OpponentErrorSystems.h"

namespace Gameplay {

ECSLocalPlayerErrorVisualSystems::ECSLocalPlayerErrorVisualSystems(Contexts& contexts, const GameConfig& config)
    : Feature("Local Player Error Visual Systems") {
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();
    Add<ECSLocalPlayerTrajectoryTargetVisualStrokePositionSystem>(game, contexts.input());
    Add<ECSLocalPlayerTrajectoryTargetVisibilitySystem>(game);
    Add<ECSLocalPlayerTrajectoryTargetNetStrokingVisualSizeSystem>(game, contexts.input(), config);
    Add<ECSLocalPlayerRandomPolarNetInboundsSystem>(game, gameState);
    Add<ECSLocalPlayerTrajectoryTargetNetPositionSystem>(game, gameState, config);
    Add<ECSLocalPlayerErrorVisualTargetPositionSystem>(game, gameState);
}

ECSTrajectoryTargetFixedFrameSystems::ECSTrajectoryTargetFixedFrameSystems(Contexts& contexts, const GameConfig& config)
    : Feature("Random Polar Visual Systems") {
    Add<ECSRemotePlayerErrorVisualSystems>(contexts, config);
    Add<ECSLocalPlayerErrorVisualSystems>(contexts, config);
    Add<ExclamationMarkVisibilitySystem>(contexts.game());
}

}  // namespace Gameplay
