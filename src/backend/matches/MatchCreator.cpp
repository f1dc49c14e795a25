#include "backend/matches/MatchCreator.h"

#include <boost/asio/post.hpp>
#include <boost/json.hpp>

#include "GameServer/tennis-protos/PitayaCodes.h"
#include "GameServer/tennis-protos/create_match.pb.h"
#include "GameServer/tennis-protos/create_match_response.pb.h"
#include "core/logging/Logger.h"
#include "core/net/UniqueIdUtil.h"
#include "metagame/model/StarterDeck.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
namespace Codes = Server::PitayaCodes;

namespace {

constexpr const char* EmptyId = "00000000-0000-0000-0000-000000000000";

void Write(const Contestant& contestant, const std::string& tourId, const std::vector<Metagame::ServerItem>& deck,
           protos::TeamPlayer& target) {
    const Player& player = contestant.player;
    target.set_privateid(player.privateId);
    target.set_publicid(player.publicId);
    target.set_name(player.name);
    target.set_accesstoken(contestant.accessToken);
    target.set_numberofmatches(player.matches);
    target.set_trophies(player.trophies);
    for (const Metagame::ServerItem& item : deck) {
        protos::TeamPlayerItem& written = *target.add_items();
        written.set_id(item.Id);
        written.set_level(item.Level);
    }
    target.set_skinid(EmptyId);
    target.set_tourid(tourId);
    target.set_botskill(contestant.botSkill);
    target.set_maxtrophies(player.maxTrophies);
    target.set_mu(Player::Mu);
    target.set_sigma(Player::Sigma);
}

// The same player as clients learn of him.
object ToJson(const protos::TeamPlayer& player) {
    array items;
    for (const auto& item : player.items()) items.push_back(object{{"id", item.id()}, {"level", item.level()}});
    return {{"publicId", player.publicid()},
            {"name", player.name()},
            {"trophies", player.trophies()},
            {"maxTrophies", player.maxtrophies()},
            {"tourId", player.tourid()},
            {"skinId", player.skinid()},
            {"mu", player.mu()},
            {"sigma", player.sigma()},
            {"items", std::move(items)},
            {"botSkill", player.botskill()},
            {"hardCurrency", player.hardcurrency()},
            {"consumablePackId", player.consumablepackid()},
            {"totalMatches", player.numberofmatches()}};
}

object Failure(const char* code, const std::string& message) { return {{"code", code}, {"msg", message}}; }

object Describe(const protos::CreateMatchArg& match, const Rooms::Place& place, const protos::CreateMatchResponse& response) {
    return {{"code", Codes::OK},
            {"msg", ""},
            {"matchId", match.matchid()},
            {"ip", place.host},
            {"port", place.port},
            {"proxyAddress", ""},
            {"slowdownFactor", match.slowdownfactor()},
            {"tourId", match.tourid()},
            {"matchType", match.type()},
            {"rematchCount", match.rematchcount()},
            {"matchQuality", 0},
            {"teamA", array{ToJson(match.teama(0))}},
            {"teamB", array{ToJson(match.teamb(0))}},
            {"gameplayConfig", object{{"maxTTL", response.maxttl()}, {"fixedDeltaTime", response.fixeddeltatime()}}}};
}

}  // namespace

Contestant Contestant::Bot(std::string publicId, std::string name, std::string skill) {
    return {{.privateId = "", .publicId = publicId, .name = std::move(name), .matches = 100}, publicId, std::move(skill)};
}

MatchCreator::MatchCreator(boost::asio::io_context& io, const ConfigFiles& configs, Rooms& rooms, MatchBook& book)
    : io(io), deck(Metagame::StarterDeck(configs.Items())), rooms(rooms), book(book) {}

std::string MatchCreator::Create(const Contestant& teamA, const Contestant& teamB, OnCreated onCreated) {
    protos::CreateMatchArg match;
    match.set_matchid(Utils::UniqueIdUtil::Generate().ToString());
    match.set_tourid(Metagame::TourConfig::kFirstNonPracticeTour);
    match.set_type("match");
    match.set_slowdownfactor(1.0);
    Write(teamA, match.tourid(), deck, *match.add_teama());
    Write(teamB, match.tourid(), deck, *match.add_teamb());

    const auto place = rooms.Reserve(std::chrono::steady_clock::now());
    if (!place) {
        Logger::LogWarning("No match server has a place for the match {MatchId}", match.matchid());
        boost::asio::post(io, [=] { onCreated(Failure(Codes::Maintenance, "There is no match server")); });
        return match.matchid();
    }
    match.set_roomindex(place->index);
    book.Begin(match.matchid(), place->serverId);
    const bool hasBot = !teamA.botSkill.empty() || !teamB.botSkill.empty();
    const std::string route = hasBot ? "game.gameRemote.createBotMatch" : "game.gameRemote.createMatch";
    boost::asio::post(callers, [=, this] {
        protos::CreateMatchResponse response;
        std::string error;
        try {
            response = cluster->Call<protos::CreateMatchResponse>(place->serverId, route, match);
            if (response.code() != Codes::OK) error = response.code();
        } catch (const Cluster::ClusterError& failure) {
            error = failure.what();
        }
        boost::asio::post(io, [=, this] {
            if (error.empty()) return onCreated(Describe(match, *place, response));
            Logger::LogError("The match server {ServerId} has not made the match {MatchId}: {Error}", place->serverId,
                             match.matchid(), error);
            rooms.Release(*place);
            book.Cancel(match.matchid());
            onCreated(Failure(Codes::Internal, "The match could not be made"));
        });
    });
    return match.matchid();
}

}  // namespace Backend
