#include "backend/matches/MatchCreator.h"

#include <boost/asio/post.hpp>
#include <boost/json.hpp>

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/net/UniqueIdUtil.h"
#include "model/cards/StarterDeck.h"
#include "server/tennis-protos/create_match.pb.h"
#include "server/tennis-protos/create_match_response.pb.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
namespace Codes = Server::PitayaCodes;

namespace {

// The two names of a kind of match: the method with which a match server creates it, and its type in messages to
// clients.
struct Kind {
    const char* method;
    const char* type;
};
constexpr Kind KindOf(MatchKind kind, bool hasBot) {
    switch (kind) {
        case MatchKind::Tour: return hasBot ? Kind{"createBotMatch", "botMatch"} : Kind{"createMatch", "normalMatch"};
        case MatchKind::Friend: return {"createFriendMatch", "friendMatch"};
        case MatchKind::Tournament:
            return hasBot ? Kind{"createTournamentBotMatch", "botTournamentMatch"}
                          : Kind{"createTournamentMatch", "tournamentMatch"};
        case MatchKind::Bullseye: return {"createBullseyeMatch", "bullseyeMatch"};
    }
    return {};
}

std::vector<Metagame::ServerItem> BotDeck(const std::string& name, const DailyConfigs& today) {
    std::vector<Metagame::ServerItem> deck = Metagame::StarterDeck(today.ItemsConfig);
    for (Metagame::ServerItem& card : deck) {
        if (today.ItemsConfig.GetItemConfig(card.Id).IsCharacter()) card.Id = today.botPeople.CharacterOf(name);
    }
    return deck;
}

// Returns the level of a bot's card. The more trophies the player has, the better the bot's cards, just as with human
// opponents.
int32_t BotLevel(int32_t trophies, const Metagame::ItemConfig& card) {
    return std::min(std::max(trophies - 2500, 0) / 500, card.GetMaxLevel());
}

void Write(const Contestant& contestant, const MatchOrder& order, const DailyConfigs& today,
           protos::TeamPlayer& target) {
    const Metagame::ItemConfigCollection& configs = today.ItemsConfig;
    const Player& player = contestant.player;
    target.set_privateid(player.privateId);
    target.set_publicid(player.publicId);
    target.set_name(player.name);
    target.set_accesstoken(contestant.accessToken);
    target.set_numberofmatches(player.Matches());
    target.set_trophies(player.trophies);
    const bool hasDeck = !player.inventory.decks.empty();
    Inventory inventory = player.inventory;
    // Some of the player's cards may have been removed from the game since the player asked for this match. If the
    // player has no card of a type left, add a new one.
    if (hasDeck) inventory.Complete(today.newPlayer.items, configs);
    inventory = inventory.WithoutRemovedCards(configs);
    for (const Metagame::ServerItem& item : hasDeck ? inventory.EquippedItems() : BotDeck(player.name, today)) {
        protos::TeamPlayerItem& written = *target.add_items();
        written.set_id(item.Id);
        const Metagame::ItemConfig& config = configs.GetItemConfig(item.Id);
        const bool isCapped = order.capLevel > 0;
        const int32_t level =
            hasDeck ? item.Level : BotLevel(order.teamA.player.trophies + order.extraTrophies, config);
        written.set_level(isCapped ? config.GetCappedLevel(level, order.capLevel) : level);
    }
    target.set_skinid(hasDeck ? inventory.ActiveDeck().skin : today.botPeople.SkinOf(player.name, today.SkinsConfig));
    target.set_tourid(order.tourId);
    target.set_provideruserpicurl(player.Picture());
    target.set_hardcurrency(player.hardCurrency);
    target.set_botskill(contestant.botSkill);
    target.set_locale(player.regionFlag);
    target.set_maxtrophies(player.maxTrophies);
    target.set_mu(Player::Mu);
    target.set_sigma(Player::Sigma);
}

// Converts a player to the JSON format that clients receive.
object ToJson(const protos::TeamPlayer& player) {
    array items;
    for (const auto& item : player.items()) items.push_back(object{{"id", item.id()}, {"level", item.level()}});
    return {{"publicId", player.publicid()},
            {"name", player.name()},
            {"providerUserPicURL", player.provideruserpicurl()},
            {"trophies", player.trophies()},
            {"maxTrophies", player.maxtrophies()},
            {"tourId", player.tourid()},
            {"skinId", player.skinid()},
            {"mu", player.mu()},
            {"sigma", player.sigma()},
            {"locale", player.locale()},
            {"items", std::move(items)},
            {"botSkill", player.botskill()},
            {"hardCurrency", player.hardcurrency()},
            {"consumablePackId", player.consumablepackid()},
            {"totalMatches", player.numberofmatches()}};
}

object Failure(const char* code, const std::string& message) { return {{"code", code}, {"msg", message}}; }

object Describe(const protos::CreateMatchArg& match, const Rooms::Place& place,
                const protos::CreateMatchResponse& response) {
    const auto team = [](const auto& players) {
        array json;
        for (const protos::TeamPlayer& player : players) json.push_back(ToJson(player));
        return json;
    };
    return {{"code", Codes::OK},
            {"msg", ""},
            {"matchId", match.matchid()},
            {"takesMatchTokens", true},
            {"ip", place.host},
            {"port", place.port},
            {"proxyAddress", ""},
            {"region", "local"},
            {"slowdownFactor", match.slowdownfactor()},
            {"tourId", match.tourid()},
            {"matchType", match.type()},
            {"rematchCount", match.rematchcount()},
            {"matchQuality", 0},
            {"teamA", team(match.teama())},
            {"teamB", team(match.teamb())},
            {"protocolConfig", object{{"pingTimeout", response.pingtimeout()},
                                      {"resendTimeout", response.resendtimeout()},
                                      {"ackDelay", response.ackdelay()},
                                      {"allCostTimeout", response.allcosttimeout()},
                                      {"maxConnectionAttempt", response.maxconnectionattempt()},
                                      {"maxCombinedReliableMessageSize", response.maxcombinedreliablemessagesize()},
                                      {"maxSentMessageQueueSize", response.maxsentmessagequeuesize()},
                                      {"minUpdateTimeout", response.minupdatetimeout()},
                                      {"disconnectTimeout", response.disconnecttimeout()}}},
            {"gameplayConfig", object{{"maxTTL", response.maxttl()}, {"fixedDeltaTime", response.fixeddeltatime()}}}};
}

}  // namespace

