#include "court/presentation/ball/marks/ECSBallShadeSystem.h"

#include "court/presentation/ball/marks/BallShadeController.h"
#include "court/presentation/ball/marks/DrawnMark.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/ball/DrawnBounce.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

namespace {

constexpr float FadeSeconds = 3.0f;

}  // namespace

ECSBallShadeSystem::ECSBallShadeSystem(GameContext& game)
    : balls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime))),
      freeMarks(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallShade).NoneOf(GameMatcher::ECSVisible))),
      expiredMarks(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallShade, GameMatcher::ECSExpired))),
      fadingMarks(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBallShade, GameMatcher::ECSFixedTimer, GameMatcher::ECSVisible)
              .NoneOf(GameMatcher::ECSPaused))),
      strikers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSStroking,
                                                GameMatcher::ECSClock, GameMatcher::ECSPlayer))) {}

void ECSBallShadeSystem::Execute() {
    for (const GameEntity* ball : balls) {
        if (BouncesInThisFrame(*ball) && ball->eCSFlightState().Trajectory().CrossNet() && !freeMarks.Empty())
            Leave(*ball);
    }
    for (const GameEntity* mark : fadingMarks) {
        const float left = FixedStep::Seconds() * static_cast<float>(mark->eCSFixedTimer().Ticks);
        mark->eCSBallShade().shade->SetTransparency(left / FadeSeconds);
    }
    for (GameEntity* mark : expiredMarks) {
        mark->eCSBallShade().shade->Object().SetActive(false);
        mark->setECSVisible(false);
    }
}

void ECSBallShadeSystem::Leave(const GameEntity& ball) const {
    GameEntity& mark = **freeMarks.begin();
    BallShadeController& shade = *mark.eCSBallShade().shade;
    mark.setECSVisible(true);
    const auto ellipse = DrawnMark(ball.eCSFlightState().Trajectory());
    // Move the mark before activating it, because its sound starts on activation and must come from the right place.
    shade.Object().transform.SetPosition({ellipse.Position.x, 0.0f, ellipse.Position.y});
    shade.Object().SetActive(true);
    shade.Show(ellipse, IsStruckSuperStrong());
    mark.AddECSFixedTimer(Platform::Mathf::TruncateToInt(FadeSeconds / FixedStep::Seconds()));
}

bool ECSBallShadeSystem::IsStruckSuperStrong() const {
    for (const GameEntity* striker : strikers) {
        if (StrokeTypeExtensionUtil::IsSuperStrong(striker->eCSStroking().StrokeType)) return true;
    }
    return false;
}

}  // namespace Gameplay
