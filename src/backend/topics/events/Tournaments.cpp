#include "backend/topics/events/Tournaments.h"

#include <algorithm>
#include <ranges>

#include "backend/players/Leaderboards.h"
#include "backend/players/Prizes.h"
#include "backend/topics/matches/Matches.h"
#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "server/tennis-protos/match_ended.pb.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Metagame::TournamentInfo;
using Metagame::TournamentLeagueInfo;

namespace {

const Reply NotSignedUp{Codes::NotFound, "The player has not signed up"};

const TournamentLeagueInfo* FindLeague(const TournamentInfo& tournament, const std::string& type) {
    const auto league = std::ranges::find(tournament.Leagues, type, &TournamentLeagueInfo::Type);
    return league == tournament.Leagues.end() ? nullptr : &*league;
}

// Returns how many more matches the player has won than lost, in the current round and, during the final, in the round
// before. Earlier rounds don't count. Otherwise, players who sign up in the first round would get better opponents in
// the second one than players who skip the first.
int32_t NetWins(const std::vector<TournamentEntry>& rounds, bool isFinal) {
    int32_t wins = 0;
    for (const TournamentEntry& round : rounds | std::views::reverse | std::views::take(isFinal ? 2 : 1)) {
        for (const std::vector<int32_t>& match : round.scores) wins += match[0] > match[1] ? 1 : -1;
    }
    return wins;
}

}  // namespace

Tournaments::Tournaments(const Services& services) : services(services), brackets(services) {
    Routes& routes = services.routes;
    routes.Serve("metagame.eventsHandler.getPlayerTournament", this, &Tournaments::Get);
    routes.Change("metagame.eventsHandler.tournamentSignUp", this, &Tournaments::SignUp);
    routes.Serve("metagame.eventsHandler.getCurrentTournamentBracket", this, &Tournaments::GetBracket);
    routes.Change("metagame.eventsHandler.claimTournamentReward", this, &Tournaments::Claim);
    routes.Serve("metagame.eventsHandler.getTournamentScoreCard", this, &Tournaments::GetScoreCard);
    routes.Serve("metagame.eventsHandler.findTournamentMatch", this, &Tournaments::FindMatch);
    services.matches.SettleBy(MatchKind::Tournament,
                              [this](Player& player, const Side& side, protos::MatchEndedPlayer& outcome) {
                                  SettleMatch(player, side, outcome);
                              });
}

object Tournaments::Describe(const Tournament& tournament, const Entry& entry) {
    array players;
    for (const Brackets::Standing& one : brackets.Ranking(tournament, entry.round, entry.bracket)) {
        players.push_back(object{{"rank", players.size() + 1},
                                 {"publicId", one.publicId},
                                 {"name", one.name},
                                 {"score", one.points},
                                 {"balance", one.balance},
                                 {"totalMatches", one.matches},
                                 {"providerUserPicURL", one.picture},
                                 {"regionFlag", one.regionFlag}});
    }
    const Metagame::TournamentRoundInfo& round = tournament.Round(entry.round);
    const bool isFinal = round.RoundType() == Metagame::TournamentRoundType::Final;
    return {{"bracketId", entry.bracket},
            {"qualificationSize", round.GetTotalQualified(static_cast<int32_t>(players.size()))},
            {"players", std::move(players)},
            {"scoreByMatch", Platform::Json::ToJson(entry.scores)},
            {"burnedMatches", entry.burnedMatches},
            {"promoted", entry.isSettled},
            {"claimable", isFinal && entry.isSettled && !entry.isClaimed},
            {"claimed", entry.isClaimed}};
}