Contestant Contestant::Bot(std::string publicId, std::string name, std::string skill) {
    return {{.publicId = publicId, .name = std::move(name), .numberOfWins = 100}, publicId, std::move(skill)};
}

void MatchCreator::Create(const MatchOrder& order, OnCreated onCreated) {
    const auto today = configs.Today();
    const bool hasBot = !order.teamA.botSkill.empty() || !order.teamB.botSkill.empty();
    const Kind kind = KindOf(order.kind, hasBot);
    protos::CreateMatchArg match;
    match.set_matchid(Utils::UniqueIdUtil::Generate().ToString());
    match.set_tourid(order.tourId);
    match.set_type(kind.type);
    match.set_slowdownfactor(order.slowdownFactor);
    match.set_rematchcount(order.rematchCount);
    Write(order.teamA, order, *today, *match.add_teama());
    if (order.kind != MatchKind::Bullseye) Write(order.teamB, order, *today, *match.add_teamb());
    if (order.kind == MatchKind::Friend) {
        // The strokes of players who have never reached the second arena stray less. Between friends, give this help to
        // both players or to neither. Otherwise, the one who also plays in the arenas would suddenly start to lose.
        protos::TeamPlayer &a = *match.mutable_teama(0), &b = *match.mutable_teamb(0);
        const int32_t trophies = std::min(a.maxtrophies(), b.maxtrophies());
        a.set_maxtrophies(trophies);
        b.set_maxtrophies(trophies);
    }

    const auto place = rooms.Reserve(rooms.Now());
    if (!place) {
        Logger::LogWarning("No match server has a free slot for the match {MatchId}", match.matchid());
        boost::asio::post(io, [=] { onCreated(Failure(Codes::Maintenance, "There is no match server")); });
        return;
    }
    match.set_roomindex(place->index);
    MatchRecord record{.matchId = match.matchid(),
                       .serverId = place->serverId,
                       .room = place->index,
                       .kind = order.kind,
                       .playerA = order.teamA.player.publicId,
                       .playerB = order.teamB.player.publicId,
                       .stakeA = order.teamA.stake,
                       .stakeB = order.teamB.stake,
                       .tourId = order.tourId,
                       .event = order.event,
                       .rematchCount = order.rematchCount,
                       .startedAt = configs.Now()};
    // If the database fails, still call onCreated, because the players are waiting.
    const object failed = Failure(Codes::Internal, "The match could not be created");
    try {
        book.Begin(record);
    } catch (const std::exception& failure) {
        Marrowvale::LogException(failure, "A match could not be saved");
        rooms.Release(*place);
        boost::asio::post(io, [=] { onCreated(failed); });
        return;
    }
    ++underWay;
    boost::asio::post(callers, [=, this] {
        protos::CreateMatchResponse response;
        std::string error;
        try {
            response = cluster->Call<protos::CreateMatchResponse>(place->serverId,
                                                                  std::string("game.gameRemote.") + kind.method, match);
            if (response.code() != Codes::OK) error = response.code();
        } catch (const Cluster::ClusterError& failure) {
            error = failure.what();
        }
        boost::asio::post(io, [=, this] {
            --underWay;
            if (!error.empty()) {
                Logger::LogError("The match server {ServerId} failed to create the match {MatchId}: {Error}",
                                 place->serverId, match.matchid(), error);
                // If the server hasn't replied, it may have created the match anyway, so keep the slot reserved.
                if (!response.code().empty()) rooms.Release(*place);
                rooms.Distrust(*place, rooms.Now());
                book.GiveUp(match.matchid());
                return onCreated(failed);
            }
            object invitation = Describe(match, *place, response);
            try {
                book.Invite(match.matchid(), invitation);
            } catch (const std::exception& failure) {
                Marrowvale::LogException(failure, "A match could not be saved");
                book.GiveUp(match.matchid());
                invitation = failed;
            }
            onCreated(invitation);
        });
    });
}

}  // namespace Backend
