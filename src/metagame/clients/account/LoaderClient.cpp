#include "metagame/clients/account/LoaderClient.h"

#include "core/device/Region.h"
#include "core/logging/ExceptionReports.h"
#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/loop/Engine.h"

namespace Metagame {

using boost::json::object;
using Utils::GetWithDefault;
namespace Codes = Server::PitayaCodes;

namespace {

constexpr const char* loadConfigsTask = "load_configs";
constexpr const char* loadPlayerTask = "load_player";
constexpr const char* loadShopTask = "load_shop";
constexpr const char* loadTournamentTask = "load_event_tournament";
constexpr const char* loadBullseyeTask = "load_event_bullseye";
constexpr const char* loadPromotions = "load_promotions";
constexpr const char* loadRechargePromotion = "load_recharge_promotion";
constexpr const char* loadLoginPassCard = "load_login_pass_card";

}  // namespace

LoaderClient::LoaderClient(std::shared_ptr<ClientServices> given, LoginClient::QueryParameters remoteConfigParameters,
                           DownloadableConfigsAsset configNames, std::filesystem::path configFolder)
    : services(std::move(given)),
      configClient(services, std::move(configNames), std::move(configFolder)),
      loginClient(services, std::move(remoteConfigParameters)),
      shopClient(services),
      eventsClient(services),
      promotionsClient(services),
      passCardClient(services) {
    services->renewConfigs = [this](Success<> renewed, Success<> failed) {
        RenewConfigs(std::move(renewed), std::move(failed));
    };
}

void LoaderClient::Load(OnLoaded success, OnFailed failure) {
    ++logins;
    onLoaded = std::move(success);
    onFailed = std::move(failure);
    failures = {};
    payloads.clear();
    services->account->HasServerAccount() ? Authenticate() : CreateAccount();
}

void LoaderClient::Authenticate() {
    loginClient.AuthenticatePlayer(
        services->account->AccessToken(),
        [this](const object& remote, int64_t time) { OnLoggedIn(remote, time, false); },
        [this](const std::string& code, const object& reply) {
            // If the back-end doesn't know this account, try the player's former accounts. Do this only while the game
            // starts, because open screens show the current account. Don't create a new account here, because the
            // back-end might have lost its data only temporarily.
            if (code == Codes::URInvalidToken && !services->caches)
                return ReturnToFormerAccount(services->account->FormerAccounts());
            Final()(code, reply);
        });
}

void LoaderClient::ReturnToFormerAccount(std::vector<Player::Former> accounts) {
    if (accounts.empty()) return Final()(Codes::URInvalidToken, {});
    const Player::Former former = accounts.front();
    accounts.erase(accounts.begin());
    loginClient.AuthenticatePlayer(
        former.accessToken,
        [this, former](const object& remote, int64_t time) {
            services->account->ReturnTo(former);
            OnLoggedIn(remote, time, false);
        },
        [this, accounts = std::move(accounts)](const std::string& code, const object& reply) {
            code == Codes::URInvalidToken ? ReturnToFormerAccount(accounts) : Final()(code, reply);
        });
}

void LoaderClient::CreateAccount() {
    loginClient.CreatePlayer(
        [this](const std::string& accessToken, const std::string& publicId, const object& remote, int64_t time) {
            services->account->Save(accessToken, publicId);
            OnLoggedIn(remote, time, true);
        },
        Final());
}

void LoaderClient::Record(const std::string& code, const object& reply) {
    const object* payload = Utils::FindObject(reply, "payload");
    if (!failures.contains(code)) failures[code] = payload ? *payload : object();
}

Failure LoaderClient::Final() {
    return [this](const std::string& code, const object& reply) {
        Record(code, reply);
        Complete();
    };
}

Failure LoaderClient::Recorded(const char* task) {
    return [this, task](const std::string& code, const object& reply) {
        Record(code, reply);
        barrier->TaskDone(task);
    };
}

void LoaderClient::OnLoggedIn(const object& remote, int64_t time, bool isNew) {
    services->clock = Utils::SafeClockUtil(time);
    remoteConfigs = remote;
    wasCreated = isNew;
    loginClient.AskMaintenance(services->account->PublicId(), [this] { LoadData(); }, Final());
}

// Sends all queued requests before reloading the account. Otherwise, the reloaded account wouldn't contain purchases
// that the player made while offline.
void LoaderClient::LoadData() {
    // Ignore the callback if another login has started in the meantime because the connection was lost.
    services->queue.FinishSerialRequests([this, login = logins] {
        if (login == logins) RequestData();
    });
}

void LoaderClient::FollowChanges() {
    changes.clear();
    isOutdated = false;
    if (!services->caches) return;
    const auto note = [this](const auto&) { isOutdated = true; };
    changes.push_back(services->caches->PlayerCache.AddCacheObserverCallback(note, true));
    changes.push_back(services->caches->PlayerInventoryCache.AddCacheObserverCallback(note, true));
    changes.push_back(services->caches->PlayerShopCache.AddCacheObserverCallback(note, true));
}

void LoaderClient::RequestData() {
    FollowChanges();
    // Decide what to load by the settings from the previous login, because Respond() applies the new ones only when
    // everything is loaded.
    const Utils::RemoteConfigurationUtil& settings = services->configuration.RemoteConfiguration();
    const bool hasTournaments = !wasCreated && settings.EnableTournaments,
               hasBullseye = !wasCreated && settings.EnableBullseye;
    barrier = std::make_unique<Marrowvale::TaskBarrier>();
    barrier->AddCompletion([this] { Complete(); });
    for (const char* task :
         {loadConfigsTask, loadPlayerTask, loadShopTask, loadPromotions, loadRechargePromotion, loadLoginPassCard}) {
        barrier->AddTask(task);
    }
    if (hasTournaments) barrier->AddTask(loadTournamentTask);
    if (hasBullseye) barrier->AddTask(loadBullseyeTask);

    const auto keep = [this](const char* task) {
        return [this, task](const object& payload) {
            payloads[task] = payload;
            barrier->TaskDone(task);
        };
    };
    const std::string& token = services->account->AccessToken();
    configClient.GetMetagameConfigs(
        [this](const auto& loaded) {
            downloadedConfigs = loaded;
            barrier->TaskDone(loadConfigsTask);
        },
        Recorded(loadConfigsTask));
    loginClient.UpdatePlayer(
        token,
        [this, keep](const object& player, const object& running, const std::string& servedBy) {
            match = running;
            stack = servedBy;
            keep(loadPlayerTask)(player);
        },
        Recorded(loadPlayerTask));
    shopClient.UpdateShop(token, keep(loadShopTask), Recorded(loadShopTask));
    if (hasTournaments) eventsClient.UpdateTournament(token, keep(loadTournamentTask), Recorded(loadTournamentTask));
    if (hasBullseye) eventsClient.UpdateBullseye(token, keep(loadBullseyeTask), Recorded(loadBullseyeTask));
    promotionsClient.GetPromotions(token, keep(loadPromotions), Recorded(loadPromotions));
    shopClient.GetPlayerRechargePromotion(token, keep(loadRechargePromotion), Recorded(loadRechargePromotion));
    passCardClient.Get(token, PassCardType::LOGIN, keep(loadLoginPassCard), Recorded(loadLoginPassCard));
}

void LoaderClient::Complete() {
    changes.clear();
    if (failures.empty()) return isOutdated ? LoadData() : Respond();
    for (const char* code : {Codes::UpgradeRequired, Codes::Maintenance, Codes::Forbidden}) {
        if (const object* payload = failures.Find(code)) return onFailed(code, *payload);
    }
    onFailed(failures.begin()->first, failures.begin()->second);
}

void LoaderClient::Respond() {
    std::optional<RejoinMatchInfo> running;
    try {
        services->configuration.UpdateRemoteConfiguration(Utils::RemoteConfigurationUtil::FromJson(remoteConfigs));
        if (configs) configs->Renew(std::move(*downloadedConfigs));
        if (!services->caches) CreateCaches();
        FillCaches();
        if (!GetWithDefault(match, "matchId", "").empty()) {
            running = RejoinMatchInfo::FromJson(match, services->account->PublicId());
        }
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "Failed to parse the player's account");
        return onFailed(BackendClient::Malformed, {});
    }
    onLoaded(running);
}

