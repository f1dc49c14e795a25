#pragma once

#include "court/match/matchmaking/IUIMatchmakingHandler.h"
#include "net/messages/SessionMessages.h"

namespace Marrowvale {

// Lets the matchmaking screen work without a back-end. A local client pretends to find a match after some seconds, and
// the development scene creates the match.
class OnlineManagerMatchmakingHandler final : public IUIMatchmakingHandler {
public:
    using CreateWorld = std::function<BuiltMatch(const Gameplay::GameRemoteConfig&, const Metagame::MatchData&,
                                                 Gameplay::IGameplayClient&)>;
    // `client` must outlive this object.
    OnlineManagerMatchmakingHandler(Metagame::IMatchmakingClient& client, std::string tourId, CreateWorld createWorld)
        : client(client), tourId(std::move(tourId)), createWorld(std::move(createWorld)) {}

    void RequestMatch(std::function<void(float)> success) override {
        client.RequestMatch(
            [this, life = std::weak_ptr(life)](const Metagame::MatchmakingData& match,
                                               std::unique_ptr<Gameplay::IGameplayClient> found,
                                               const Gameplay::GameRemoteConfig& remoteConfig) {
                if (!life.expired()) MatchFound(match, found, remoteConfig);
            },
            std::move(success), [this](const std::string& code, const std::string&) { MatchFailed(code); }, tourId,
            false);
    }
    void CancelMatch() override {
        client.CancelMatch([this] { MatchCancelled(); }, [](const std::string&) {});
    }
    void ForceCancelMatch() override {}
    void FoundMatch(const Metagame::MatchmakingData&, const Gameplay::GameRemoteConfig&) override {}
    void EnteredMatch(const Metagame::MatchmakingData&) override {}
    void FailedToEnterMatch(const std::string&, const std::string&) override {}
    void CanceledMatch() override {}
    void StartedMatch(const Metagame::MatchData&, const Profile&, const Profile&) override {}
    bool ConsumableSuggestionEnabled() const override { return false; }

    Metagame::MatchData CreateMatchData(const Metagame::MatchmakingData& match,
                                        const Server::PrepareMatchMessage& message) const override {
        const Metagame::GameIdsByPlayer ids(message.GameIds.begin(), message.GameIds.end());
        return Metagame::CreateMatchData(match, ids, message.Seed, message.StartDelay);
    }
    // Ignores the last argument, a callback for leaving the match, because players can't leave a development scene.
    BuiltMatch CreateMatch(const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchData& match,
                           Gameplay::IGameplayClient& gameplay, std::function<void(bool)>) override {
        return createWorld(remoteConfig, match, gameplay);
    }

private:
    Metagame::IMatchmakingClient& client;
    const std::string tourId;
    const CreateWorld createWorld;
    const std::shared_ptr<char> life = std::make_shared<char>();  // expires with this object, to stop late callbacks
};

}  // namespace Marrowvale
