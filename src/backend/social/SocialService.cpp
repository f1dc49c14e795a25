#include "backend/social/SocialService.h"

#include <algorithm>
#include <set>

#include "backend/http/Credentials.h"
#include "backend/social/SocialRecords.h"
#include "backend/topics/Operation.h"
#include "core/util/Ascii.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Utils::Get;

namespace {

constexpr std::string_view Socket = "/ws", Procedures = "/v2/rpc/", Channels = "/v2/channel/";
constexpr int32_t MostListed = 100;
constexpr size_t MostLines = 4;  // connections per player, who may use several devices
// The number of chat messages that a player may send within WritingTime. Nobody can type that fast, but the limit keeps
// players from flooding the chat.
constexpr int64_t MostWritings = 30;
constexpr std::chrono::seconds WritingTime{10};

// Adds the usual spellings of each word, such as "bother", "Bother" and "BOTHER", because clients search for words with
// exactly these letters.
std::vector<std::string> SpellingsOf(const std::vector<std::string>& words) {
    std::set<std::string> spellings(words.begin(), words.end());
    for (const std::string& word : words) {
        const std::string small = Utils::ToLowerAscii(word), capitals = Utils::ToUpperAscii(word);
        spellings.insert({small, capitals, capitals.substr(0, 1) + small.substr(std::min<size_t>(small.size(), 1))});
    }
    return {spellings.begin(), spellings.end()};
}

HttpReply Send(const object& reply) { return {200, Platform::Json::Write(reply)}; }

HttpReply Fail(SocialCode code, const std::string& reason) {
    constexpr std::pair<SocialCode, int> Statuses[] = {
        {SocialCode::NotFound, 404}, {SocialCode::Forbidden, 403}, {SocialCode::Unauthorized, 401}};
    const auto status = std::ranges::find(Statuses, code, &std::pair<SocialCode, int>::first);
    const object error = {{"code", static_cast<int32_t>(code)}, {"message", reason}};
    return {status == std::end(Statuses) ? 400 : status->second, Platform::Json::Write(error)};
}

object ReadObject(const std::string& text) {
    const boost::json::value json = Platform::Json::Parse(text);
    return Utils::Convert<object>(json);
}

// Reads only the columns that are sent to clients. Reading a whole account takes much longer, and other requests have
// to wait meanwhile.
std::optional<SocialUser> FindUser(Database& database, const std::string& publicId) {
    return database.SelectOne<SocialUser>("WHERE publicId = ?", publicId);
}

// The next two functions convert between a message's time and the cursor with which a client requests the next part of
// a list.
std::string CursorOf(const Post& post) { return std::to_string(Marrowvale::ToMillis(post.sentAt)); }
Marrowvale::DateTime TimeOf(const Target& target, const char* name, Marrowvale::DateTime absent) {
    const std::string cursor = target.Get(name);
    return cursor.empty() ? absent : Marrowvale::FromMillis(Utils::Convert<int64_t>(boost::json::string(cursor)));
}

}  // namespace

SocialService::SocialService(boost::asio::io_context& io, const Services& services, const Settings& settings)
    : services(services),
      serverKey(settings.serverKey),
      tokens(settings.tokenSecret),
      writings(MostWritings, WritingTime),
      http(
          io, settings.address, settings.port, [this](const HttpRequest& request) { return Take(request); },
          [this](const HttpRequest& head) { return Refuse(head); },
          [this](const HttpRequest& request, const std::shared_ptr<WebSocket>& line) { Greet(request, line); },
          [&services] { return services.Now(); }) {}

const SocialService::Route* SocialService::FindRoute(const std::string& method, const std::string& path) {
    static constexpr Route Routes[] = {
        {"POST", "/v2/account/authenticate/custom", false, &SocialService::Authenticate},
        {"POST", "/v2/account/session/refresh", false, &SocialService::Refresh},
        {"GET", "/v2/account", true, &SocialService::GetAccount},
        {"GET", "/v2/user", true, &SocialService::GetUsers},
        {"GET", "/v2/friend", true, &SocialService::GetFriends},
        {"POST", Procedures, true, &SocialService::Call},
        {"GET", "/v2/notification", true, &SocialService::ListNotifications},
        {"DELETE", "/v2/notification", true, &SocialService::DeleteNotifications},
        {"GET", Channels, true, &SocialService::ListMessages},
    };
    const auto route = std::ranges::find_if(Routes, [&](const Route& candidate) {
        return candidate.method == method &&
               (candidate.path.ends_with('/') ? path.starts_with(candidate.path) : path == candidate.path);
    });
    return route == std::end(Routes) ? nullptr : route;
}

