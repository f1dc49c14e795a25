#include "metagame/clients/matches/FoundMatch.h"

#include "core/config/IRuntimeConfigurationUtil.h"
#include "core/debug/DebugOptions.h"
#include "core/device/Preferences.h"
#include "core/util/SimpleJson.h"
#include "match/data/LocalGameplayMatchManager.h"
#include "metagame/caches/CacheCollection.h"
#include "model/account/MatchToken.h"
#include "model/download/ConfigCollection.h"
#include "net/client/GameplayClient.h"
#include "net/client/GameplayClientThrottle.h"
#include "net/client/NetworkGameClient.h"

namespace Metagame {

using boost::json::object;
using Utils::GetWithDefault;

Gameplay::GameRemoteConfig TakeRemoteConfig(const object& found, Marrowvale::Preferences& preferences) {
    const auto config = Gameplay::GameRemoteConfig::FromJson(Utils::Get<object>(found, "gameplayConfig"));
    if (!config.IsValid()) throw Platform::DataError("gameplayConfig contains invalid values");
    config.Store(preferences);
    return config;
}

std::unique_ptr<Gameplay::IGameplayClient> CreateGameplayClient(const ClientServices& services,
                                                                const MatchAddress& address, bool suggestConsumable) {
    Platform::Engine& engine = services.engine;
    auto connection = Gameplay::CreateConnectionClient(engine, address.proxyAddress);
    auto client = std::make_unique<Gameplay::GameplayClient>(engine, address.matchId, services.HostFromHere(address.ip),
                                                             address.port, std::move(connection), suggestConsumable);
    const Player& account = *services.account;
    const std::string token =
        address.takesMatchTokens ? MatchToken(account.AccessToken(), address.matchId) : account.AccessToken();
    DebugOptions::Current().SetupGameplayClient(client.get(), address.matchId, account.PublicId(), token);
    auto throttled = Gameplay::ThrottleIfEnabled(engine, services.configuration, std::move(client));
    throttled->accessToken = token;
    return throttled;
}

FoundMatch FoundMatch::FromJson(const ClientServices& services, const object& found, const std::string& tourId,
                                bool suggestConsumable) {
    const ConfigCollection& configs = *services.caches->Configs;
    const LocalGameplayMatchManager matches(configs.ItemsConfig, configs.BotsConfig);
    MatchmakingData match = matches.CreateMatchmakingData(tourId, found);
    const auto remoteConfig = TakeRemoteConfig(found, Marrowvale::Preferences::Of(services.engine));
    const MatchAddress address{match.MatchId, GetWithDefault(found, "ip", ""),
                               GetWithDefault(found, "port", uint16_t{}), GetWithDefault(found, "proxyAddress", ""),
                               GetWithDefault(found, "takesMatchTokens", false)};
    return {std::move(match), CreateGameplayClient(services, address, suggestConsumable), remoteConfig};
}

}  // namespace Metagame
