#include "backend/topics/people/Friends.h"

#include "backend/topics/matches/Matches.h"
#include "backend/topics/people/People.h"
#include "core/net/UniqueIdUtil.h"
#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Utils::Get;

namespace {

// How many friends a player can add. Friends who have added the player don't count, so that others can't fill up the
// player's list.
constexpr int64_t MostFriends = 200;
constexpr int32_t MostChallenges = 10;                // challenges from one player, per minute
constexpr int32_t MostOfStrangers = 12;               // challenges from all strangers to one player, in ten minutes
constexpr int32_t MostOfFriend = 30;                  // challenges from one friend to one player, in ten minutes
constexpr std::chrono::minutes ChallengeDuration{2};  // unanswered challenges end after this time
constexpr std::chrono::seconds LongestBreak{15};      // if challengers are offline for longer, their challenges end

}  // namespace

Friends::Friends(const Services& services)
    : services(services),
      challenges(MostChallenges, std::chrono::minutes(1)),
      challengesOfStrangers(MostOfStrangers, std::chrono::minutes(10)),
      challengesOfFriends(MostOfFriend, std::chrono::minutes(10)) {
    Routes& routes = services.routes;
    routes.Serve("metagame.friendsHandler.listFriends", this, &Friends::List);
    routes.Serve("metagame.friendsHandler.addFriend", this, &Friends::Add);
    routes.Serve("metagame.friendsHandler.deleteFriend", this, &Friends::Delete);
    routes.Serve("metagame.friendsHandler.createFriendMatch", this, &Friends::CreateChallenge);
    routes.Serve("metagame.friendsHandler.friendMatchJoin", this, &Friends::JoinChallenge);
    routes.Serve("metagame.friendsHandler.cancelFriendMatch", this, &Friends::CancelChallenge);
    services.payload.Add("friendMatches", [this](const Player& player) { return ChallengesOf(player.publicId); });
}

Reply Friends::List(const Player& player, const Body&) {
    const std::vector<Person> friends = services.database.Select<Person>(
        "INDEXED BY people WHERE publicId IN (SELECT friend FROM friends WHERE player = ?1 UNION SELECT ?1) "
        "ORDER BY trophies DESC",
        player.publicId);
    services.sessions.Watch(player.publicId, friends);
    return object{{"players", RankingRows(services, friends)}};
}

Reply Friends::Add(const Player& player, const Body& body) {
    const auto targets = Get<std::vector<std::string>>(body, "target_names");
    if (targets.size() != 1) return {Codes::BadRequest, "A request can add only one friend"};
    const std::string& other = targets.front();
    if (other == player.publicId || !services.players.FindByPublicId(other))
        return {Codes::NotFound, "There is no such player"};
    const auto hasEnough = [&](const std::string& publicId, bool isChosen) {
        Rows count = services.database.Find("SELECT count(*) FROM friends WHERE player = ? AND isChosen = ?", publicId,
                                            isChosen);
        count.Next();
        return count.Integer(0) >= MostFriends;
    };
    if (hasEnough(player.publicId, true)) return {Codes::Conflict, "The player's list of friends is full"};
    if (!AreFriends(player.publicId, other) && hasEnough(other, false))
        return {Codes::Conflict, "The other player's list of friends is full"};
    services.database.Run(
        "INSERT INTO friends (player, friend, isChosen) VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET isChosen = 1",
        player.publicId, other);
    services.database.Run("INSERT OR IGNORE INTO friends (player, friend, isChosen) VALUES (?, ?, 0)", other,
                          player.publicId);
    return List(player, body);
}

bool Friends::AreFriends(const std::string& publicId, const std::string& other) {
    return services.database.Find("SELECT 1 FROM friends WHERE player = ? AND friend = ?", publicId, other).Next();
}

