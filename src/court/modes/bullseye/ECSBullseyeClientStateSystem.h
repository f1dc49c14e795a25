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

// Turns what the server says into entities, which wait for the next step.
class ECSBullseyeClientStateSystem final : public Ecs::ISystem {
public:
    explicit ECSBullseyeClientStateSystem(Contexts& contexts);
    ~ECSBullseyeClientStateSystem() override;

    // Takes the connection of a new game and ends that of the one before. It is to connect afterwards, or what the
    // server says first would be missed.
    IGameplayClient& Attach(std::unique_ptr<IGameplayClient> client);
    // For good.
    void Disconnect();
    // The server has told the final score, and waits no longer for whoever loses the line.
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
    std::vector<std::unique_ptr<IGameplayClient>> clients;  // the last one is heard; one may end within its own call
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Gameplay
