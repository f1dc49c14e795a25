#include "app/home/HomeMatchmakingClient.h"

#include "GameServer/tennis-protos/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "metagame/clients/matchmaking/FoundMatch.h"
#include "net/client/GameplayClient.h"
#include "net/client/NetworkGameClient.h"

namespace App {

using boost::json::object;
namespace Codes = Server::PitayaCodes;

namespace {

constexpr const char* MatchFoundRoute = "metagame.matchmakingHandler.matchFound";
constexpr const char* OpponentAsksRoute = "metagame.matchmakingHandler.rematchAccepted";
constexpr const char* OpponentCancelsRoute = "metagame.matchmakingHandler.rematchCancelled";

}  // namespace

HomeMatchmakingClient::HomeMatchmakingClient(Platform::Engine& engine, LineConnection& backend,
                                             const Metagame::LocalGameplayMatchManager& matches)
    : engine(engine), backend(backend), matches(matches) {}

HomeMatchmakingClient::~HomeMatchmakingClient() { UnsubscribeFromRoutes(); }

void HomeMatchmakingClient::Await(OnMatchFound onMatchFound, OnFailure failure, const std::string& tourId,
                                  bool suggestConsumable) {
    isWaiting = true;
    backend.Subscribe(MatchFoundRoute, [=, this](const object& found) {
        UnsubscribeFromRoutes();
        const auto code = Utils::GetWithDefault(found, "code", Codes::OK);
        if (code != Codes::OK) return failure(code, Utils::GetWithDefault(found, "msg", ""));
        Metagame::MatchmakingData match = matches.CreateMatchmakingData(tourId, found);
        const auto remoteConfig = Metagame::TakeRemoteConfig(found, Marrowvale::Preferences::Of(engine));
        const Platform::CoroutineUtil coroutines(engine, "Routines");
        auto client = std::make_unique<Gameplay::GameplayClient>(
            engine, match.MatchId, Utils::Get<std::string>(found, "ip"), Utils::Get<uint16_t>(found, "port"),
            std::make_unique<Gameplay::NetworkGameClient>(engine, coroutines), suggestConsumable);
        onMatchFound(match, std::move(client), remoteConfig);
    });
}

void HomeMatchmakingClient::RequestMatch(OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure,
                                         const std::string& tourId, bool suggestConsumable) {
    Await(std::move(onMatchFound), failure, tourId, suggestConsumable);
    backend.Request("metagame.matchmakingHandler.findMatch", {{"tour", tourId}},
                    [=](const std::string& code, const std::string& message, const object& payload) {
                        if (code != Codes::OK) return failure(code, message);
                        if (afterRequest) afterRequest(static_cast<float>(Utils::GetWithDefault(payload, "estimatedTime", 0.0)));
                    });
}

void HomeMatchmakingClient::RequestRematch(OnMatchFound onMatchFound, OnFailure failure, const std::string& tourId,
                                           bool suggestConsumable) {
    Await(std::move(onMatchFound), failure, tourId, suggestConsumable);
    backend.Request("metagame.matchmakingHandler.rematch", {},
                    [=](const std::string& code, const std::string& message, const object&) {
                        if (code != Codes::OK) failure(code, message);
                    });
}

void HomeMatchmakingClient::Cancel(const char* route, std::function<void()> success, OnCancelFailed failure) {
    backend.Request(route, {}, [=](const std::string& code, const std::string&, const object&) {
        code == Codes::OK ? success() : failure(code);
    });
}

void HomeMatchmakingClient::CancelMatch(std::function<void()> success, OnCancelFailed failure) {
    Cancel("metagame.matchmakingHandler.cancelMatchmaking", std::move(success), std::move(failure));
}

void HomeMatchmakingClient::CancelRematch(std::function<void()> success, OnCancelFailed failure) {
    Cancel("metagame.matchmakingHandler.cancelRematch", std::move(success), std::move(failure));
}

void HomeMatchmakingClient::UnsubscribeFromRoutes() {
    if (std::exchange(isWaiting, false)) backend.Subscribe(MatchFoundRoute, {});
}

void HomeMatchmakingClient::SubscribeToOpponentRematch(std::function<void()> success) {
    backend.Subscribe(OpponentAsksRoute, [=](const object&) { success(); });
}

void HomeMatchmakingClient::SubscribeToOpponentRematchCancel(std::function<void(const std::string&)> success) {
    backend.Subscribe(OpponentCancelsRoute, [=](const object& push) {
        success(Utils::Get<std::string>(Utils::Get<object>(push, "payload"), "cancellerPublicId"));
    });
}

void HomeMatchmakingClient::UnsubscribeFromOpponentRematch() { backend.Subscribe(OpponentAsksRoute, {}); }
void HomeMatchmakingClient::UnsubscribeFromOpponentRematchCancel() { backend.Subscribe(OpponentCancelsRoute, {}); }

}  // namespace App
