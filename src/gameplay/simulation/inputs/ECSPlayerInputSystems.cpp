#include "gameplay/simulation/inputs/ECSPlayerInputSystems.h"

#include "gameplay/simulation/aim/ECSComputeStrokeSystems.h"
#include "gameplay/simulation/aim/ECSForgiveFlickSystem.h"
#include "gameplay/simulation/aim/PowerDumpSystems.h"
#include "gameplay/simulation/aim/StrokeInfoSystems.h"
#include "gameplay/simulation/aim/SwipeAimSystems.h"
#include "gameplay/simulation/inputs/ECSButtonInputSystem.h"
#include "gameplay/simulation/inputs/ECSInputHandlerSystem.h"
#include "gameplay/simulation/inputs/MoveInputSystems.h"
#include "gameplay/simulation/inputs/SavedStrokeSystems.h"
#include "gameplay/simulation/inputs/StrokeInputSystems.h"
#include "gameplay/simulation/receive/ECSTimeToOpponentStrikeInputCreatorSystem.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSPlayerInputSystems::ECSPlayerInputSystems(const PlayerControls& controls, GameConfig& config, Contexts& contexts)
    : Feature("Player Input Systems") {
    GameContext& game = contexts.game();
    InputContext& input = contexts.input();
    Add<ECSInputHandlerSystem>(controls.gestures, controls.hosting, contexts);
    Add<ECSStartAimSystem>(game, input);
    Add<ECSSwipeAimSystem>(config.SwipeTimeParameters, controls.camera, controls.gestures.Screen(), game);
    Add<ECSStrokeInfoCleanUpSystem>(game);
    Add<ECSCreateStrokeInfoFromAimSystem>(game);
    Add<ECSForgiveFlickSystem>(contexts);
    Add<ECSComputeStrokeSystems>(config, contexts);
    Add<ECSFillAimWithStrokeInfoSystem>(game);
    Add<ECSStrokeScheduleSystems>(config, contexts);
    Add<ECSStrokePowerDumpDebugVisualSystem>(config, game);
    Add<ECSPlayerInputCreateSystems>(controls.camera, config, contexts);
    Add<ECSPlayerMoveInputSanitizerSystem>(game, contexts.gameState(), input);
    Add<ECSButtonInputSystem>(contexts);
}

ECSPlayerInputCreateSystems::ECSPlayerInputCreateSystems(const IScreenProjection& camera, const GameConfig& config,
                                                         Contexts& contexts)
    : Feature("Player Input Create Systems") {
    GameContext& game = contexts.game();
    InputContext& input = contexts.input();
    Add<ECSStrokeInputCreatorSystem>(config.Parameters, game, input);
    Add<ECSPlayerThrowInputCreatorSystem>(game, input, contexts.gameState());
    Add<ECSReceiveBallInputCreateSystem>(game, input);
    Add<ECSPlayerMoveInputCreatorSystem>(camera, contexts);
    Add<ECSTimeToOpponentStrikeInputCreatorSystem>(game, input);
    Add<ECSNoStrokeInputCreatorSystem>(config.Parameters, game, input);
    Add<ECSRallyIdentifierInputSystem>(contexts.gameState(), input);
}

}  // namespace Gameplay
