#pragma once

#include "metagame/clients/ClientServices.h"
#include "platform/scene/Ref.h"

namespace Metagame {

// Keeps the connection to the back-end: comes back a second after it was lost, drops it when the game goes to
// the background, and makes sure of it when the player is back.
class ClientHandler final : public Gameplay::IMetagameClientHandler, public Platform::Tracked {
public:
    using Client = Gameplay::IMetagameClient;
    using Error = Gameplay::NetworkError;

    // How the program shows that it is busy, and begins anew.
    struct Program {
        std::function<void(const std::string& requester)> presentLoading, dismissLoading;
        std::function<void(bool clearScenePool)> restartGame;
    };
    // The clock is that of the device. It must outlive the handler.
    ClientHandler(std::shared_ptr<ClientServices> services, const Utils::IClockUtil& clock, Program program)
        : services(std::move(services)), clock(clock), program(std::move(program)) {}

    Platform::Event<Client&> Connected, Reconnected, Kicked;
    // After all attempts. Somebody has to ask for the next ones.
    Platform::Event<Client&, const Error&> FailedToConnect;

    void OnConnected(Client& client) override { Connected(client); }
    void OnReconnected(Client& client) override { Reconnected(client); }
    void OnKicked(Client& client) override { Kicked(client); }
    void OnFailedToConnect(Client& client, const Error& error) override { FailedToConnect(client, error); }
    void OnDisconnected(Client& client, const Error& error) override;
    void OnAppPause(Client& client, bool paused) override;

private:
    void OnReturn(Client& client);
    void CheckHealth(Client& client);
    bool IsAwaitingAnswer() const;  // of something outside of the game

    const std::shared_ptr<ClientServices> services;
    const Utils::IClockUtil& clock;
    const Program program;
    int64_t backgroundTimestamp = 0;
};

}  // namespace Metagame
