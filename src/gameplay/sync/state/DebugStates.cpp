#include "gameplay/sync/state/DebugStates.h"

#include "core/security/Base64.h"
#include "ecs/generated/components/core.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "gameplay/sync/state/HistoryKeeper.h"
#include "platform/wire/NetworkWriter.h"

namespace Gameplay {

namespace {

std::string EncodeState(const GameEntity& entity) {
    Platform::NetworkWriter writer;
    EntityNetworkSerializer::Serialize(entity, writer);
    return Marrowvale::EncodeBase64({reinterpret_cast<const char*>(writer.Bytes().data()), writer.Size()});
}

}  // namespace

ECSPlayerHistoryKeeperSystem::ECSPlayerHistoryKeeperSystem(GameContext& game)
    : players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClockable, GameMatcher::ECSHistoryKeep,
                                               GameMatcher::ECSPlayer))),
      keepers(Needs(game.GetGroup(GameMatcher::ECSHistoryKeeper))) {}

void ECSPlayerHistoryKeeperSystem::Execute() {
    for (GameEntity* keeper : keepers) {
        HistoryKeeper& history = *keeper->eCSHistoryKeeper().Value;
        for (GameEntity* player : players) {
            if (player->isECSLocal()) {
                history.CopyToClientEntities(player->eCSPlayer().Id, *player);
            } else {
                history.CopyToServerEntities(player->eCSPlayer().Id, *player);
            }
        }
    }
}

ECSDebugGameplayStateSystem::ECSDebugGameplayStateSystem(GameContext& game, GameStateContext& gameState,
                                                         IDebugStateReceiver& receiver)
    : receiver(receiver),
      entities(game.GetGroup(GameMatcher::ECSDebugEntity)),
      gameStates(gameState.GetGroup(GameStateMatcher::ECSDebugEntity)) {}

void ECSDebugGameplayStateSystem::Execute() {
    for (GameEntity* entity : entities) {
        if (entity->hasECSBall()) {
            receiver.DebugBallState(EncodeState(*entity));
        } else if (entity->hasECSPlayer()) {
            receiver.DebugPlayerState(entity->eCSPlayer().Id, EncodeState(*entity));
        }
        entity->setECSDebugEntity(false);
    }
    for (GameStateEntity* entity : gameStates) {
        std::string components;
        entity->Held().ForEach([&](int index) { components += std::to_string(index) + ", "; });
        receiver.DebugGameState(components);
        entity->setECSDebugEntity(false);
    }
}

}  // namespace Gameplay