std::optional<std::string> SocialService::FindOwner(std::string_view token) const {
    auto publicId = tokens.Read(SocialTokens::Use::Requests, token, services.Now());
    if (publicId && IsBanned(*publicId)) return std::nullopt;
    return publicId;
}

void SocialService::ApplyOperation(Operation newOperation) {
    operation = std::move(newOperation);
    for (const auto& [publicId, devices] : lines) {
        if (!IsBanned(publicId)) continue;
        for (const auto& device : devices) {
            if (const auto line = device.lock()) line->Close();
        }
    }
}

std::optional<HttpReply> SocialService::Refuse(const HttpRequest& head) const {
    const Target target(head.target);
    if (target.path == Socket) {
        if (FindOwner(target.Get("token"))) return std::nullopt;
        return Fail(SocialCode::Unauthorized, "Missing or invalid token");
    }
    const Route* route = FindRoute(head.method, target.path);
    if (!route) return Fail(SocialCode::NotFound, "Not Found");
    if (route->isForPlayers) {
        if (FindOwner(BearerToken(head.authorization))) return std::nullopt;
        return Fail(SocialCode::Unauthorized, "Auth token invalid");
    }
    const auto credentials = Credentials::Read(head.authorization);
    if (credentials && IsSecret(credentials->user, serverKey)) return std::nullopt;
    return Fail(SocialCode::Unauthorized, "Server key invalid");
}

HttpReply SocialService::Take(const HttpRequest& request) {
    const Target target(request.target);
    const Route* route = FindRoute(request.method, target.path);
    if (!route) return Fail(SocialCode::BadRequest, "This path only accepts WebSocket connections");
    try {
        Transaction transaction(services.database);
        const HttpReply reply =
            (this->*route->answer)({target, request.body, FindOwner(BearerToken(request.authorization)).value_or("")});
        transaction.Commit();
        return reply;
    } catch (const DatabaseError&) {
        throw;
    } catch (const Platform::DataError& error) {
        return Fail(SocialCode::BadRequest, error.what());
    }
}

void SocialService::Greet(const HttpRequest& request, const std::shared_ptr<WebSocket>& line) {
    const std::string player = FindOwner(Target(request.target).Get("token")).value_or("");
    const auto mayWrite = [this](const std::string& publicId) { return writings.Take(publicId, services.Now()); };
    const auto session = std::make_shared<ChatSession>(
        ChatSession::Services{services.feeds, services.database, rooms, mayWrite}, player, line);
    std::vector<std::weak_ptr<WebSocket>>& others = lines[player];
    others.push_back(line);
    if (others.size() > MostLines) {
        if (const auto oldest = others.front().lock()) oldest->Close();
        others.erase(others.begin());
    }
    line->onText = [session](const std::string& text) { session->Take(text); };
    line->onClosed = [this, session, player, ended = line.get()] {
        session->Leave();
        std::erase_if(lines[player], [&](const auto& other) { return other.lock().get() == ended; });
        if (lines[player].empty()) lines.erase(player);
    };
}

HttpReply SocialService::Begin(const std::string& publicId) {
    if (!services.operation.Read().CheckBan(publicId, services.Now()).IsSuccess())
        return Fail(SocialCode::Forbidden, "User account banned.");
    return Send({{"token", tokens.Make(SocialTokens::Use::Requests, publicId, services.Now())},
                 {"refresh_token", tokens.Make(SocialTokens::Use::Refreshing, publicId, services.Now())}});
}

// Logs a player in. Never creates an account, because only the game itself creates accounts.
HttpReply SocialService::Authenticate(const Request& request) {
    const auto publicId = services.players.FindBySocialId(Get<std::string>(ReadObject(request.body), "id"));
    return publicId ? Begin(*publicId) : Fail(SocialCode::NotFound, "User account not found.");
}

