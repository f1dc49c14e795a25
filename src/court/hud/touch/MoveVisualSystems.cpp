/*
 * Turns movement input into marks on the court. The first system compares the local player's
 * target with the place where the player is drawn, updates the current and the next movement in
 * the sequence, and then responds to taps. The second moves a separate mark to each simulated
 * input. Both systems only read entities and pass positions on to the visual controllers.
 */
#include "court/hud/touch/MoveVisualSystems.h"

#include "court/presentation/surroundings/FakeMovementInputVisualController.h"
#include "court/presentation/touch/MovementInputVisualSequenceController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

constexpr float FarthestTap = 100.0f;  // from the camera, in metres

}  // namespace

ECSPlayerVisualInputPositionSystem::ECSPlayerVisualInputPositionSystem(const IScreenProjection& camera,
                                                                       GameContext& game, InputContext& input)
    : camera(camera),
      players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSPosition, GameMatcher::ECSRootTransform))),
      visuals(Needs(game.GetGroup(GameMatcher::ECSPlayerVisualInputPosition))),
      savedMoves(game.GetGroup(GameMatcher::ECSSavedMoveInput)),
      taps(input.GetGroup(InputMatcher::ECSTap)),
      moves(input.GetGroup(InputMatcher::ECSMoveInput)) {}

void ECSPlayerVisualInputPositionSystem::Execute() {
    ManageMovementInputVisualSequence();
    ManageTapFeedback();
}

void ECSPlayerVisualInputPositionSystem::ManageMovementInputVisualSequence() const {
    for (const GameEntity* player : players) {
        // The drawn position is used instead of ECSPosition, so the movement starts where the
        // player is seen.
        const Vector3 drawn = player->eCSRootTransform().Transform->transform.Position();
        // Without a movement, the target falls back to the player's own simulated position, so a
        // standing player is treated like one who has arrived.
        const Vector3 target =
            player->hasECSMovement() ? player->eCSMovement().TargetPosition : player->eCSPosition().Position;
        for (const GameEntity* visual : visuals) {
            MovementInputVisualSequenceController& sequence = *visual->eCSPlayerVisualInputPosition().Sequence;
            if (sequence.BelowDistanceThreshold(target, drawn)) {
                sequence.HideCurrentMovement();
            } else {
                sequence.SetCurrentMovement(drawn, target);
            }
            // There can be at most one saved move, because it is read with SingleEntity(). It is
            // chained to the current target, not to the player, since the next run starts where
            // this one ends.
            if (savedMoves.Empty()) {
                sequence.HideEveryNotCurrentMovement();
            } else {
                sequence.SetNextMovement(target, savedMoves.SingleEntity()->eCSSavedMoveInput().Position);
            }
        }
    }
}

void ECSPlayerVisualInputPositionSystem::ManageTapFeedback() const {
    for (const GameEntity* visual : visuals) {
        MovementInputVisualSequenceController& sequence = *visual->eCSPlayerVisualInputPosition().Sequence;
        for (const InputEntity* tap : taps) {
            const Vector3 point = tap->eCSTap().Position;
            // A tap is a point on the screen, so it has to be projected onto the ground before it
            // can be marked.
            sequence.ShowTapFeedbackVisual(GroundPoint(camera, {point.x, point.y}, FarthestTap));
            // The arrows are inside the loop over taps, so they are triggered only in a run that
            // has a tap, both for a move that starts now and for one that is saved for later.
            for (const InputEntity* move : moves) sequence.ShowMovementArrowVisual(move->eCSMoveInput().Position);
            for (const GameEntity* saved : savedMoves) {
                sequence.ShowMovementArrowVisual(saved->eCSSavedMoveInput().Position);
            }
        }
    }
}

ECSPlayerVisualFakePositionInputSystem::ECSPlayerVisualFakePositionInputSystem(GameContext& game, InputContext& input)
    : fakeMoves(Needs(input.GetGroup(InputMatcher::ECSFakeMoveInput))),
      marks(game.GetGroup(GameMatcher::ECSFakeVisualInputPosition)) {}

void ECSPlayerVisualFakePositionInputSystem::Execute() {
    for (const InputEntity* move : fakeMoves) {
        for (const GameEntity* mark : marks) {
            FakeMovementInputVisualController& visual = *mark->eCSFakeVisualInputPosition().Visual;
            // The target is set first, so the mark doesn't appear at its previous place. If there
            // are several simulated moves, the last one decides where the mark stays.
            visual.SetTarget(move->eCSFakeMoveInput().Position);
            visual.Show();
        }
    }
}

}  // namespace Gameplay
