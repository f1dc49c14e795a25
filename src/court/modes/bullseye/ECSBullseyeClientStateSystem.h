#pragma once

#include <memory>
#include <vector>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Event.h"

namespace Server {
struct BullseyeEndMatchMessage;
}

namespace Gameplay {

class IGameplayClient;

// Converts the match server's messages into entities, which the next step of the match world handles.
class ECSBullseyeClientStateSystem final : public Ecs::ISystem {
public:
    explicit ECSBullseyeClientStateSystem(Contexts& contexts);
    ~ECSBullseyeClientStateSystem() override;

    // Takes ownership of the client for a new match and closes the previous client's connection. Connect the new client
    // only after this call, otherwise its first messages would be missed.
    IGameplayClient& Attach(std::unique_ptr<IGameplayClient> client);
    // Closes the connection permanently.
    void Disconnect();
    // Returns true if the match server has sent the final score. A player who loses the connection after that doesn't
    // need to reconnect.
    bool HasEnded() const { return !ends.Empty(); }

private:
    void Joined();
    void Ended(const Server::BullseyeEndMatchMessage& end);
    void Lost();

    GameContext& game;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& connections;
    const Ecs::Group<GameEntity>& setups;
    const Ecs::Group<GameEntity>& ends;
    const Ecs::Group<GameEntity>& huds;
    const Ecs::Group<GameEntity>& disconnections;
    // Only the last client is in use. Keep the others, because a client can be replaced while one of its own callbacks
    // is running.
    std::vector<std::unique_ptr<IGameplayClient>> clients;
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Gameplay
