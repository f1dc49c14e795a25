/*
 * Turns taps into moves and keeps their targets inside the walk area. A tap is projected from the
 * screen onto the court and becomes an ECSMoveInput at once if the player can move; otherwise it
 * waits in an ECSSavedMoveInput entity, which a later run turns into an input. The sanitizer
 * changes both kinds in place, so it affects only the moves that exist when it runs. The two
 * systems share no fields and meet only in these entities.
 */
#include "gameplay/simulation/inputs/MoveInputSystems.h"

#include "core/util/VectorExtensionUtil.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/geometry/GeometryLineRectClampUtil.h"

namespace Gameplay {

using Platform::Vector3;
using Utils::VectorExtensionUtil::To2d;

namespace {

constexpr float FarthestTap = 100.0f;  // distance from the camera, in metres

// Decides both whether a tap is saved and whether a saved tap is released, so the two paths can't
// disagree on when a player is free.
bool CanMove(const GameEntity& player) { return !player.hasECSStroking() && !player.isECSLockedMovement(); }

// Returns true if the point is inside the area or on its border. Clients often move targets onto the border, and the
// server must not change these targets again.
bool Includes(const Platform::Rect& area, Platform::Vector2 point) {
    return point.x >= area.XMin() && point.x <= area.XMax() && point.y >= area.YMin() && point.y <= area.YMax();
}

}  // namespace

ECSPlayerMoveInputCreatorSystem::ECSPlayerMoveInputCreatorSystem(const IScreenProjection& camera, Contexts& contexts)
    : camera(camera),
      game(contexts.game()),
      input(contexts.input()),
      taps(input.GetGroup(InputMatcher::ECSTap)),
      localPlayers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer, GameMatcher::ECSClock))),
      savedMoves(game.GetGroup(GameMatcher::ECSSavedMoveInput)),
      hints(game.GetGroup(GameMatcher::ECSTapToMoveVisual)),
      blocks(contexts.timeout().GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSBlockMoveInput).NoneOf(TimeoutMatcher::ECSExpired))),
      rallyEnds(contexts.gameState().GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSFault,
                                  GameStateMatcher::ECSRetryServe, GameStateMatcher::ECSStartRally))),
      gameEnds(contexts.gameState().GetGroup(GameStateMatcher::ECSEndGame)) {}

void ECSPlayerMoveInputCreatorSystem::Execute() {
    // Drops the old tap before new ones are read, so that a target chosen earlier doesn't carry
    // over. A tap from this same step can still be saved below.
    if (!rallyEnds.Empty()) {
        for (GameEntity* move : savedMoves) move->Destroy();
    }
    // An unexpired block only ignores new taps. A move that was saved earlier can still be
    // released below.
    if (blocks.Empty()) {
        for (const InputEntity* tap : taps) {
            const Vector3 point = tap->eCSTap().Position;
            Tap(GroundPoint(camera, {point.x, point.y}, FarthestTap));
        }
    }
    ReleaseSavedMoves();
}

void ECSPlayerMoveInputCreatorSystem::Tap(Vector3 target) {
    for (const GameEntity* player : localPlayers) {
        const int32_t tick = player->eCSClock().Tick;
        const int32_t id = player->eCSPlayer().Id;
        if (!CanMove(*player)) {
            // Reuses the entity that is already there, so a newer tap overwrites the older one and
            // SingleEntity finds no second one.
            GameEntity* saved = savedMoves.Empty() ? game.CreateEntity() : savedMoves.SingleEntity();
            saved->ReplaceECSSavedMoveInput(tick, id, target);
        } else if (gameEnds.Empty()) {
            input.CreateEntity()->AddECSMoveInput(tick, id, target);
        }
        // The player obviously knows how to move by tapping, so postpone the hint that explains it.
        for (GameEntity* hint : hints) ECSTapToMoveVisualComponent::ScheduleTapToMove(*hint);
    }
}

void ECSPlayerMoveInputCreatorSystem::ReleaseSavedMoves() {
    // After the end of the game, saved moves stay where they are and produce no input.
    if (!gameEnds.Empty()) return;
    for (GameEntity* saved : savedMoves) {
        const ECSSavedMoveInputComponent& move = saved->eCSSavedMoveInput();
        const GameEntity& player = *game.GetEntitiesWithECSPlayer(move.OwnerId).SingleEntity();
        if (!CanMove(player)) continue;
        // Uses the player's present tick and not the saved one. If the tap came at tick 100 and
        // the player is free again at tick 130, the input is for tick 130.
        input.CreateEntity()->AddECSMoveInput(player.eCSClock().Tick, move.OwnerId, move.Position);
        saved->Destroy();
    }
}

ECSPlayerMoveInputSanitizerSystem::ECSPlayerMoveInputSanitizerSystem(GameContext& game, GameStateContext& gameState,
                                                                     InputContext& input)
    : game(game),
      gameState(gameState),
      moves(input.GetGroup(InputMatcher::ECSMoveInput)),
      savedMoves(game.GetGroup(GameMatcher::ECSSavedMoveInput)),
      lockedPlayers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLockedMoveInput, GameMatcher::ECSLocal, GameMatcher::ECSPlayer))) {}

void ECSPlayerMoveInputSanitizerSystem::Execute() {
    // One locked local player is enough to delete the moves of all owners, including the saved
    // ones.
    if (!lockedPlayers.Empty()) {
        for (GameEntity* saved : savedMoves) saved->Destroy();
        for (InputEntity* move : moves) move->Destroy();
    }
    for (const InputEntity* entity : moves) {
        ECSMoveInputComponent& move = entity->eCSMoveInput();
        move.Position = Sanitize(move.OwnerId, move.Position);
    }
    for (const GameEntity* entity : savedMoves) {
        ECSSavedMoveInputComponent& move = entity->eCSSavedMoveInput();
        move.Position = Sanitize(move.OwnerId, move.Position);
    }
}

// Returns the position unchanged if the owner has no player entity or no walk area. With several
// areas, each clamp starts from the result of the one before, so their order can matter.
Vector3 ECSPlayerMoveInputSanitizerSystem::Sanitize(int32_t ownerId, Vector3 position) const {
    for (const GameEntity* player : game.GetEntitiesWithECSPlayer(ownerId)) {
        for (const GameStateEntity* area : gameState.GetEntitiesWithECSWalkArea(ownerId)) {
            const Platform::Rect& walkArea = area->eCSRect().Value;
            if (Includes(walkArea, To2d(position))) continue;
            position = GeometryLineRectClampUtil::ClampPosition(walkArea, To2d(player->eCSPosition().Position),
                                                                To2d(position));
        }
    }
    return position;
}

}  // namespace Gameplay
