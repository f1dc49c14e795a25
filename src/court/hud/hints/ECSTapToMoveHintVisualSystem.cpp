#include "court/hud/hints/ECSTapToMoveHintVisualSystem.h"

#include "court/hud/messages/ShortLivedMessageSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

using Platform::Quaternion;
using Platform::Rect;
using Platform::Vector3;

namespace {

bool IsPlayerInLowerHalfOfCourt(float z, Team team, const ECSRules& rules) {
    const Rect area = rules.GetRallyWalkableArea(team);
    const float share = (z - area.YMin()) / area.height;
    return (rules.GetHalfCourtSide(team) == HalfCourtSide::Positive ? 1.0f - share : share) <= 0.5f;
}

bool IsPlayerFarFromCenter(float x, Team team, const ECSRules& rules) {
    const Rect area = rules.GetRallyInboundsRect(team);
    const double share = (x - area.XMin()) / area.width;
    return share <= 0.33 || share >= 0.66;
}

void HideHint(GameEntity& hint) {
    hint.setECSShowing(false);
    hint.eCSTapToMoveVisual().Visual->SetActive(false);
}

}  // namespace

ECSTapToMoveHintVisualSystem::ECSTapToMoveHintVisualSystem(GameContext& game, GameStateContext& gameState,
                                                           const Hosting* hosting,
                                                           const Marrowvale::Localization& texts)
    : game(game),
      hosting(hosting),
      texts(texts),
      endedRallies(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState)
                                          .AnyOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSFault,
                                                 GameStateMatcher::ECSLet, GameStateMatcher::ECSEndGame))),
      matches(gameState.GetGroup(GameStateMatcher::ECSRules)),
      hints(Needs(game.GetGroup(GameMatcher::ECSTapToMoveVisual))),
      shown(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTapToMoveVisual, GameMatcher::ECSShowing))),
      waiting(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTapToMoveVisual, GameMatcher::ECSScheduled)
                                .NoneOf(GameMatcher::ECSShowing))),
      players(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSPosition, GameMatcher::ECSTeam)
                            .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSStroker)
                            .NoneOf(GameMatcher::ECSLockedMovement, GameMatcher::ECSServer))) {}

void ECSTapToMoveHintVisualSystem::Execute() {
    if (!endedRallies.Empty() || (hosting && hosting->AutoInputEnabled)) return TurnOffTapToMove();
    for (const GameEntity* player : players) {
        for (const GameStateEntity* match : matches) HandleTapToMove(*player, *match);
    }
}

void ECSTapToMoveHintVisualSystem::TurnOffTapToMove() {
    for (GameEntity* hint : hints) {
        hint->setECSBlocked(false);
        HideHint(*hint);
    }
}

void ECSTapToMoveHintVisualSystem::HandleTapToMove(const GameEntity& player, const GameStateEntity& match) {
    const ECSRules& rules = *match.eCSRules().Rules;
    const Team team = player.eCSTeam().Team;
    const Vector3 place = player.eCSPosition().Position;
    const bool isWanted =
        IsPlayerInLowerHalfOfCourt(place.z, team, rules) && IsPlayerFarFromCenter(place.x, team, rules);
    for (GameEntity* hint : waiting) {
        if (--hint->eCSTapToMoveVisual().TicksCooldown > 0 || !isWanted) continue;
        TurnOnTapToMove(*hint, place.z, rules.GetRallyInboundsRect(team).height);
        RequestShortLivedMessage(game, texts.GetLocalizedString("tap_to_move"), 10);
    }
    for (GameEntity* hint : shown) {
        if (--hint->eCSTapToMoveVisual().TicksRemaining < 1 || !isWanted) HideHint(*hint);
    }
}

void ECSTapToMoveHintVisualSystem::TurnOnTapToMove(GameEntity& hint, float playerZ, float inboundsHeight) {
    const bool isBelow = playerZ < 0.0f;
    const float depth = 0.75f * inboundsHeight;
    Platform::SceneObject& marker = *hint.eCSTapToMoveVisual().Visual;
    marker.transform.SetPosition({0.0f, 0.0f, isBelow ? -depth : depth});
    marker.transform.SetRotation(Quaternion::Euler({0.0f, isBelow ? 0.0f : 180.0f, 0.0f}));
    hint.setECSShowing(true);
    marker.SetActive(true);
}

}  // namespace Gameplay
