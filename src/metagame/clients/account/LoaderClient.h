#pragma once

#include "core/tasks/TaskBarrier.h"
#include "metagame/caches/matches/RejoinMatchInfo.h"
#include "metagame/clients/account/ConfigClient.h"
#include "metagame/clients/account/LoginClient.h"
#include "metagame/clients/events/EventsClient.h"
#include "metagame/clients/passes/PlayerPassCardClient.h"
#include "metagame/clients/shop/PromotionsClient.h"
#include "metagame/clients/shop/ShopClient.h"
#include "metagame/connection/Player.h"

namespace Metagame {

struct ConfigCollection;

// Logs the player in whenever the connection comes up, and fetches all that is known of him: the first time
// into new caches, later into those that there are.
class LoaderClient {
public:
    // With the match that the player can go back to, if there is one.
    using OnLoaded = Success<const std::optional<RejoinMatchInfo>&>;
    // Of several failures the one that the player can do something about, with the payload that explains it.
    using OnFailed = Success<const std::string& /*code*/, const boost::json::object& /*payload*/>;

    // It must outlive the connection's requests.
    LoaderClient(std::shared_ptr<ClientServices> services, LoginClient::QueryParameters remoteConfigParameters,
                 DownloadableConfigsAsset configs, std::filesystem::path configFolder);
    LoaderClient(const LoaderClient&) = delete;

    // One of them is called.
    void Load(OnLoaded success, OnFailed failure);

private:
    using Object = boost::json::object;

    void Authenticate();
    // Tries the accounts one after another until the back-end knows one.
    void ReturnToFormerAccount(std::vector<Player::Former> accounts);
    void CreateAccount();
    void OnLoggedIn(const Object& remoteConfigs, int64_t time, bool isNew);
    void LoadData();
    void RequestData();
    void FollowChanges();
    void Complete();
    void Respond();
    void RenewConfigs(Success<> renewed, Success<> failed);
    void CreateCaches();
    void FillCaches();
    // Of the player's payloads by the names of their tasks.
    const Object& Loaded(const char* task) { return payloads[task]; }
    Failure Recorded(const char* task);
    void Record(const std::string& code, const Object& reply);
    Failure Final();

    const std::shared_ptr<ClientServices> services;
    const ConfigClient configClient;
    LoginClient loginClient;
    ShopClient shopClient;
    EventsClient eventsClient;
    PromotionsClient promotionsClient;
    PlayerPassCardClient passCardClient;

    OnLoaded onLoaded;
    OnFailed onFailed;
    Utils::OrderedMap<std::string, Object> failures;  // payloads by code
    std::unique_ptr<Marrowvale::ITaskBarrier> barrier;
    Object remoteConfigs, match;
    std::map<std::string, Object> payloads;
    int logins = 0;           // so far
    bool wasCreated = false;  // at this login
    bool isOutdated = false;  // the player has bought or received something since they were asked for
    std::vector<Platform::Subscription> changes;
    std::string stack;
    std::shared_ptr<ConfigCollection> downloadedConfigs;
    std::shared_ptr<ConfigCollection> configs;  // to which caches, clients and screens refer
};

}  // namespace Metagame
