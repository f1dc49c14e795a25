#include "app/play/FoundMatch.h"

#include "GameServer/tennis-protos/create_match.pb.h"
#include "core/util/SimpleJson.h"

namespace App {

using boost::json::object;
using Utils::Get;

namespace {

void Read(const object& match, const char* team, protos::TeamPlayer& target) {
    const object& player = Get<boost::json::array>(match, team).at(0).as_object();
    target.set_publicid(Get<std::string>(player, "publicId"));
    target.set_name(Get<std::string>(player, "name"));
    target.set_tourid(Get<std::string>(player, "tourId"));
    target.set_botskill(Get<std::string>(player, "botSkill"));
    target.set_numberofmatches(Get<int32_t>(player, "totalMatches"));
    for (const boost::json::value& item : Get<boost::json::array>(player, "items")) {
        protos::TeamPlayerItem& read = *target.add_items();
        read.set_id(Get<std::string>(item.as_object(), "id"));
        read.set_level(Get<int32_t>(item.as_object(), "level"));
    }
}

}  // namespace

Metagame::ServerMatchmakingData ReadFoundMatch(const object& match,
                                               const Server::ServerMatchmakingDataManager& matchmaking) {
    protos::CreateMatchArg request;
    request.set_matchid(Get<std::string>(match, "matchId"));
    request.set_tourid(Get<std::string>(match, "tourId"));
    request.set_slowdownfactor(Get<double>(match, "slowdownFactor"));
    Read(match, "teamA", *request.add_teama());
    Read(match, "teamB", *request.add_teamb());
    return matchmaking.CreateMatchmakingData(request);
}

}  // namespace App