bool Friends::IsFriend(const std::string& publicId, const std::string& other) {
    const bool isChosen =
        services.database
            .Find("SELECT 1 FROM friends WHERE player = ? AND friend = ? AND isChosen = 1", other, publicId)
            .Next();
    return isChosen || std::ranges::count(FriendsOf(services, other), publicId) > 0;
}

Reply Friends::Delete(const Player& player, const Body& body) {
    for (const std::string& other : Get<std::vector<std::string>>(body, "target_names")) {
        services.database.Run("DELETE FROM friends WHERE (player = ? AND friend = ?) OR (player = ? AND friend = ?)",
                              player.publicId, other, other, player.publicId);
    }
    return List(player, body);
}

object Friends::Describe(const Challenge& challenge) {
    const auto team = [&](const std::string& publicId) {
        const Player player = services.players.FindByPublicId(publicId).value_or(Player{.publicId = publicId});
        return array{object{{"publicId", player.publicId},
                            {"name", player.name},
                            {"providerUserPicURL", player.Picture()},
                            {"regionFlag", player.regionFlag}}};
    };
    array joined{challenge.challenger};
    if (accepted.contains(challenge.id)) joined.emplace_back(challenge.challenged);
    return {{"friendMatchId", challenge.id},
            {"tourId", challenge.tourId},
            {"teamA", team(challenge.challenger)},
            {"teamB", team(challenge.challenged)},
            {"joined", std::move(joined)}};
}

void Friends::Forget(const Challenge& challenge) {
    // The database may fail. In this case, EndOldChallenges tries again, because the challenger can't send the same
    // player another challenge until then.
    accepted.erase(challenge.id);
    over.insert(challenge.id);
    services.database.Run("DELETE FROM challenges WHERE id = ?", challenge.id);
    over.erase(challenge.id);
}

void Friends::End(const Challenge& challenge, const std::string& canceller) {
    Forget(challenge);
    const std::string& other = challenge.challenger == canceller ? challenge.challenged : challenge.challenger;
    services.sessions.Push(other, "metagame.matchmakingHandler.friendMatchCancelled",
                           {{"code", Codes::OK}, {"payload", object{{"cancellerPublicId", canceller}}}});
}

void Friends::End(const Challenge& challenge) {
    End(challenge, challenge.challenged);
    End(challenge, challenge.challenger);
}

void Friends::EndOldChallenges() {
    const Marrowvale::DateTime now = services.Now();
    decltype(gone) stillGone;
    for (const Challenge& challenge : services.database.Select<Challenge>("")) {
        if (IsBeginning(challenge)) continue;
        bool isOver = over.contains(challenge.id) || now - challenge.createdAt > ChallengeDuration;
        if (!services.sessions.Find(challenge.challenger)) {
            const auto since = gone.try_emplace(challenge.challenger, now).first;
            isOver |= now - since->second > LongestBreak;
            stillGone.insert(*since);
        } else if (accepted.erase(challenge.id) > 0 && services.sessions.Find(challenge.challenged)) {
            isOver |= !Play(*services.players.FindByPublicId(challenge.challenged), challenge).IsSuccess();
        }
        if (isOver) End(challenge);
    }
    gone = std::move(stillGone);
}

array Friends::ChallengesOf(const std::string& publicId) {
    EndOldChallenges();
    array challenges;
    for (const Challenge& challenge : services.database.Select<Challenge>(
             "WHERE challenger = ? OR challenged = ? ORDER BY createdAt", publicId, publicId)) {
        challenges.push_back(Describe(challenge));
    }
    return challenges;
}

bool Friends::IsBeginning(const Challenge& challenge) const {
    const auto match = accepted.find(challenge.id);
    return match != accepted.end() && match->second;
}

std::optional<Friends::Challenge> Friends::FindChallenge(const Player& player, const Body& body) {
    return services.database.SelectOne<Challenge>("WHERE id = ? AND (challenger = ? OR challenged = ?)",
                                                  Get<std::string>(body, "matchId"), player.publicId, player.publicId);
}

