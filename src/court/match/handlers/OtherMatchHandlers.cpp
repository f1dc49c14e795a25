/*
 * Connects three kinds of match to the client's events through callbacks registered in the
 * constructors. In tutorials and replays, the start message starts the world and ends the loading
 * screen, and the end message leads to the results. The Bullseye handler deals only with the
 * connection: after an error, it asks whether the match still runs before it reconnects or
 * restarts.
 */
#include "court/match/handlers/OtherMatchHandlers.h"

#include "net/messages/SessionMessages.h"
#include "ui/wireframe/SceneWireframe.h"
#include "ui/wireframe/UIConnectionUIHandler.h"

namespace Gameplay {

OnboardMatchHandler::OnboardMatchHandler(Services given) : services(std::move(given)) {
    // The client isn't owned by this handler and may call back after the handler is gone, so the
    // callbacks hold a Ref and check it first.
    Platform::Ref<OnboardMatchHandler> self = this;
    services.client.OnMatchStarted([self](const Server::StartMatchMessage&) {
        if (!self) return;
        Services& services = self->services;
        // Captures its own copy of the loading screen, so the queued call doesn't need the handler
        // to exist any more.
        services.coroutines.DispatchAsync([loading = services.loading] { loading.End(); }, 0.0f);
        services.monitor.Start("TutorialGamePlay");
        services.world.Start();
    });
    services.client.OnMatchEnded([self](const Server::MatchEndedMessage& message) {
        if (self) self->OnMatchEnded(message);
    });
}

void OnboardMatchHandler::OnMatchEnded(const Server::MatchEndedMessage& message) {
    services.monitor.Complete();
    services.screen.ShowResults(message.Result);
    services.screen.ShowTapToContinue();
    // The reward handler is optional. It must be set before the match ends to receive the result.
    if (rewardHandler) rewardHandler->HandleReward(message.Result);
}

ReplayMatchHandler::ReplayMatchHandler(Services given) : services(std::move(given)) {
    Platform::Ref<ReplayMatchHandler> self = this;
    services.client.OnMatchStarted([self](const Server::StartMatchMessage&) {
        if (!self) return;
        self->services.world.Start();
        self->services.coroutines.DispatchAsync(self->services.dismissLoading, 0.0f);
    });
    services.client.OnReplayMatchEnded([self](const Server::ReplayMatchEndedMessage& message) {
        if (self) self->services.showEnd(message);
    });
}

namespace {

constexpr const char* Bullseye = "bullseye";  // identifies the loading screen and connection popups

}  // namespace

BullseyeMatchHandler::BullseyeMatchHandler(Services given) : services(std::move(given)) {
    connection.push_back(services.client.OnUnableToReconnectHandler.Add([this] { OnConnectError(); }));
    connection.push_back(services.client.OnConnectErrorHandler.Add([this] { OnConnectError(); }));
    connection.push_back(
        services.client.OnReconnectedHandler.Add([this] { services.wireframe.DismissLoading(Bullseye); }));
    // Register empty handlers, because the client only rejoins a match if these two messages have handlers.
    services.client.OnBallStateChange([](Platform::NetworkReader&) {});
    services.client.OnPlayerStateChange([](Platform::NetworkReader&) {});
}

void BullseyeMatchHandler::OnConnectError() {
    // Wraps a callback so that it does nothing once this object is destroyed. life has no other
    // owner, so the weak pointer expires together with the handler.
    const auto unlessGone = [this](auto action) {
        return [life = std::weak_ptr(life), action](auto... args) {
            if (!life.expired()) action(args...);
        };
    };
    services.matchStillAlive(unlessGone([this](bool isAlive) {
                                 if (isAlive) {
                                     services.client.Reconnect();
                                 } else {
                                     services.restart(false);
                                 }
                             }),
                             unlessGone([this, unlessGone] {
                                 // The request failed, so it's unknown whether the match still
                                 // runs. Let the player retry from the popup; OnReconnectedHandler
                                 // dismisses the loading view. unlessGone is captured by value
                                 // because OnConnectError has returned by then.
                                 services.wireframe.PresentLoadingView(Bullseye);
                                 services.connections.PresentConnectionError(
                                     Bullseye, unlessGone([this] { services.client.Reconnect(); }));
                             }));
}

}  // namespace Gameplay
