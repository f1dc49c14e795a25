#include "net/client/IGameplayClient.h"

#include "net/messages/SessionMessages.h"
#include "net/messages/StateMessages.h"

namespace Gameplay {

void IGameplayClient::SendReadyForMatch() { Send(Server::ReadyForMatchMessage()); }
void IGameplayClient::SendHealthCheck() { Send(Server::HealthCheckMessage()); }

void IGameplayClient::OnHealthCheck(std::function<void()> response) {
    On<Server::HealthCheckMessage>([response = std::move(response)](const auto&) { response(); });
}

void IGameplayClient::ResetStateHandlers() {
    RemoveHandler<Server::StateChangeBallMessage>();
    RemoveHandler<Server::StateChangePlayerMessage>();
    RemoveHandler<ECSGameStateRemoteStateComponent>();
}

}  // namespace Gameplay