void LoaderClient::RenewConfigs(Success<> renewed, Success<> failed) {
    configClient.GetMetagameConfigs(
        [this, renewed = std::move(renewed)](const auto& loaded) {
            configs->Renew(std::move(*loaded));
            loginClient.RefreshPlayer();
            renewed();
        },
        [failed = std::move(failed)](const auto&...) { failed(); });
}

void LoaderClient::CreateCaches() {
    if (!configs) configs = downloadedConfigs;
    Platform::Engine& engine = services->engine;
    const CacheServices surroundings{services->clock,
                                     Marrowvale::Preferences::Of(engine),
                                     services->configuration,
                                     services->texts,
                                     [&engine] { return Marrowvale::Region::Instance(engine)->Id(); },
                                     engine.application.version};
    services->caches = std::make_shared<CacheCollection>(surroundings, configs, services->account);
}

void LoaderClient::FillCaches() {
    const Utils::RemoteConfigurationUtil& settings = services->configuration.RemoteConfiguration();
    CacheCollection& caches = *services->caches;
    caches.Stack = stack;
    caches.UpdatePlayerCache(Loaded(loadPlayerTask));
    caches.UpdateShopCache(Loaded(loadShopTask));
    // Clear the caches of events that are now disabled, because they could still contain old data.
    caches.TournamentCache.UpdateCache(settings.EnableTournaments ? Loaded(loadTournamentTask) : object());
    caches.BullseyeCache.UpdateCache(settings.EnableBullseye ? Loaded(loadBullseyeTask)
                                                             : object{{"bullseye", nullptr}});
    caches.PromotionsCache.UpdateCache(Loaded(loadPromotions));
    caches.PlayerRechargePromotionCache.UpdateCache(Loaded(loadRechargePromotion));
    caches.PassCardCache.UpdateCache(Loaded(loadLoginPassCard));
    caches.PlayerShopCache.RefreshCache(nullptr);  // notifies screens that stayed open during the login
}

}  // namespace Metagame
