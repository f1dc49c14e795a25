/*
 * Turns the back-end's description of a running match into the data needed to reconnect to it.
 * FromJson picks out the single fields and also keeps the whole object in MatchmakingData.
 * WithKnownCards later edits a copy of that object, so the stored one stays as it was sent.
 */
#include "metagame/caches/matches/RejoinMatchInfo.h"

#include "core/util/SimpleJson.h"
#include "model/cards/StarterDeck.h"
#include "platform/data/JsonRecord.h"

namespace Metagame {

using boost::json::array;
using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

// Returns the team's player, or null if the team is empty, like the opponent's team in a Bullseye match.
const object* MemberOf(const object& match, const char* team) {
    const array& members = Get<array>(match, team);
    // The pointer refers to an element inside `match`, so it is valid only as long as `match` is.
    return members.empty() ? nullptr : &Utils::Convert<object>(members.back());
}

}  // namespace

RejoinMatchInfo RejoinMatchInfo::FromJson(const object& match, const std::string& playersPublicId) {
    const object *a = MemberOf(match, "teamA"), *b = MemberOf(match, "teamB");
    if (!a) throw Platform::DataError("teamA: the team is empty");
    // The tour is read from the player's own team. Without an opponent this must be team A, and
    // the ids aren't compared. Otherwise an id that differs from team A's selects team B.
    const object& own = !b || Get<std::string>(*a, "publicId") == playersPublicId ? *a : *b;
    return {.MatchId = Get<std::string>(match, "matchId"),
            .Region = GetWithDefault(match, "region", ""),
            .Ip = Get<std::string>(match, "ip"),
            .Port = Get<int64_t>(match, "port"),
            .ProxyAddress = Get<std::string>(match, "proxyAddress"),
            .TourId = Get<std::string>(own, "tourId"),
            .MatchType = GetWithDefault(match, "matchType", ""),
            .MatchmakingData = match,
            .ProtocolConfig = GetWithDefault(match, "protocolConfig", boost::json::value()),
            .GameplayConfig = GetWithDefault(match, "gameplayConfig", boost::json::value())};
}

object RejoinMatchInfo::WithKnownCards(const ItemConfigCollection& items) const {
    object match = MatchmakingData;
    for (const char* team : {"teamA", "teamB"}) {
        for (boost::json::value& player : match.at(team).as_array()) {
            // Players without "items" are left as they are.
            boost::json::value* deck = player.as_object().if_contains("items");
            if (deck)
                *deck =
                    Platform::Json::ToJson(ReplaceRemovedCards(Utils::Convert<std::vector<ServerItem>>(*deck), items));
        }
    }
    return match;
}

}  // namespace Metagame
