#include "backend/BackendServer.h"

#include <sys/resource.h>

#include <boost/asio/post.hpp>
#include <boost/json.hpp>

#include "backend/cluster/ClusterRoutes.h"
#include "backend/storage/Schema.h"
#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "platform/data/DataError.h"

namespace Backend {

namespace {

Database OpenDatabase(const BackendSettings& settings) {
    using Safety = Database::Safety;
    Database database(settings.dataFolder / "backend.db",
                      settings.isOnPlayersDevice ? Safety::EveryChange : Safety::EverySecond);
    UpdateSchema(database);
    return database;
}

std::string TokenKey(const std::string& secret) {
    return Utils::CryptoUtil::ByteToHex(Marrowvale::HmacSha256(secret, "access tokens"));
}

// Raises the limit of open files as far as possible. Every player's connection counts as an open file, and the default
// limit is low.
void TakeManyConnections() {
    rlimit files{};
    if (getrlimit(RLIMIT_NOFILE, &files) != 0) return;
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
}

bool ListensEverywhere(const std::string& address) { return address == "0.0.0.0" || address == "::"; }

}  // namespace

BackendServer::BackendServer(const BackendSettings& settings, const Cluster::JoinCluster& join)
    : folder(settings.dataFolder),
      configs(settings.assetsFolder, settings.clock, settings.isForDevelopment),
      operation(settings.dataFolder),
      random(settings.seed),
      database(OpenDatabase(settings)),
      rooms(settings.clockOfMatchServers),
      creator(io, configs, rooms, book, settings.matchCreationThreads),
      matchmaker(io, configs, creator, absences, sessions, random, settings.matchmakingPatience),
      translator(io, settings.translatorUrl),
      services{.routes = routes,
               .database = database,
               .players = players,
               .configs = configs,
               .operation = operation,
               .sessions = sessions,
               .feeds = feeds,
               .matches = book,
               .absences = absences,
               .matchmaker = matchmaker,
               .random = random,
               .translator = translator,
               .payload = payload,
               .stack = settings.stack,
               .address = ListensEverywhere(settings.address) ? BackendSettings().address : settings.address,
               .isForDevelopment = settings.isForDevelopment,
               .dataFolder = settings.dataFolder,
               .receiptKey = Marrowvale::HmacSha256(settings.linkedAccountsKey, "receipts"),
               .checkSignIn = [isTest = settings.isForDevelopment](
                                  const std::string&, const std::string& userId,
                                  const std::string& token) { return isTest && token == "test:" + userId; },
               .tokenKey = TokenKey(settings.linkedAccountsKey)},
      httpRoutes(rooms, settings.replayFolder.empty() ? settings.dataFolder / "replays" : settings.replayFolder,
                 settings.bundleFolder, settings.dataFolder / "reports", settings.matchServerPassword,
                 [this](const std::string& publicId, const std::string& language) {
                     return topics.claims.MailsOf(publicId, language);
                 }),
      http(
          io, settings.address, settings.httpPort,
          [this](const HttpRequest& request) { return httpRoutes.Answer(request); },
          [this](const HttpRequest& head) { return httpRoutes.Refuse(head); }, {}, settings.clock),
      connector(io,
                {.address = settings.address,
                 .port = settings.connectorPort,
                 .routes = routes.Names(),
                 .heartbeat = settings.heartbeat,
                 .certificate = settings.certificate,
                 .privateKey = settings.privateKey},
                {[this](const auto& session, const std::string& route, const boost::json::object& body, auto give) {
                     routes.Answer(session, route, body, std::move(give));
                 },
                 [this](Session& session) {
                     matchmaker.OnDisconnected(session);
                     if (sessions.Leave(session)) players.UpdateLastOnline(session.publicId);
                 }}),
      social(io, services,
             {.address = settings.address,
              .port = settings.socialPort,
              .serverKey = settings.socialServerKey,
              .tokenSecret = Marrowvale::HmacSha256(settings.matchServerPassword, "social tokens")}) {
    if (settings.matchServerPassword.empty()) throw Platform::DataError("the password of the match servers is not set");
    if (settings.linkedAccountsKey.empty()) throw Platform::DataError("the key for linked accounts is not set");
    if (settings.isForDevelopment && !settings.isOnPlayersDevice) {
        Logger::LogWarning(
            "This back-end is for development: everybody who can reach it, even through a proxy, can buy everything "
            "for free and sign in as anybody");
    }
    AddClusterRoutes(*remotes, io, configs, database, book, absences, sessions);
    TakeManyConnections();
    const Cluster::Member self{.id = settings.serverId,
                               .type = "metagame",
                               .metadata = {{"stack", settings.stack}},
                               .hostname = settings.address};
    cluster = join({self, remotes, {"game"}});
    creator.cluster = cluster.get();
    WatchClock();
    folder.Tell({ConnectorPort(), HttpPort(), SocialPort(), settings.isOnPlayersDevice});
    thread = std::thread([this] { Serve(); });
    Logger::LogInfo(
        "The back-end is listening on port {Port} for players, {HttpPort} for HTTP and {SocialPort} for chats",
        ConnectorPort(), HttpPort(), SocialPort());
}

void BackendServer::WatchClock() {
    second.expires_after(std::chrono::seconds(1));
    second.async_wait([this](const boost::system::error_code& stopped) {
        if (stopped) return;
        WatchClock();  // schedule the next call first, because this one may throw
        DoWhatIsDue();
    });
}

void BackendServer::DoWhatIsDue() {
    // Load the new day's configuration files now. Otherwise, this work would count towards the limit of the first
    // player who sends a request, and their next requests would be delayed (see Pace).
    configs.Today();
    if (auto operation = topics.login.SendBannedAway()) social.ApplyOperation(std::move(*operation));
    topics.friends.EndOldChallenges();
    sessions.TellChanges();
    const Marrowvale::DateTime now = configs.Now();
    if (now >= eventsSettledAt && now < eventsSettledAt + std::chrono::minutes(1)) return;
    eventsSettledAt = now;
    SettleEvents();
}

void BackendServer::SettleEvents() {
    Transaction transaction(database);
    const bool isThereMore = topics.tournaments.SettleSome();
    transaction.Commit();
    if (!isThereMore) return;
    events.expires_after(std::chrono::milliseconds(5));  // handle players' requests before settling more brackets
    events.async_wait([this](const boost::system::error_code& stopped) {
        if (!stopped) SettleEvents();
    });
}

void BackendServer::Serve() {
    const auto work = boost::asio::make_work_guard(io);
    while (!io.stopped()) {
        try {
            io.run();
        } catch (const std::exception& error) {  // only one request has failed, so continue with the others
            Marrowvale::LogException(error, "The back-end has caught an unexpected exception");
        }
    }
}

BackendServer::~BackendServer() {
    creator.Finish();
    cluster.reset();
    io.stop();
    thread.join();
}

template <class Work>
auto BackendServer::Run(Work work) {
    std::packaged_task task(std::move(work));
    auto result = task.get_future();
    boost::asio::post(io, std::move(task));
    return result.get();
}

Players::NewPlayer BackendServer::CreatePlayer() {
    return Run([&] { return players.Create(); });
}

std::future<boost::json::object> BackendServer::CreateMatch(const Contestant& teamA, const Contestant& teamB) {
    const auto created = std::make_shared<std::promise<boost::json::object>>();
    boost::asio::post(io, [=, this] {
        creator.Create({.teamA = teamA, .teamB = teamB},
                       [created](const boost::json::object& match) { created->set_value(match); });
    });
    return created->get_future();
}

std::optional<MatchRecord> BackendServer::FindMatch(const std::string& matchId) {
    return Run([&] { return book.Find(matchId); });
}

void BackendServer::Settle() {
    Run([this] { DoWhatIsDue(); });
    Run([] {});  // wait until the requests that arrived during the first call are handled
}

}  // namespace Backend
