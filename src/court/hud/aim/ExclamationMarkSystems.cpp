/*
 * Passes match state on to scene objects: the exclamation mark over a receiver's head and the
 * effect at the net. The visibility system starts from each mark and looks up its owner, while the
 * position system starts from each receiver and looks up their marks. Neither reads the other's
 * result, and a hidden mark keeps following the head. The net system is independent of both and
 * derives its point from the ball's trajectory.
 */
#include "court/hud/aim/ExclamationMarkSystems.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/net/NetHitController.h"
#include "court/presentation/surroundings/ExclamationMark.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/movement.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

namespace {

// Reads the stroke contact without checking for it, so the player must have that component. A long
// catch counts as help by itself. Otherwise, the quick catch skill must have an effect at the
// contact's handicap time.
bool IsHelpedByString(const GameEntity& player) {
    const ECSStrokeContactComponent& contact = player.eCSStrokeContact();
    return contact.LongCatch || player.eCSGameplayAttributes().CharacterAttributes->StringSkills().QuickCatch.HasEffect(
                                    contact.ScoreVariables.HandicapTime);
}

}  // namespace

ExclamationMarkVisibilitySystem::ExclamationMarkVisibilitySystem(GameContext& game)
    : game(game),
      marks(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSExclamationMark, GameMatcher::ECSVisibility)))),
      balls(game.GetGroup(GameMatcher::ECSBallScore)) {}

void ExclamationMarkVisibilitySystem::Execute() {
    for (GameEntity* mark : marks) {
        const ECSExclamationMarkComponent& shown = mark->eCSExclamationMark();
        for (const GameEntity* ball : balls) {
            for (const GameEntity* player : game.GetEntitiesWithECSPlayer(shown.OwnerId)) {
                // The test for the stroke contact must come before IsHelpedByString, which reads
                // that component. MinScoreToShow acts as an upper limit: if it is 30, a ball with
                // a score of 30 shows the mark and one with 31 hides it.
                mark->eCSVisibility().SetVisible(player->hasECSReceiver() && player->hasECSStrokeContact() &&
                                                 !IsHelpedByString(*player) &&
                                                 ball->eCSBallScore().Score <= shown.Visual->MinScoreToShow());
            }
        }
    }
}

ECSExclamationMarkPositionSystem::ECSExclamationMarkPositionSystem(GameContext& game)
    : game(game),
      players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSPlayer, GameMatcher::ECSReceiver))) {}

void ECSExclamationMarkPositionSystem::Execute() {
    constexpr Platform::Vector3 AboveHead{0.0f, 0.5f, 0.0f};
    for (const GameEntity* player : players) {
        for (const GameEntity* mark : game.GetEntitiesWithECSExclamationMark(player->eCSPlayer().Id)) {
            // The offset is added to the position and ignores the head's rotation, so a tilted
            // head doesn't swing the mark to the side.
            mark->eCSRootTransform().Transform->transform.SetPosition(
                player->eCSCharacterVisual().Visual->HeadSpine().transform.Position() + AboveHead);
        }
    }
}

ECSNetHitVisualSystems::ECSNetHitVisualSystems(Contexts& contexts)
    : balls(contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime))),
      hits(Needs(contexts.game().GetGroup(GameMatcher::ECSNetHitVisual))) {}

void ECSNetHitVisualSystems::Execute() {
    for (const GameEntity* ball : balls) {
        const NewTennisBallTrajectory& flight = ball->eCSFlightState().Trajectory();
        const float crossing = flight.CrossNetTime();
        // Waits until the ball has reached the net. With a crossing time of 0.6, a ball at 0.59 is
        // skipped and one at 0.6 passes. The condition stays true for the rest of that flight, so
        // SetHit is called again in each run.
        if (!flight.IsLet() || ball->eCSWarpedParametricTime().ParametricTime < crossing) continue;
        // Uses the crossing time and not the ball's current time, so the point stays at the net
        // while the ball flies on.
        for (const GameEntity* hit : hits) hit->eCSNetHitVisual().Visual->SetHit(flight.PositionAtTime(crossing));
    }
}

}  // namespace Gameplay