HttpReply SocialService::Refresh(const Request& request) {
    const auto publicId =
        tokens.Read(SocialTokens::Use::Refreshing, Get<std::string>(ReadObject(request.body), "token"), services.Now());
    return publicId ? Begin(*publicId) : Fail(SocialCode::Unauthorized, "Refresh token invalid or expired.");
}

HttpReply SocialService::GetAccount(const Request& request) {
    const auto user = FindUser(services.database, request.caller);
    if (!user) return Fail(SocialCode::NotFound, "User account not found.");
    return Send({{"user", DescribeUser(*user)}, {"wallet", "{}"}});
}

HttpReply SocialService::GetUsers(const Request& request) {
    array users;
    const auto [first, last] = request.target.parameters.equal_range("ids");
    for (auto id = first; id != last && users.size() < MostListed; ++id) {
        if (const auto user = FindUser(services.database, PlayerOf(id->second))) users.push_back(DescribeUser(*user));
    }
    return Send({{"users", std::move(users)}});
}

HttpReply SocialService::GetFriends(const Request& request) {
    array friends;
    // All friends have state 0 ("accepted"), because friend requests are accepted automatically.
    if (request.target.Get("state", "0") == "0") {
        for (const SocialUser& user : services.database.Select<SocialUser>(
                 "WHERE publicId IN (SELECT friend FROM friends WHERE player = ?) ORDER BY name LIMIT ?",
                 request.caller, request.target.GetNumber("limit", MostListed, MostListed))) {
            friends.push_back(object{{"user", DescribeUser(user)}});
        }
    }
    return Send({{"friends", std::move(friends)}});
}

HttpReply SocialService::Call(const Request& request) {
    if (request.target.path.substr(Procedures.size()) != "get_words_black_list")
        return Fail(SocialCode::NotFound, "RPC function not found");
    const Operation& latest = services.operation.Read();
    const object words = {{"Include", Platform::Json::ToJson(SpellingsOf(latest.foulWords))},
                          {"Exclude", Platform::Json::ToJson(SpellingsOf(latest.harmlessWords))}};
    return Send({{"payload", Platform::Json::Write(object{{"status_code", 1}, {"payload", words}})}});
}

HttpReply SocialService::ListNotifications(const Request& request) {
    std::string cursor = request.target.Get("cacheable_cursor");
    array notifications;
    for (const Post& post : services.feeds.ListAfter(request.caller, TimeOf(request.target, "cacheable_cursor", {}),
                                                     request.target.GetNumber("limit", MostListed, MostListed))) {
        notifications.push_back(DescribeNotification(post));
        cursor = CursorOf(post);
    }
    return Send({{"notifications", std::move(notifications)}, {"cacheable_cursor", cursor}});
}

HttpReply SocialService::DeleteNotifications(const Request& request) {
    const auto [first, last] = request.target.parameters.equal_range("ids");
    for (auto id = first; id != last; ++id) services.feeds.Delete(request.caller, id->second);
    return Send({});
}

HttpReply SocialService::ListMessages(const Request& request) {
    const std::string guildId = GuildOf(request.target.path.substr(Channels.size()));
    const auto player = services.players.FindByPublicId(request.caller);
    if (!player || guildId.empty() || player->guildId != guildId)
        return Fail(SocialCode::BadRequest, "Group not found.");
    const int32_t limit = request.target.GetNumber("limit", MostListed, MostListed);
    const bool isForward = request.target.Get("forward") == "true";
    const std::vector<Post> posts =
        isForward
            ? services.feeds.ListAfter(guildId, TimeOf(request.target, "cursor", {}), limit)
            : services.feeds.ListBefore(guildId, TimeOf(request.target, "cursor", Marrowvale::DateTime::max()), limit);
    array messages;
    for (const Post& post : posts) messages.push_back(DescribeMessage(post));
    object reply = {{"messages", std::move(messages)}};
    if (std::ssize(posts) == limit) reply["next_cursor"] = CursorOf(posts.back());
    return Send(reply);
}

}  // namespace Backend
