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

// Logs the player in and loads their account whenever the connection has been established. The first time, this creates
// the caches. Later, it updates them.
class LoaderClient {
public:
    // Called when the account is loaded. If the player can rejoin a running match, the argument describes it.
    using OnLoaded = Success<const std::optional<RejoinMatchInfo>&>;
    // Called when the account can't be loaded. If there are several errors, the arguments describe only the most
    // important one: an outdated game comes first, then maintenance, then a ban. The payload contains the details.
    using OnFailed = Success<const std::string& /*code*/, const boost::json::object& /*payload*/>;

    // This object must outlive the requests that it sends.
    LoaderClient(std::shared_ptr<ClientServices> services, LoginClient::QueryParameters remoteConfigParameters,
                 DownloadableConfigsAsset configs, std::filesystem::path configFolder);
    LoaderClient(const LoaderClient&) = delete;

    // Starts a login, and calls one of the two callbacks when it is finished.
    void Load(OnLoaded success, OnFailed failure);

private:
    using Object = boost::json::object;

    void Authenticate();
    // Tries to log in with one account after another until the back-end knows one of them.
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
    // Returns the back-end's reply to one of the requests that load the account. `task` names the request, such as
    // loadShopTask.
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
    Utils::OrderedMap<std::string, Object> failures;  // payloads of failed requests, by error code
    std::unique_ptr<Marrowvale::ITaskBarrier> barrier;
    Object remoteConfigs, match;
    std::map<std::string, Object> payloads;
    int logins = 0;           // number of logins since the start of the game
    bool wasCreated = false;  // whether this login has created a new account
    bool isOutdated = false;  // whether the player's data has changed since it was requested
    std::vector<Platform::Subscription> changes;
    std::string stack;
    std::shared_ptr<ConfigCollection> downloadedConfigs;
    std::shared_ptr<ConfigCollection> configs;  // shared by caches, clients and screens
};

}  // namespace Metagame
