#include "server/host/MatchHost.h"

#include <algorithm>

#include "server/bots/ECSBotPreInputSystems.h"
#include "server/bullseye/BullseyeServerWorld.h"
#include "server/tennis-protos/create_match.pb.h"

namespace Server {

MatchHost::MatchHost(const HostServices& services, Metagame::ConfigCollection downloaded)
    : configs(std::move(downloaded)),
      matchServices{services.engine,     services.parameters, configuration,
                    configs.ItemsConfig, configs.TourConfig,  configs.LocalHash},
      matchmaking(configs.BotsConfig, configs.ItemsConfig),
      botRandom(services.engine.random),
      remote(
          services.cluster, Marrowvale::MainThreadDispatcher::Of(services.engine),
          [this](const protos::CreateMatchArg& request) { return matchmaking.CreateMatchmakingData(request); },
          services.engine.application.version),
      replayUploader(services.engine, services.coroutines, services.settings),
      endHandlers(replayUploader, services.metrics),
      router(RouterServices(services)),
      subscriptions{
          router.OnMatchCreated.Add([this](int32_t index, const std::string&) { mapState.Start(index); }),
          router.OnMatchDestroyed.Add([this](int32_t index, const std::string&) { mapState.Finish(index); })} {
    remote.Prepare = [this, learn = services.reloadConfigs](const auto& match, std::function<void()> ready) {
        KnowsCardsOf(match) ? ready() : learn(std::move(ready));
    };
    remote.CreateMatchAction = [this](MatchKind kind, const auto& match) {
        return router.ReceivedCreateMatch(kind, match);
    };
    remote.CreateBullseyeMatchAction = [this](const auto& match) { return router.ReceivedCreateBullseyeMatch(match); };
    if (!services.metrics) return;
    statusLogger.emplace(services.engine, services.coroutines, services.server, router, *services.metrics,
                         services.tags);
    statusLogger->Start();
}

void MatchHost::Renew(Metagame::ConfigCollection newer) {
    configs.Renew(std::move(newer));
    matchServices.configHash = configs.LocalHash;
}

bool MatchHost::KnowsCardsOf(const protos::CreateMatchArg& match) const {
    const Metagame::ItemConfigCollection& items = configs.ItemsConfig;
    const auto isKnown = [&](const protos::TeamPlayerItem& card) {
        return items.HasItem(card.id()) && card.level() <= items.GetItemConfig(card.id()).GetMaxLevel();
    };
    const auto knowsAll = [&](const protos::TeamPlayer& player) {
        return std::ranges::all_of(player.items(), isKnown);
    };
    return std::ranges::all_of(match.teama(), knowsAll) && std::ranges::all_of(match.teamb(), knowsAll);
}

MatchRouterServices MatchHost::RouterServices(const HostServices& services) {
    const auto addBots = [this](Gameplay::MatchBelongings& belongings, Contexts& contexts, Gameplay::RowSystems& rows) {
        Gameplay::AddBotSystems({contexts, belongings.assets->Config, belongings.remoteConfig, botRandom}, rows);
    };
    return {.match = matchServices,
            .settings = services.settings,
            .server = services.server,
            .remote = remote,
            .endHandlers = endHandlers,
            .serverScene = services.engine.scenes.Add("ServerScene"),
            .metrics = services.metrics,
            .addSystems = addBots,
            .createBullseyeWorld = [this](const auto& remoteConfig, BullseyeMatchServer& session, const auto& deck) {
                return CreateBullseyeServerMatch(matchServices, remoteConfig, session, deck);
            }};
}

}  // namespace Server
