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

// Converts the server's messages into entities, which the next step handles.
class ECSBullseyeClientStateSystem final : public Ecs::ISystem {
public:
    explicit ECSBullseyeClientStateSystem(Contexts& contexts);
    ~ECSBullseyeClientStateSystem() override;

    // Takes over the client of a new match and closes the previous one. Connect the client only after this call,
    // otherwise its first messages would be missed.
    IGameplayClient& Attach(std::unique_ptr<IGameplayClient> client);
    // Closes the connection permanently.
    void Disconnect();
    // Returns true if the server has sent the final score. It then no longer waits for a player who loses the
    // connection.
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
    // Only the last client is in use. Keep the others, because a client may be replaced inside one of its own
    // callbacks.
    std::vector<std::unique_ptr<IGameplayClient>> clients;
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Gameplay
