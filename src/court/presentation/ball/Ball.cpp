#include "court/presentation/ball/Ball.h"

#include "court/presentation/MatchObjects.h"
#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/ball/ECSBallMovementVisualSystem.h"
#include "court/presentation/ball/effects/BallEffects.h"
#include "court/presentation/ball/effects/ECSBallVisualSystems.h"
#include "court/presentation/ball/marks/BallShadeController.h"
#include "court/presentation/ball/marks/ECSBallShadeSystem.h"
#include "court/presentation/ball/physics/BallPhysicsController.h"
#include "court/presentation/ball/physics/ECSBallPhysicsVisualSystems.h"
#include "court/presentation/ball/warp/ECSBallEstimateStrokeContactSystem.h"
#include "court/presentation/ball/warp/ECSBallWarpParametricTimeSystem.h"
#include "court/presentation/ball/warp/ECSBallWarpResetSystem.h"
#include "court/presentation/ball/warp/ECSPracticeBallWarpParametricTimeSystem.h"
#include "court/presentation/net/NetMeshController.h"
#include "court/presentation/net/NetVisualController.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "platform/scene/Layers.h"

namespace Gameplay {

namespace {

// Lets the ball push the cloth of the arena's net. Also adds a collider to the net, so that a ball that is out of play
// bounces off it.
void AddNet(MatchPresentation& match, const BallVisualController& ball) {
    if (Platform::SceneObject* net = match.belongings.services.engine.scenes.FindWithTag("NetVisual")) {
        auto* visual = net->Get<NetVisualController>();
        if (!visual) visual = &net->Add<NetVisualController>();
        if (visual->Cloth()) visual->Cloth()->colliders = {ball.GetClothTriggerCollider()};
    }
    Platform::SceneObject& body = match.belongings.CreateObject("NetCollider");
    body.tag = "Net";
    body.layer = Platform::Layers::NetCollider;
    body.Add<NetMeshController>().SetNetMesh(
        NetMeshController::GenerateNetMesh(match.belongings.assets->SinglesCourtProperties));
}

void AddMarks(MatchPresentation& match) {
    constexpr int AtOnce = 5;
    for (int i = 0; i < AtOnce; ++i) {
        match.contexts.game().CreateEntity()->AddECSBallShade(
            &CreateMatchObject<BallShadeController>(match.belongings, "BallShade"));
    }
}

// Adds the ball, the net, and the systems that AddBall and AddPracticeBall share. The caller must add the system that
// decides where on its path the ball is drawn, because these two functions use different ones.
void AddBallAndNet(MatchPresentation& match) {
    auto& visual = CreateMatchObject<BallVisualController>(match.belongings, "Ball");
    visual.Object().SetActive(false);  // hidden until the match begins and a player holds the ball
    match.ball.AddECSBallVisual(&visual, {});
    match.ball.AddECSBallSpeedVisual(&CreateMatchObject<BallSpeedVisualController>(match.belongings, "BallSpeed"));
    match.ball.AddECSBallPhysics(&CreateMatchObject<BallPhysicsController>(match.belongings, "BallPhysics"));
    match.ball.AddECSWarpedParametricTime({});
    AddNet(match, visual);
    AddMarks(match);

    GameContext& game = match.contexts.game();
    match.rows.Add<ECSBallStrokeContactVisualSystem>(game);
    match.rows.Add<ECSBallStrokeCollisionVisualTrailSystem>(game, match.waitTimer);
    match.rows.Add<ECSBallShadeSystem>(game);
    match.rows.Add<ECSBallPhysicsVisualSystems>(match.contexts);
    match.rows.Add<ECSBallVisualSystems>(game);
    match.rows.Add<ECSBallMovementVisualSystem>(match.belongings.services.engine.time, game,
                                                match.belongings.assets->Config.Parameters);
}

}  // namespace

void AddBall(MatchPresentation& match) {
    AddBallAndNet(match);
    GameContext& game = match.contexts.game();
    match.rows.Add<ECSBallWarpResetSystem>(game);
    match.rows.Add<ECSBallEstimateStrokeContactSystem>(game, match.contexts.gameState(), *match.belongings.lookAhead);
    match.rows.Add<ECSBallEstimateStrokeContactResetSystem>(game);
    match.rows.Add<ECSBallWarpParametricTimeSystem>(game, match.belongings.assets->Config);
}

void AddPracticeBall(MatchPresentation& match) {
    AddBallAndNet(match);
    match.rows.Add<ECSPracticeBallWarpParametricTimeSystem>(match.contexts.game(), match.belongings.assets->Config);
}

}  // namespace Gameplay
