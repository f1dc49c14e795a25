/*
 * Hands out clients that all work on one shared set of services. Most functions make a new client
 * on each call through the private Create template, while clients that need more than the services
 * get platform objects, the coroutines or the purchases as well. The constructor also subscribes
 * to a push message that updates the caches, so the factory has an effect even before the first
 * client is created.
 */
#pragma once

#include "metagame/clients/account/CheatsClient.h"
#include "metagame/clients/account/GameplayTutorialClient.h"
#include "metagame/clients/account/PlayerClient.h"
#include "metagame/clients/account/SupportClient.h"
#include "metagame/clients/account/SyncClient.h"
#include "metagame/clients/events/EventsClient.h"
#include "metagame/clients/events/TourRankClient.h"
#include "metagame/clients/guild/GuildClient.h"
#include "metagame/clients/leagues/LeaguesClient.h"
#include "metagame/clients/matches/BattleLogClient.h"
#include "metagame/clients/matches/BattleRequestsClient.h"
#include "metagame/clients/matches/MatchmakingClient.h"
#include "metagame/clients/matches/ReplayClient.h"
#include "metagame/clients/matches/TournamentMatchmakingClient.h"
#include "metagame/clients/passes/PlayerPassCardClient.h"
#include "metagame/clients/people/FriendsClient.h"
#include "metagame/clients/people/MetagameProfileClient.h"
#include "metagame/clients/people/PictureClient.h"
#include "metagame/clients/people/RankingClient.h"
#include "metagame/clients/shop/PromotionsClient.h"
#include "metagame/clients/shop/ShopClient.h"
#include "net/metagame/HealthcheckClient.h"

namespace Metagame {

// Creates the clients that communicate with the back-end. Create the factory after the player's account has been
// loaded. Callers own the clients that they create. Only the clients for purchases and for friends' challenges belong
// to the factory, because they run all the time.
class ClientFactory {
public:
    // Services of the platform on which the game runs. They must outlive the factory and its clients.
    struct Platforms {
        IStore& store;
        ISocialPlatform& gameCenter;
        ISocialPlatform& googlePlay;
        // Held by value, while the other three are references to objects that live elsewhere.
        PictureClient::Gallery gallery;
    };
    ClientFactory(std::shared_ptr<ClientServices> services, Platforms platforms);
    // A copy would subscribe to the push messages a second time and run its own purchases.
    // Declaring this also rules out moving, so the address of `purchases` stays the same for the
    // factory's whole life.
    ClientFactory(const ClientFactory&) = delete;

    auto CreateMetagamePlayerClient() { return Create<PlayerClient>(); }
    auto CreateMetagameGuildClient() { return Create<GuildClient>(); }
    auto CreateMetagameProfileClient() { return Create<MetagameProfileClient>(); }
    auto CreateMetagamePictureClient() {
        return std::make_unique<PictureClient>(services, platforms.gallery, coroutines);
    }
    auto CreateRankingClient() { return Create<RankingClient>(); }
    auto CreateFriendsClient() { return Create<FriendsClient>(); }
    auto CreateEventsClient() { return Create<EventsClient>(); }
    auto CreateTutorialClient() { return Create<GameplayTutorialClient>(); }
    // Needs no services, so this client has no access to the connection or the caches through the
    // factory.
    auto CreateNullTutorialClient() { return std::make_unique<NullGameplayTutorialClient>(); }
    auto CreateMatchmakingClient() { return Create<MatchmakingClient>(); }
    auto CreateTournamentMatchmakingClient() { return Create<TournamentMatchmakingClient>(); }
    // The namespace in the call is required. Without it, the name would refer to this member
    // function instead of the free function.
    std::unique_ptr<Gameplay::IGameplayClient> CreateGameplayClient(const MatchAddress& match, bool suggestConsumable) {
        return Metagame::CreateGameplayClient(*services, match, suggestConsumable);
    }
    // Prepares the connection to a match that the back-end has found for the player. Throws a DataError if the match
    // can't be played.
    FoundMatch CreateFoundMatch(const boost::json::object& found, const std::string& tourId, bool suggestConsumable) {
        return FoundMatch::FromJson(*services, found, tourId, suggestConsumable);
    }
    // Shop clients get a pointer to the factory's own purchases, so they all work with the same
    // object. They must not use it after the factory has been destroyed.
    auto CreateMetagameShopClient() { return std::make_unique<ShopClient>(services, &purchases); }
    auto CreateMetagameSupportClient() { return Create<SupportClient>(); }
    auto CreateMetagameLeaguesClient() { return Create<LeaguesClient>(); }
    auto CreateMetagameSyncClient() {
        return std::make_unique<SyncClient>(services, platforms.gameCenter, platforms.googlePlay);
    }
    auto CreateBattleLogClient() { return Create<BattleLogClient>(); }
    auto CreateReplayClient() { return std::make_unique<ReplayClient>(services, coroutines); }
    auto CreateMetagameCheatsClient() { return Create<CheatsClient>(); }
    auto CreatePlayerPassCardClient() { return Create<PlayerPassCardClient>(); }
    auto CreatePromotoinClient() { return Create<PromotionsClient>(); }
    auto CreateTourRankClient() { return Create<TourRankClient>(); }
    // Despite its name, this creates a new client on each call, which the caller owns. It gets
    // only the connection, not the shared services.
    auto GetMetagameHealthcheckClient() { return std::make_unique<Gameplay::HealthcheckClient>(services->connection); }
    // Returns the same object on each call. The reference is valid only as long as the factory
    // exists.
    BattleRequestsClient& GetMetagameBattleRequestsClient() { return battleRequestClient; }
    Gameplay::IMetagameClient& Connection() { return services->connection; }

private:
    // Works for clients whose constructor needs nothing but the services. A client with further
    // arguments needs its own call to make_unique, as in CreateReplayClient.
    template <class Client>
    std::unique_ptr<Client> Create() {
        return std::make_unique<Client>(services);
    }

    // Members are initialized in the order of their declaration, whatever the constructor's list
    // says. `services` and `platforms` must stay first, because the members below are built from
    // them.
    const std::shared_ptr<ClientServices> services;
    const Platforms platforms;
    Platform::CoroutineUtil coroutines;
    // Declared after `platforms`, because its constructor receives the store from there.
    Purchases purchases;
    BattleRequestsClient battleRequestClient;
    // Declared last, so it is the first member to be destroyed, before the services that it was
    // created from are released.
    const Platform::Subscription bullseyeUpdates;
};

}  // namespace Metagame