// If tournaments are disabled, returns an empty reply instead of an error, because older versions of the client send
// this request anyway.
Reply Tournaments::Get(const Player& player, const Body&) {
    const auto today = services.configs.Today();
    if (!today->remote.EnableTournaments) return object();
    brackets.SettleFor(player.publicId);
    object payload;
    const std::vector<Entry> entries = brackets.EntriesOf(player.publicId);
    const Tournament& next = *today->tournament;
    if (!entries.empty()) {
        const Tournament& tournament = *brackets.Find(entries.front().tournament);
        array described;
        // A player who has signed up late wasn't in any bracket of the first rounds. Clients expect a bracket for each
        // round, so describe the missing ones as won.
        for (int32_t round = 0; round < entries.front().round; ++round) described.push_back(object{{"promoted", true}});
        for (const Entry& entry : entries) described.push_back(Describe(tournament, entry));
        payload["signedTournament"] = object{
            {"tournament", tournament.json}, {"league", entries.front().league}, {"brackets", std::move(described)}};
    }
    const int64_t now = brackets.Clock().Now();
    const bool isShown = now >= next.info.TeaserTime && now <= next.info.RemovalTime;
    const Tournament* begun = isShown ? brackets.Find(next.info.Id) : nullptr;
    if (begun && now > begun->info.RemovalTime) {
        if (std::exchange(hiddenId, next.info.Id) != next.info.Id)
            Logger::LogError("Players don't see the tournament {Id}, because an earlier one had the same id", hiddenId);
    } else if (isShown && (entries.empty() || entries.front().tournament != next.info.Id)) {
        payload["nextTournament"] = next.json;
    }
    return payload;
}

Reply Tournaments::SignUp(Player& player, const Body& body) {
    const auto today = services.configs.Today();
    const TournamentInfo& tournament = today->tournament->info;
    // Once somebody has signed up, the tournament keeps its rounds and leagues, even if the files change. Refuse
    // players who would pay the fee but couldn't play.
    const Tournament* begun = brackets.Find(tournament.Id);
    const TournamentInfo& played = begun ? begun->info : tournament;
    const std::string type = Utils::Get<std::string>(body, "league");
    const TournamentLeagueInfo* league = FindLeague(tournament, type);
    if (!league || league->EntryBlocked || !FindLeague(played, type))
        return {Codes::NotFound, "There is no such league"};
    const auto isOpen = [](const TournamentInfo& one) {
        return one.State() == Metagame::TournamentState::OpenForRegistration && one.RemainingRemovalTime() > 0;
    };
    if (!today->remote.EnableTournaments || !isOpen(tournament) || !isOpen(played))
        return {Codes::Conflict, "The tournament is closed for registration"};
    if (brackets.HasEntered(player.publicId, tournament.Id))
        return {Codes::Conflict, "The player has signed up already"};
    // Tournaments overlap if their dates are changed. Clients show only the latest one, so the player would lose the
    // results and the prize of the other.
    if (!brackets.EntriesOf(player.publicId).empty())
        return {Codes::Conflict, "The player is still in another tournament"};
    Leaderboards boards(services.database, services.configs);
    const std::string ownLeague = boards.LeagueOf(boards.FindSeat(player.publicId, "league"));
    if (!player.tours.contains(today->EventsConfig.MinTournamentTourId) ||
        !today->EventsConfig.CanEnrollToLeague(type, ownLeague)) {
        return {Codes::Conflict, "The player has not unlocked this league"};
    }
    const auto paid =
        player.PayCoins(league->EntryCost, Utils::GetWithDefault(body, "forceGems", false), today->coinsPerGem);
    if (!paid) return {Codes::Conflict, "The player cannot afford the entry fee"};
    brackets.Remember(today->tournament->json);
    const auto round = std::ranges::find_if(played.Rounds, [](const auto& one) { return one.Active(); });
    brackets.Enter(player.publicId, tournament.Id, static_cast<int32_t>(round - played.Rounds.begin()), type);
    Reply reply = Get(player, body);
    reply.payload["paid"] = Platform::Json::ToJson(*paid);
    return reply;
}

