#include "backend/connector/PlayerRoutes.h"

#include <chrono>

#include "GameServer/tennis-protos/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Backend {

using boost::json::object;
using Utils::Get;
namespace Codes = Server::PitayaCodes;

namespace {

int64_t Now() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

}  // namespace

object PlayerRoutes::Answer(const SessionPointer& session, const std::string& name, const object& body) {
    struct Route {
        std::string_view name;
        bool isForPlayers;
        Reply (PlayerRoutes::*answer)(const SessionPointer& session, const object& body);
    };
    static constexpr Route Routes[] = {
        {"connector.healthCheckHandler.healthCheck", false, &PlayerRoutes::CheckHealth},
        {"metagame.metagameHandler.get", false, &PlayerRoutes::GetConfigs},
        {"metagame.playerHandler.create", false, &PlayerRoutes::CreatePlayer},
        {"metagame.playerHandler.authenticate", false, &PlayerRoutes::Authenticate},
        {"metagame.matchmakingHandler.findMatch", true, &PlayerRoutes::FindMatch},
        {"metagame.matchmakingHandler.cancelMatchmaking", true, &PlayerRoutes::CancelMatchmaking},
    };
    const auto route = std::ranges::find(Routes, name, &Route::name);
    std::string message;
    Reply reply{Codes::NotFound};
    if (route != std::end(Routes) && route->isForPlayers && session->publicId.empty()) {
        reply.code = Codes::Unauthorized;
    } else if (route != std::end(Routes)) {
        try {
            reply = (this->*route->answer)(session, body);
        } catch (const Platform::DataError& error) {
            reply = {Codes::BadRequest};
            message = error.what();
        }
    }
    return {{"code", reply.code}, {"msg", message}, {"payload", std::move(reply.payload)}};
}

PlayerRoutes::Reply PlayerRoutes::CheckHealth(const SessionPointer&, const object&) { return {Codes::OK}; }

PlayerRoutes::Reply PlayerRoutes::GetConfigs(const SessionPointer&, const object& body) {
    object files;
    for (const auto& asked : Get<object>(body, "files")) {
        const auto file = configs.Find(asked.key());
        if (!file) {
            files[asked.key()] = object{{"code", Codes::NotFound}, {"msg", ""}};
        } else if (asked.value() == boost::json::value(file->hash)) {
            files[asked.key()] = object{{"code", Codes::NotModified}, {"msg", ""}};
        } else {
            files[asked.key()] = object{{"code", Codes::OK},
                                        {"msg", ""},
                                        {"content", Platform::Json::Parse(file->content)},
                                        {"hash", file->hash}};
        }
    }
    return {Codes::OK, {{"files", std::move(files)}}};
}

PlayerRoutes::Reply PlayerRoutes::CreatePlayer(const SessionPointer& session, const object&) {
    const Players::NewPlayer created = players.Create();
    session->publicId = created.player.publicId;
    session->accessToken = created.accessToken;
    return {Codes::OK,
            {{"playerAccessToken", created.accessToken},
             {"playerPublicID", created.player.publicId},
             {"time", Now()},
             {"remoteConfigs", object()}}};
}

PlayerRoutes::Reply PlayerRoutes::Authenticate(const SessionPointer& session, const object& body) {
    const std::string token = Utils::GetWithDefault(body, "accessToken", "");
    const auto player = players.FindByToken(token);
    if (!player) return {Codes::URInvalidToken};
    session->publicId = player->publicId;
    session->accessToken = token;
    return {Codes::OK, {{"time", Now()}, {"remoteConfigs", object()}}};
}

PlayerRoutes::Reply PlayerRoutes::FindMatch(const SessionPointer& session, const object&) {
    const auto player = players.FindByPublicId(session->publicId);
    if (!player) return {Codes::NotFound};
    matchmaker.Find({*player, session->accessToken, ""}, [session = std::weak_ptr(session)](const object& match) {
        if (const auto client = session.lock()) client->Push("metagame.matchmakingHandler.matchFound", match);
    });
    return {Codes::OK, {{"estimatedTime", std::chrono::duration<double>(matchmaker.Patience()).count()}}};
}

PlayerRoutes::Reply PlayerRoutes::CancelMatchmaking(const SessionPointer& session, const object&) {
    return {matchmaker.Cancel(session->publicId) ? Codes::OK : Codes::NotFound};
}

}  // namespace Backend
