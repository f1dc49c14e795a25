#pragma once

#include <string>

#include "core/config/IRuntimeConfigurationUtil.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/SessionMessages.h"

namespace Metagame {

// Tells the match server which developer cheats are active in this game. The version for players has no cheats.
class CheatsApplier {
public:
    explicit CheatsApplier(const IRuntimeConfigurationUtil& configuration) : configuration(configuration) {}

    void ApplyCheats(std::string accessToken, std::string matchId, std::string senderId,
                     Gameplay::IGameplayClient& client) const {
        client.SendGameplayFeaturesCheatMessage(
            MakeMessage(std::move(accessToken), std::move(matchId), std::move(senderId)));
    }
    Server::GameplayFeaturesCheatMessage MakeMessage(std::string accessToken, std::string matchId,
                                                     std::string senderId) const;

private:
    std::string GetStatsOverrideInfo() const;

    const IRuntimeConfigurationUtil& configuration;
};

}  // namespace Metagame