Reply Tournaments::GetBracket(const Player& player, const Body& body) {
    const std::vector<Entry> entries = brackets.EntriesOf(player.publicId);
    if (entries.empty() || entries.back().tournament != Utils::Get<std::string>(body, "tournamentId"))
        return NotSignedUp;
    return object{{"bracket", Describe(*brackets.Find(entries.back().tournament), entries.back())}};
}

Reply Tournaments::Claim(Player& player, const Body& body) {
    brackets.SettleFor(player.publicId);
    std::vector<Entry> entries = brackets.EntriesOf(player.publicId);
    if (entries.empty() || entries.back().tournament != Utils::Get<std::string>(body, "tournamentId"))
        return NotSignedUp;
    Entry& last = entries.back();
    const Tournament& tournament = *brackets.Find(last.tournament);
    const bool isFinal = tournament.Round(last.round).RoundType() == Metagame::TournamentRoundType::Final;
    if (!isFinal || !last.isSettled) return {Codes::Conflict, "There is no reward yet"};
    if (std::exchange(last.isClaimed, true)) return Codes::AlreadyClaimed;
    const auto ranking = brackets.Ranking(tournament, last.round, last.bracket);
    const auto place = std::ranges::find(ranking, player.publicId, &Brackets::Standing::publicId);
    const auto rank = static_cast<int32_t>(place - ranking.begin()) + 1;
    const TournamentLeagueInfo* league = FindLeague(tournament.info, last.league);
    const bool isRewarded = league && !last.scores.empty() && rank <= league->MaxRank();
    const Prize prize = isRewarded ? Prize::Of(league->GetReward(rank)) : Prize();
    services.database.Save(last);
    return object{{"reward", Grant(player, prize, *services.configs.Today())}};
}

Reply Tournaments::GetScoreCard(const Player&, const Body& body) {
    const std::string publicId = Utils::Get<std::string>(body, "playerPublicID");
    // For each round, contains the scores of the player's matches. Rounds in which the player didn't take part are
    // empty.
    array rounds;
    const auto add = [&](int32_t round, boost::json::value scores) {
        while (std::cmp_less(rounds.size(), round)) rounds.push_back(object{{"scoreByMatch", array()}});
        rounds.push_back(object{{"scoreByMatch", std::move(scores)}});
    };
    if (const auto bot = brackets.FindRival(publicId)) {
        for (int32_t round = 0; round <= bot->round; ++round) {
            array scores;
            const bool isEarlier = round < bot->round;
            for (const Rival::Match& match :
                 isEarlier ? PlayEarlierRound(bot->rival, bot->tournament.Round(round)) : bot->rival.matches) {
                if (match.endedAt <= brackets.Clock().Now())
                    scores.push_back(array{match.points, match.opponentPoints});
            }
            add(round, std::move(scores));
        }
    }
    for (const Entry& entry : services.database.Select<Entry>("WHERE tournament = ? AND player = ? ORDER BY round",
                                                              Utils::Get<std::string>(body, "tournamentID"), publicId))
        add(entry.round, Platform::Json::ToJson(entry.scores));
    return object{{"scoresByRound", std::move(rounds)}};
}

