#pragma once

#include "match/scripted/ScriptedPhone.h"
#include "net/client/GameplayClient.h"

namespace App {

// Somebody who plays a match on the phone, over the network.
class MatchGuest {
public:
    struct Invitation {
        Metagame::MatchmakingData match;
        Gameplay::GameRemoteConfig remoteConfig;
        std::string ip;
        uint16_t port;
        std::string playerId;
        std::string accessToken;
    };
    // Joins at once. The services must outlive him.
    MatchGuest(const Gameplay::MatchServices& services, Invitation invitation, int32_t seed);

    // Why he does not play; empty while nothing is wrong.
    const std::string& Trouble() const { return trouble; }

private:
    void OnPrepared(const Server::PrepareMatchMessage& message);

    const Invitation invitation;
    Gameplay::GameplayClient connection;
    Gameplay::ScriptedPhone phone;
    std::string trouble;
};

}  // namespace App
