/*
 * Controls the swipe bar of the local player while they serve or receive. The value system turns
 * the aim and the power limits into a fill level and hatched areas, the next system shows and
 * hides the bar, and the last one copies the trail's colour to it. They are linked by ECSVisible,
 * which is set when the bar is shown and is required by the groups that update its values and
 * colour.
 */
#include "court/hud/touch/SwipeBarSystems.h"

#include <cmath>

#include "court/hud/touch/SwipePower.h"
#include "court/hud/touch/UISwipeSpeedBar.h"
#include "court/presentation/touch/ISwipeTrail.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace {

// The value system narrows this down to bars without ECSTimer, so a bar with a timer keeps its
// last values. ECSSwipeBarSystem uses it unchanged.
constexpr auto VisibleBars =
    GameMatcher::AllOf(GameMatcher::ECSSwipeBarVisual, GameMatcher::ECSOwner, GameMatcher::ECSVisible);

}  // namespace

// The two player groups differ only in ECSAim: the penalty can be marked before the player starts
// to aim, but the power needs an aim.
ECSSwipeBarValueSystem::ECSSwipeBarValueSystem(const GameConfig& config, GameContext& game)
    : config(config),
      localPlayers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSPowerDump)
                                     .AnyOf(GameMatcher::ECSServer, GameMatcher::ECSReceiver))),
      visible(Needs(game.GetGroup(VisibleBars.NoneOf(GameMatcher::ECSTimer)))),
      aiming(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSAim, GameMatcher::ECSPowerDump)
                            .AnyOf(GameMatcher::ECSServer, GameMatcher::ECSReceiver))),
      balls(game.GetGroup(GameMatcher::ECSBallScore)) {}

void ECSSwipeBarValueSystem::Execute() {
    for (const GameEntity* bar : visible) {
        for (const GameEntity* player : localPlayers) {
            for (const GameEntity* ball : balls) ShowPenalty(*player, *ball, *bar);
        }
        for (const GameEntity* player : aiming) ShowPower(*player, *bar);
    }
}

void ECSSwipeBarValueSystem::ShowPenalty(const GameEntity& player, const GameEntity& ball,
                                         const GameEntity& bar) const {
    if (!player.eCSPowerDump().RelativeCap) return;
    const float penalty = config.Parameters.RelativeNssPenaltyByScore(static_cast<float>(ball.eCSBallScore().Score));
    // A server gets a penalty of 0, whatever the ball's score is.
    bar.eCSSwipeBarVisual().Visual->SetHachuratedRatioTop(player.hasECSServer() ? 0.0f : penalty);
}

void ECSSwipeBarValueSystem::ShowPower(const GameEntity& player, const GameEntity& bar) const {
    constexpr float Noticeable = 0.01f;
    UISwipeSpeedBar& visual = *bar.eCSSwipeBarVisual().Visual;
    const ECSPowerDumpComponent& dump = player.eCSPowerDump();
    // The used power comes from the flight time, after any limits; the asked power is the speed of
    // the swipe itself.
    const float used = PowerOf(player.eCSAim()), asked = player.eCSAim().NormalizedSpeed;
    if (dump.AbsoluteWhole || dump.AbsoluteCap) {
        visual.HideHachuratedRatioTop();
        // Hatches the part between the two powers: 0.6 used of 0.8 asked hatches from 0.6 to 0.8.
        // A difference of up to 0.01 is too small to show and clears the hatching.
        const bool differs = std::abs(asked - used) > Noticeable;
        visual.SetHachuratedRatio(differs ? used : 0.0f, differs ? asked : 0.0f);
    } else if (!dump.RelativeCap) {
        // Without any power limit, the bar is left as it is. With only a relative cap, the
        // hatching belongs to ShowPenalty(), so just the fill level is set below.
        return;
    }
    visual.SetRatio(used, asked);
}

ECSSwipeBarSystem::ECSSwipeBarSystem(GameContext& game, InputContext& input)
    : endedTouches(input.GetGroup(InputMatcher::ECSTouchEnded)),
      aiming(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocalPlayer).AnyOf(GameMatcher::ECSServer, GameMatcher::ECSReceiver))),
      notAiming(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocalPlayer).NoneOf(GameMatcher::ECSServer, GameMatcher::ECSReceiver))),
      visible(game.GetGroup(VisibleBars)),
      invisible(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSSwipeBarVisual, GameMatcher::ECSOwner).NoneOf(GameMatcher::ECSVisible))) {}

void ECSSwipeBarSystem::Execute() {
    if (!aiming.Empty()) {
        for (GameEntity* bar : invisible) {
            bar->eCSSwipeBarVisual().Visual->Show();
            bar->setECSVisible(true);
        }
    }
    // The feedback comes before hiding, so a touch that ends as the player stops aiming still
    // triggers it. This system doesn't clear ECSVisible, so a bar that keeps the flag gets Hide()
    // on each run while the local player is neither serving nor receiving.
    for (const GameEntity* bar : visible) {
        UISwipeSpeedBar& visual = *bar->eCSSwipeBarVisual().Visual;
        if (!endedTouches.Empty()) visual.TriggerFeedback();
        if (!notAiming.Empty()) visual.Hide();
    }
}

ECSSwipeBarColorSystem::ECSSwipeBarColorSystem(GameContext& game)
    : visible(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSSwipeVisual, GameMatcher::ECSSwipeBarVisual, GameMatcher::ECSVisible)))) {}

void ECSSwipeBarColorSystem::Execute() {
    for (const GameEntity* bar : visible) {
        // The trail and the bar belong to the same entity, so the bar takes the colour that its
        // own trail has now.
        bar->eCSSwipeBarVisual().Visual->SetColor(bar->eCSSwipeVisual().ColorTrail->GetCurrentColor());
    }
}

ECSSwipeBarVisualSystems::ECSSwipeBarVisualSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Swipe Bar Visual Systems") {
    Add<ECSSwipeBarValueSystem>(config, contexts.game());
    Add<ECSSwipeBarSystem>(contexts.game(), contexts.input());
    Add<ECSSwipeBarColorSystem>(contexts.game());
}

}  // namespace Gameplay
