#include "gameplay/sync/client/ECSInputSerializerSystem.h"

#include "ecs/generated/components/core.h"
#include "gameplay/sync/InputKinds.h"
#include "net/messages/InputMessage.h"

namespace Gameplay {

ECSInputSerializerSystem::ECSInputSerializerSystem(IMatchStateClient& client, GameContext& game, InputContext& input)
    : client(client),
      input(input),
      localPlayers(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocal)))) {}

void ECSInputSerializerSystem::Execute() {
    for (GameEntity* player : localPlayers) {
        InputMessage message;
        AllInputKinds::ForEach([&]<class Kind>() {
            for (const InputEntity* entity : input.GetEntitiesWith(Kind::input, player->eCSPlayer().Id)) {
                // Emoji and forfeits have no rally identifier, because they don't belong to a rally.
                const int32_t rally = entity->hasECSRallyIdentifier() ? entity->eCSRallyIdentifier().Value : 0;
                message.Inputs.push_back(InputMessage::Serialize(
                    Kind::message, rally, ComponentOf<typename Kind::Input>(*entity, Kind::input)));
            }
        });
        if (!message.Inputs.empty()) client.SendInputs(message);
    }
}

}  // namespace Gameplay