Reply Friends::CreateChallenge(const Player& player, const Body& body) {
    const std::string other = Get<std::string>(body, "friendPublicId");
    // Players can challenge anybody, for example somebody from the rankings.
    if (other == player.publicId || !services.players.FindByPublicId(other))
        return {Codes::NotFound, "There is no such player"};
    // If two players challenge each other, start their match.
    if (const auto theirs =
            services.database.SelectOne<Challenge>("WHERE challenger = ? AND challenged = ?", other, player.publicId);
        theirs) {
        const Reply reply = Play(player, *theirs);
        return reply.IsSuccess() ? Describe(*theirs) : reply;
    }
    if (Reply refusal = Matches::RefuseSearch(services, player); !refusal.IsSuccess()) return refusal;
    if (!challenges.Take(player.publicId, services.Now()))
        return {Codes::TooManyRequests, "The player has sent too many challenges"};
    // If the player has already sent this challenge, return it again, because the reply to the first request was lost.
    if (const auto own =
            services.database.SelectOne<Challenge>("WHERE challenger = ? AND challenged = ?", player.publicId, other))
        return Describe(*own);
    const std::string tourId = Utils::GetWithDefault(body, "tour", Metagame::TourConfig::kFirstNonPracticeTour);
    if (services.configs.FindTour(tourId).TourId.empty()) return {Codes::BadRequest, "There is no such tour"};
    // Limit the challenges, because each one shows a banner on the other player's screen.
    const bool isWelcome = IsFriend(player.publicId, other)
                               ? challengesOfFriends.Take(player.publicId + other, services.Now())
                               : challengesOfStrangers.Take(other, services.Now());
    if (!isWelcome) return {Codes::TooManyRequests, "The other player has received too many challenges"};
    const Challenge challenge{Utils::UniqueIdUtil::Generate().ToString(), player.publicId, other, tourId,
                              services.Now()};
    services.database.Save(challenge);
    const object payload = Describe(challenge);
    services.sessions.Push(other, "metagame.matchmakingHandler.friendMatchRequest",
                           {{"code", Codes::OK}, {"payload", payload}});
    return payload;
}

Reply Friends::JoinChallenge(const Player& player, const Body& body) {
    const auto challenge = FindChallenge(player, body);
    if (!challenge || challenge->challenged != player.publicId) return {Codes::NotFound, "The challenge was withdrawn"};
    return Play(player, *challenge);
}

Reply Friends::Play(const Player& challenged, const Challenge& challenge) {
    if (IsBeginning(challenge)) return {};
    if (!services.sessions.Find(challenge.challenger)) {
        accepted[challenge.id] = false;
        return {};
    }
    const auto challenger = services.players.FindByPublicId(challenge.challenger);
    for (const Player* player : {&challenged, &*challenger}) {
        if (services.matches.FindRunning(player->publicId))
            return {Codes::Conflict, "One of the players already has a match"};
    }
    if (Reply refusal = Matches::RefuseSearch(services, challenged); !refusal.IsSuccess()) return refusal;
    if (Reply refusal = Matches::RefuseMatchWith(services, *challenger); !refusal.IsSuccess()) return refusal;
    accepted[challenge.id] = true;
    // Keep the challenge until the match is created, so that players who reconnect meanwhile still find it.
    services.matchmaker.Start({.kind = MatchKind::Friend,
                               .teamA = Matches::ContestantOf(services, *challenger),
                               .teamB = Matches::ContestantOf(services, challenged),
                               .tourId = challenge.tourId},
                              [this, challenge](bool isMade) { isMade ? Forget(challenge) : End(challenge); });
    return {};
}

Reply Friends::CancelChallenge(const Player& player, const Body& body) {
    const auto challenge = FindChallenge(player, body);
    if (!challenge) return {Codes::NotFound, "There is no such challenge"};
    if (IsBeginning(*challenge)) return {Codes::Conflict, "The match is already starting"};
    End(*challenge, player.publicId);
    return {};
}

}  // namespace Backend
