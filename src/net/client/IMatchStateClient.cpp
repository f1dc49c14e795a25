#include "net/client/IMatchStateClient.h"

#include "core/logging/ExceptionReports.h"
#include "net/messages/StateMessages.h"
#include "platform/wire/NetworkReader.h"

namespace Gameplay {

template <class Message>
void IMatchStateClient::OnState(const char* name, std::function<void(Platform::NetworkReader&)> callback) {
    On<Message>([this, name, callback = std::move(callback)](const Message& message) {
        try {
            Platform::NetworkReader reader(message.Data);
            callback(reader);
        } catch (const std::exception& error) {
            Marrowvale::LogException(error, name);
            ForceDisconnect(true);
        }
    });
}

void IMatchStateClient::OnBallStateChange(std::function<void(Platform::NetworkReader&)> callback) {
    OnState<Server::StateChangeBallMessage>("OnBallStateChange", std::move(callback));
}

void IMatchStateClient::OnPlayerStateChange(std::function<void(Platform::NetworkReader&)> callback) {
    OnState<Server::StateChangePlayerMessage>("OnPlayerStateChange", std::move(callback));
}

}  // namespace Gameplay
