#pragma once

#include "metagame/clients/ClientServices.h"
#include "platform/scene/Ref.h"

namespace Metagame {

// Keeps the game connected to the back-end. Reconnects one second after the connection was lost. Disconnects when the
// game goes to the background, unless a dialog such as a purchase is open, and checks the connection when the player
// returns.
class ClientHandler final : public Gameplay::IMetagameClientHandler, public Platform::Tracked {
public:
    using Client = Gameplay::IMetagameClient;
    using Error = Gameplay::NetworkError;

    // Callbacks that show and hide the loading screen, and restart the game.
    struct Program {
        std::function<void(const std::string& requester)> presentLoading, dismissLoading;
        std::function<void(bool clearScenePool)> restartGame;
    };
    // `clock` is the device's own clock, not the back-end's. It must outlive the handler.
    ClientHandler(std::shared_ptr<ClientServices> services, const Utils::IClockUtil& clock, Program program)
        : services(std::move(services)), clock(clock), program(std::move(program)) {}

    Platform::Event<Client&> Connected, Reconnected, Kicked;
    // Raised when all attempts to connect have failed. The game stays disconnected until someone calls the connection's
    // Reconnect function.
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
    bool IsAwaitingAnswer() const;  // whether a purchase, video, share or support dialog is open

    const std::shared_ptr<ClientServices> services;
    const Utils::IClockUtil& clock;
    const Program program;
    int64_t backgroundTimestamp = 0;
};

}  // namespace Metagame
