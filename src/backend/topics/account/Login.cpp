#include "backend/topics/account/Login.h"

#include <utility>

#include "backend/players/Dates.h"
#include "backend/topics/Operation.h"
#include "backend/topics/Texts.h"
#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::object;
using boost::json::value;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

// How many accounts may be created from one IP address in ten minutes. The limit is high, because families and schools
// share an address.
constexpr int32_t MostNewAccounts = 50;

// If the player has no flag or avatar yet, chooses the flag of the player's region, and the face of the player's
// character.
void Introduce(Player& player, const object& body) {
    const value* region = body.if_contains("locale");
    if (player.regionFlag.empty() && region && region->is_string() && IsName(region->as_string(), 16)) {
        player.regionFlag = region->as_string();
    }
    if (player.avatarName.empty() && !player.inventory.decks.empty()) {
        player.avatarName = player.inventory.ActiveDeck().Place(Metagame::ItemType::Character);
    }
}

}  // namespace

Login::Login(const Services& services) : services(services), newAccounts(MostNewAccounts, std::chrono::minutes(10)) {
    Routes& routes = services.routes;
    routes.Open("connector.healthCheckHandler.healthCheck", this, &Login::CheckHealth);
    routes.Open("metagame.metagameHandler.get", this, &Login::GetConfigs);
    routes.Open("metagame.playerHandler.create", this, &Login::Create);
    routes.Open("metagame.playerHandler.authenticate", this, &Login::Authenticate);
    routes.Open("metagame.playerHandler.maintenance", this, &Login::AskMaintenance);
    routes.Serve("metagame.playerHandler.getPlayer", this, &Login::GetPlayer);
}

Reply Login::CheckHealth(const SessionPointer&, const Body&) { return {}; }

Reply Login::GetConfigs(const SessionPointer&, const Body& body) {
    std::string files;
    for (const auto& asked : Get<object>(body, "files")) {
        const auto file = services.configs.Find(asked.key());
        if (!files.empty()) files += ',';
        Platform::Json::AppendString(files, asked.key());
        files += ':';
        if (file && asked.value() != value(file->hash)) {
            files += file->answer;
        } else {
            const char* code = file ? Codes::NotModified : Codes::NotFound;
            files += Platform::Json::Write(object{{"code", code}, {"msg", ""}});
        }
    }
    Reply reply;
    reply.text = "{\"files\":{" + files + "}}";
    return reply;
}

void Login::Enter(const SessionPointer& session, const Player& player, const std::string& accessToken) {
    const std::string& publicId = player.publicId;
    if (!session->publicId.empty() && session->publicId != publicId) services.sessions.Leave(*session);
    // If the player was searching for an opponent on an earlier connection, cancel that search. The client no longer
    // waits for it, but the back-end might not have noticed the disconnection yet.
    if (services.sessions.Find(publicId) != session) services.matchmaker.Cancel(publicId);
    session->publicId = publicId;
    session->accessToken = accessToken;
    services.players.AdmitToSocialService(accessToken, publicId);
    services.sessions.Enter(session, player.trophies);
    // Show players as playing while they are in the first tutorial, or if they return to a running match.
    if (player.IsInFirstLessons() || services.matches.FindRunning(publicId))
        services.sessions.SetStatus(publicId, Sessions::Status::Playing);
}

std::optional<Operation> Login::SendBannedAway() {
    const auto word = services.operation.LastWritten();
    if (std::exchange(lastWord, word) == word) return std::nullopt;
    Operation operation = services.operation.Read();
    for (const auto& [publicId, until] : operation.banned) {
        if (!services.players.FindByPublicId(publicId))
            Logger::LogWarning("No player has the banned public id {PublicId}", publicId);
        const auto session = services.sessions.Find(publicId);
        if (session && !operation.CheckBan(publicId, services.Now()).IsSuccess()) session->Drop();
    }
    return operation;
}

Reply Login::Welcome(object payload) const {
    payload["time"] = Marrowvale::ToMillis(services.Now());
    object configs = services.configs.Today()->remoteConfigs;
    configs["EnableTranslation"] = services.translator.IsThere();
    configs["EnableSignIn"] = services.isForDevelopment;  // this back-end can only verify test users
    payload["remoteConfigs"] = std::move(configs);
    return payload;
}

Reply Login::Create(const SessionPointer& session, const Body& body) {
    const Operation& operation = services.operation.Read();
    if (Reply refusal = operation.CheckVersion(GetWithDefault(body, "clientVersion", "")); !refusal.IsSuccess())
        return refusal;
    if (Reply refusal = operation.CheckMaintenance(services.Now()); !refusal.IsSuccess()) return refusal;
    if (!IsThisMachine(session->address) && !newAccounts.Take(session->address, services.Now()))
        return {Codes::TooManyRequests, "Too many new accounts from this address"};
    Players::NewPlayer created = services.players.Create();
    Introduce(created.player, body);
    services.players.Save(created.player);
    Enter(session, created.player, created.accessToken);
    return Welcome({{"playerAccessToken", created.accessToken}, {"playerPublicID", created.player.publicId}});
}

Reply Login::Authenticate(const SessionPointer& session, const Body& body) {
    const Operation& operation = services.operation.Read();
    if (Reply refusal = operation.CheckVersion(GetWithDefault(body, "clientVersion", "")); !refusal.IsSuccess())
        return refusal;
    const std::string token = GetWithDefault(body, "accessToken", "");
    auto player = services.players.FindByToken(token);
    if (!player) return Codes::URInvalidToken;
    if (Reply refusal = operation.CheckBan(player->publicId, services.Now()); !refusal.IsSuccess()) return refusal;
    player->updatedAt = services.Now();
    Introduce(*player, body);
    services.players.Save(*player);
    Enter(session, *player, token);
    return Welcome({});
}

Reply Login::AskMaintenance(const SessionPointer&, const Body&) {
    return services.operation.Read().CheckMaintenance(services.Now());
}

Reply Login::GetPlayer(const Player& reader, const Body&) {
    Player player = reader;
    services.matches.grantMissedPrizes(player);
    const auto match = services.matches.FindRunning(player.publicId);
    services.players.ReloadBalance(player);  // FindRunning might have cancelled a match and returned the stake
    // While a match is running, report the balance as if the stake hadn't been paid yet, because the client subtracts
    // the stake when it receives the result.
    if (match) {
        const Stake& stake = match->StakeOf(player.publicId);
        player.softCurrency += stake.coins;
        player.hardCurrency += stake.gems;
    }
    player.inventory = player.inventory.WithoutRemovedCards(services.configs.Today()->ItemsConfig);
    object payload = services.payload.Of(player);
    Player::DescribeProfile(
        player, [&](const char* name, const auto& field) { payload[name] = Platform::Json::ToJson(field); });
    if (!services.isForDevelopment) payload["firstPurchaseGem"] = true;  // hides the bonus, because nobody can pay
    payload["createdAt"] = DateText(player.createdAt);
    payload["mu"] = Player::Mu;
    payload["sigma"] = Player::Sigma;
    return object{{"player", std::move(payload)},
                  {"match", match ? services.matches.InvitationTo(match->matchId) : object()},
                  {"stack", services.stack}};
}

}  // namespace Backend
