#include "court/hud/aim/AimViews.h"

#include "court/hud/aim/ECSTrajectoryTargetFixedFrameSystems.h"
#include "court/hud/aim/ErrorPlaceSystems.h"
#include "court/hud/aim/ErrorSizeSystems.h"
#include "court/hud/aim/ExclamationMarkSystems.h"
#include "court/hud/aim/OpponentErrorSystems.h"
#include "court/presentation/MatchObjects.h"
#include "court/presentation/aim/RandomPolarNetVisualController.h"
#include "court/presentation/net/NetHitController.h"
#include "court/presentation/surroundings/ExclamationMark.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"

namespace Gameplay {

namespace {

// Creates an entity for the object, and hides the object until a system shows it.
GameEntity& CreateHidden(MatchPresentation& match, Platform::SceneObject& object) {
    object.SetActive(false);
    GameEntity& entity = *match.contexts.game().CreateEntity();
    entity.AddECSVisibility(&object, false);
    entity.AddECSRootTransform(&object);
    return entity;
}

void AddExclamationMark(MatchPresentation& match, int32_t playerId) {
    auto& mark = CreateMatchObject<ExclamationMarkController>(match.belongings, "ExclamationMark");
    CreateHidden(match, mark.Object()).AddECSExclamationMark(playerId, &mark);
}

void AddOwnError(MatchPresentation& match) {
    const int32_t id = match.local.profile.Id;
    auto& ring = CreateMatchObject<RandomPolarNetVisualController>(match.belongings, "RandomPolarNetVisual");
    ring.SetupLocal();
    CreateHidden(match, ring.Object())
        .AddECSLocalPlayerErrorVisual(id, &ring, false, false, {}, {}, false, false, true);
    AddExclamationMark(match, id);
}

void AddOpponentError(MatchPresentation& match) {
    const int32_t id = match.opponent->profile.Id;
    auto& ring = CreateMatchObject<RandomPolarNetVisualController>(match.belongings, "RandomPolarNetVisual");
    ring.SetupRemote();
    ring.SetTargetPositionVisible(false);
    ring.SetNetVisible(false);
    CreateHidden(match, ring.Object()).AddECSRemotePlayerErrorVisual(id, &ring, false, true);
    AddExclamationMark(match, id);
}

}  // namespace

void AddAimVisuals(MatchPresentation& match) {
    GameContext& game = match.contexts.game();
    InputContext& input = match.contexts.input();
    const GameConfig& config = match.belongings.assets->Config;
    if (match.opponent) AddOpponentError(match);
    if (match.gestures && match.local.entity.hasECSRandomPolarInputType()) AddOwnError(match);
    game.CreateEntity()->AddECSNetHitVisual(&CreateMatchObject<NetHitController>(match.belongings, "NetHit"));

    match.rows.Add<ECSTrajectoryTargetFixedFrameSystems>(match.contexts, config);
    match.rows.Add<ECSRemotePlayerTrajectoryTargetVisualPositionSystem>(game);
    match.rows.Add<ECSLocalPlayerTrajectoryTargetVisualFeetPositionSystem>(game, input);
    if (match.gestures) {
        match.rows.Add<ECSLocalPlayerTrajectoryTargetNetAimingVisualSizeSystem>(game, config, *match.gestures);
    }
    match.rows.Add<ECSLocalPlayerTrajectoryTargetNetPendingStrokeVisualSizeSystem>(game, input, config);
    match.rows.Add<ECSExclamationMarkPositionSystem>(game);
}

}  // namespace Gameplay
