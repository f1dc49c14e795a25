#pragma once

#include "match/scripted/ScriptedPhone.h"
#include "net/client/GameplayClient.h"

namespace App {

// A simulated player who joins a match over the network.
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
    // Joins the match at once. `services` must outlive this object.
    MatchGuest(const Gameplay::MatchServices& services, Invitation invitation, int32_t seed);

    // Returns the error that prevents the player from playing, or an empty string.
    const std::string& Trouble() const { return trouble; }

private:
    void OnPrepared(const Server::PrepareMatchMessage& message);

    const Invitation invitation;
    Gameplay::GameplayClient connection;
    Gameplay::ScriptedPhone phone;
    std::string trouble;
};

}  // namespace App
