#include "app/play/MatchGuest.h"

#include "net/client/NetworkGameClient.h"

namespace App {

MatchGuest::MatchGuest(const Gameplay::MatchServices& services, Invitation invited, int32_t seed)
    : invitation(std::move(invited)),
      connection(services.engine, invitation.match.MatchId, invitation.ip, invitation.port,
                 std::make_unique<Gameplay::NetworkGameClient>(services.engine), false),
      phone(services, invitation.playerId, seed, connection) {
    connection.OnMatchStarted([this](const Server::StartMatchMessage&) { phone.Start(); });
    connection.OnMatchCancelled([this](const Server::CancelMatchMessage&) { trouble = "The match was cancelled"; });
    connection.Connect(
        invitation.accessToken, {}, [this](const Server::PrepareMatchMessage& message) { OnPrepared(message); },
        [this](const Server::GameplayErrorMessage& error) { trouble = error.Message; });
}

void MatchGuest::OnPrepared(const Server::PrepareMatchMessage& message) {
    const Metagame::GameIdsByPlayer ids(message.GameIds.begin(), message.GameIds.end());
    phone.BuildWorld(Metagame::CreateMatchData(invitation.match, ids, message.Seed, message.StartDelay),
                     invitation.remoteConfig);
    connection.SendReadyForMatch();
}

}  // namespace App