Reply Tournaments::FindMatch(const Player& caller, const Body& body) {
    Player player = caller;
    if (const auto answer = Matches::AnswerWithMatch(services, player, MatchKind::Tournament)) return *answer;
    if (Reply refusal = Matches::RefuseSearch(services, player); !refusal.IsSuccess()) return refusal;
    const std::vector<Entry> entries = brackets.EntriesOf(player.publicId);
    if (entries.empty()) return NotSignedUp;
    const Entry& entry = entries.back();
    const Tournament& tournament = *brackets.Find(entry.tournament);
    const Metagame::TournamentRoundInfo& round = tournament.Round(entry.round);
    const TournamentLeagueInfo& league = *FindLeague(tournament.info, entry.league);
    const auto today = services.configs.Today();
    if (!today->remote.EnableTournaments || !round.Active()) return {Codes::Conflict, "The round is not open"};
    const bool isExtra = std::cmp_greater_equal(entry.scores.size(), round.MaxMatches);
    if (isExtra && !Utils::GetWithDefault(body, "burnWorstMatch", false))
        return {Codes::Conflict, "The player has played all matches of this round"};
    const Stake stake{league.MatchRegistrationFee, isExtra ? league.CalculateMatchCost(entry.burnedMatches) : 0};
    if (!player.CanPay(stake.coins, stake.gems)) return {Codes::Conflict, "The player cannot afford the match"};
    const Metagame::LeagueInfo& level = today->EventsConfig.GetLeagueInfo(entry.league);
    const bool isFinal = round.RoundType() == Metagame::TournamentRoundType::Final;
    // The bots get better with each win, because all players compete for the same prizes. Otherwise, players with few
    // trophies would nearly always win. If a win counted for twice as much, good players would hardly ever be among the
    // first three.
    constexpr int32_t TrophiesPerWin = 100;
    services.matchmaker.Find({.kind = MatchKind::Tournament,
                              .teamA = Matches::ContestantOf(services, player, stake),
                              .teamB = {},  // anyone but this bracket's bots, whose results are already fixed
                              .tourId = tournament.info.TourId,
                              .event = tournament.info.Id,
                              // If the league was removed from the game, its matches are played at full speed.
                              .slowdownFactor = level.LeagueType.empty() ? 1.0f : level.SlowdownFactor,
                              .capLevel = level.CapLevel,
                              // Don't pair players twice. Otherwise, two friends could take turns in letting each other
                              // win, and both would advance.
                              .met = services.matches.OpponentsOf(player.publicId, MatchKind::Tournament,
                                                                  Marrowvale::FromEpoch(round.StartTime)),
                              .extraTrophies = TrophiesPerWin * NetWins(entries, isFinal)});
    return object{
        {"estimatedTime", std::chrono::duration<double>(services.matchmaker.PatienceOf(player.publicId)).count()}};
}

void Tournaments::SettleMatch(Player& player, const Side& side, protos::MatchEndedPlayer& outcome) {
    if (side.isBot) return;
    CountMatch(player, side.hasWon);
    UseString(player, side, *services.configs.Today(), outcome);
    const Tournament* tournament = brackets.Find(side.match.event);
    // A match counts for the round in which it started.
    std::vector<Entry> entries = services.database.Select<Entry>(
        "WHERE player = ? AND tournament = ? ORDER BY round DESC", player.publicId, side.match.event);
    const auto entry = std::ranges::find_if(entries, [&](const Entry& one) {
        return tournament && tournament->Round(one.round).StartTime <= Marrowvale::ToEpoch(side.match.startedAt);
    });
    // If the match doesn't count, give the stake back. It doesn't count if the round was settled before the match
    // ended, or if the winner used a racket string that they don't own.
    if (entry == entries.end() || entry->isSettled || !side.isFair) {
        player.softCurrency += side.stake.coins;
        player.hardCurrency += side.stake.gems;
        return;
    }
    const Metagame::TournamentRoundInfo& round = tournament->Round(entry->round);
    const TournamentLeagueInfo& league = *FindLeague(tournament->info, entry->league);
    if (std::cmp_greater_equal(entry->scores.size(), round.MaxMatches)) {
        // The player has already played all matches of this round. So this is an extra match, which replaces the worst
        // one.
        ++entry->burnedMatches;
        entry->scores.erase(std::ranges::min_element(
            entry->scores, {}, [](const std::vector<int32_t>& match) { return std::pair(match[0], -match[1]); }));
    }
    if (side.hasWon) player.softCurrency += league.MatchReward;
    entry->scores.push_back({side.points, side.opponentPoints});
    entry->points = entry->balance = 0;
    for (const std::vector<int32_t>& match : entry->scores) {
        entry->points += match[0];
        entry->balance += match[0] - match[1];
    }
    entry->reachedAt = services.Now();
    services.database.Save(*entry);
}

}  // namespace Backend
