/*
 * Walks one group of flagged game entities and one of flagged game states, and turns each ball,
 * player or game state into a string for the analytics object.
 */
#include "metagame/analytics/match/ECSDebugGameplayStateSystem.h"

#include "core/security/Base64.h"
#include "ecs/generated/components/core.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "platform/wire/NetworkWriter.h"

namespace Gameplay {

namespace {

// The serializer writes raw bytes, and Base64 makes them fit for a text parameter.
std::string EncodeState(const GameEntity& entity) {
    Platform::NetworkWriter writer;
    EntityNetworkSerializer::Serialize(entity, writer);
    return Marrowvale::EncodeBase64({reinterpret_cast<const char*>(writer.Bytes().data()), writer.Size()});
}

}  // namespace

ECSDebugGameplayStateSystem::ECSDebugGameplayStateSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics)
    : analytics(analytics),
      entities(contexts.game().GetGroup(GameMatcher::ECSDebugEntity)),
      gameStates(contexts.gameState().GetGroup(GameStateMatcher::ECSDebugEntity)) {}

void ECSDebugGameplayStateSystem::Execute() {
    for (GameEntity* entity : entities) {
        if (entity->hasECSBall()) {
            analytics.DebugBallState(EncodeState(*entity));
        } else if (entity->hasECSPlayer()) {
            analytics.DebugPlayerState(entity->eCSPlayer().Id, EncodeState(*entity));
        }
        // This also runs for an entity that is neither ball nor player, which is unflagged without
        // a report. A flag left set would cause another report on the next Execute.
        entity->setECSDebugEntity(false);
    }
    for (GameStateEntity* entity : gameStates) {
        std::string components;
        // The separator follows the last index too: 2 and 5 give "2, 5, ".
        entity->Held().ForEach([&](int index) { components += std::to_string(index) + ", "; });
        analytics.DebugGameState(components);
        entity->setECSDebugEntity(false);
    }
}

}  // namespace Gameplay
