/*
 * Creates a lag icon entity for each of the two players and keeps its visibility in step with the
 * server's reports. A report sets two values: ECSVisible remembers whether the icon is wanted, and
 * ECSVisibility holds whether it is shown now. The system recomputes the second from the first for
 * players who have an exclamation mark entity.
 */
#include "court/hud/connection/LagIconSystems.h"

#include "court/hud/MatchHud.h"
#include "court/hud/MatchScreenFactory.h"
#include "court/presentation/surroundings/LagIconView.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/StateMessages.h"

namespace Gameplay {

namespace {

void ShowLatency(GameContext& game, const Server::LatencyLevelMessage& message) {
    const bool isHigh = message.Latency == Server::LatencyLevel::HighLatency;
    for (GameEntity* icon : game.GetEntitiesWithECSLagIcon(message.LaggedPlayerId)) {
        icon->eCSVisibility().SetVisible(isHigh);
        icon->setECSVisible(isHigh);
    }
}

void AddLagIcon(MatchPresentation& match, const PlayerProfile& player, bool isLocalPlayer) {
    LagIconView& view = ScreenFactoryOf(match.contexts).CreateLagIconView(isLocalPlayer);
    GameEntity* icon = match.contexts.game().CreateEntity();
    icon->AddECSLagIcon(player.Id, &view);
    icon->AddECSVisibility(&view.Object(), false);
    icon->AddECSRootTransform(&view.Object());
}

}  // namespace

void AddLagIcons(MatchPresentation& match) {
    AddLagIcon(match, match.local.profile, true);
    AddLagIcon(match, match.opponent->profile, false);
    match.rows.Add<ECSLagIconVisualSystems>(match.contexts.game());
}

void FollowLatency(const Server::GameMatch& match, IGameplayClient& client) {
    // The callback holds its own copy of the match, because it can run long after this function
    // returns.
    client.OnLatencyLevelReceived([match](const Server::LatencyLevelMessage& message) {
        if (match.GameLoop()) ShowLatency(match.Contexts().game(), message);
    });
}

ECSLagIconVisibilitySystem::ECSLagIconVisibilitySystem(GameContext& game)
    : game(game), icons(game.GetGroup(GameMatcher::ECSLagIcon)) {}

void ECSLagIconVisibilitySystem::Execute() {
    for (GameEntity* icon : icons) {
        // After a report of high latency, a visible mark gives true && !true, so the icon hides,
        // and it returns once the mark is hidden. Without a mark entity, the loop doesn't run and
        // the value from ShowLatency() stays.
        for (const GameEntity* mark : game.GetEntitiesWithECSExclamationMark(icon->eCSLagIcon().OwnerId))
            icon->eCSVisibility().SetVisible(icon->isECSVisible() && !mark->eCSVisibility().Visible());
    }
}

}  // namespace Gameplay
