#include "backend/topics/events/Tournaments.h"
#include "platform/data/Fields.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "GameServer/tennis-protos/match_ended.pb.h"
#include "backend/players/Leaderboards.h"
#include "backend/players/Prizes.h"
#include "backend/topics/matches/Matches.h"
#include "core/net/UniqueIdUtil.h"
#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Metagame::TournamentInfo;
using Metagame::TournamentLeagueInfo;

namespace {

constexpr int64_t BracketSize = 30;
constexpr const char* Ranked = " ORDER BY points DESC, balance DESC, reachedAt, player";

// What the others in a bracket see of a player.
struct Face {
    static constexpr const char* Table = "players";
    std::string name;
    std::string providerUserPicURL;
    std::string regionFlag;

    FIELDS(name, providerUserPicURL, regionFlag)
};

const Reply NotSignedUp{Codes::NotFound, "The player has not signed up"};

const TournamentLeagueInfo* FindLeague(const TournamentInfo& tournament, const std::string& type) {
    const auto league = std::ranges::find(tournament.Leagues, type, &TournamentLeagueInfo::Type);
    return league == tournament.Leagues.end() ? nullptr : &*league;
}

}  // namespace

Tournaments::Tournaments(const Services& services) : services(services), clock(services.configs) {
    Routes& routes = services.routes;
    routes.Read("metagame.eventsHandler.getPlayerTournament", this, &Tournaments::Get);
    routes.Change("metagame.eventsHandler.tournamentSignUp", this, &Tournaments::SignUp);
    routes.Read("metagame.eventsHandler.getCurrentTournamentBracket", this, &Tournaments::GetBracket);
    routes.Change("metagame.eventsHandler.claimTournamentReward", this, &Tournaments::Claim);
    routes.Read("metagame.eventsHandler.getTournamentScoreCard", this, &Tournaments::GetScoreCard);
    routes.Read("metagame.eventsHandler.findTournamentMatch", this, &Tournaments::FindMatch);
    services.matches.SettleBy(MatchKind::Tournament,
                              [this](Player& player, const Side& side, protos::MatchEndedPlayer& outcome) {
                                  SettleMatch(player, side, outcome);
                              });
}

const Tournaments::Tournament* Tournaments::Find(const std::string& id) {
    if (const auto found = known.find(id); found != known.end()) return &found->second;
    Rows row = services.database.Find("SELECT content FROM tournaments WHERE id = ?", id);
    if (!row.Next()) return nullptr;
    object json = Platform::Json::Parse(row.Text(0)).as_object();
    TournamentInfo info(json, clock);
    return &known.emplace(id, Tournament{std::move(json), std::move(info)}).first->second;
}

std::vector<Tournaments::Entry> Tournaments::EntriesOf(const std::string& publicId) {
    const auto latest =
        services.database.SelectOne<Entry>("WHERE player = ? ORDER BY reachedAt DESC, round DESC", publicId);
    if (!latest) return {};
    const Tournament* tournament = Find(latest->tournament);
    if (!tournament || clock.Now() > tournament->info.RemovalTime) return {};
    return services.database.Select<Entry>("WHERE player = ? AND tournament = ? ORDER BY round", publicId,
                                           latest->tournament);
}

// Brackets fill up one after the other.
void Tournaments::Enter(Entry entry) {
    Rows open = services.database.Find(
        "SELECT bracket FROM tournamentEntries WHERE tournament = ? AND round = ? AND league = ? GROUP BY "
        "bracket "
        "HAVING count(*) < ? LIMIT 1",
        entry.tournament, entry.round, entry.league, BracketSize);
    entry.bracket = open.Next() ? open.Text(0) : Utils::UniqueIdUtil::Generate().ToString();
    entry.reachedAt = services.Now();
    services.database.Save(entry);
    nextEnd = 0;
}

object Tournaments::Describe(const Tournament& tournament, const Entry& entry) {
    array players;
    for (const Entry& one : services.database.Select<Entry>(std::string("WHERE bracket = ?") + Ranked, entry.bracket)) {
        const Face player = services.database.SelectOne<Face>("WHERE publicId = ?", one.player).value_or(Face());
        players.push_back(object{{"rank", players.size() + 1},
                                 {"publicId", one.player},
                                 {"name", player.name},
                                 {"score", one.points},
                                 {"balance", one.balance},
                                 {"totalMatches", one.scores.size()},
                                 {"providerUserPicURL", player.providerUserPicURL},
                                 {"regionFlag", player.regionFlag}});
    }
    const auto& round = tournament.info.Rounds.at(static_cast<size_t>(entry.round));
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

Reply Tournaments::Get(const Player& player, const Body&) {
    SettleRounds();
    object payload;
    const std::vector<Entry> entries = EntriesOf(player.publicId);
    const object& next = services.configs.Today()->tournament;
    if (!entries.empty()) {
        const Tournament& tournament = *Find(entries.front().tournament);
        array brackets;
        // Whoever came later has no players in the rounds before.
        for (int32_t round = 0; round < entries.front().round; ++round) brackets.push_back(object{{"promoted", true}});
        for (const Entry& entry : entries) brackets.push_back(Describe(tournament, entry));
        payload["signedTournament"] = object{
            {"tournament", tournament.json}, {"league", entries.front().league}, {"brackets", std::move(brackets)}};
    }
    const TournamentInfo info(next, clock);
    const bool isShown = clock.Now() >= info.TeaserTime && clock.Now() <= info.RemovalTime;
    if (isShown && (entries.empty() || entries.front().tournament != info.Id)) payload["nextTournament"] = next;
    return payload;
}

Reply Tournaments::SignUp(Player& player, const Body& body) {
    const auto today = services.configs.Today();
    const TournamentInfo tournament(today->tournament, clock);
    const std::string type = Utils::Get<std::string>(body, "league");
    const TournamentLeagueInfo* league = FindLeague(tournament, type);
    if (!league || league->EntryBlocked) return {Codes::NotFound, "There is no such league"};
    if (tournament.State() != Metagame::TournamentState::OpenForRegistration)
        return {Codes::Conflict, "Nobody can sign up now"};
    if (!EntriesOf(player.publicId).empty()) return {Codes::Conflict, "The player has signed up already"};
    const auto seat = Leaderboards(services.database, services.configs).FindSeat(player.publicId, "league");
    const std::string ownLeague = seat ? seat->type : today->LeaguesConfig.LeaguesInfo().front().Type;
    if (!player.tours.contains(today->EventsConfig.MinTournamentTourId) ||
        !today->EventsConfig.CanEnrollToLeague(type, ownLeague)) {
        return {Codes::Conflict, "The player has not come so far"};
    }
    const bool isPaid = Utils::GetWithDefault(body, "forceGems", false)
                            ? player.PayCoinsOrGems(league->EntryCost, today->coinsPerGem)
                            : player.Pay(league->EntryCost, 0);
    if (!isPaid) return {Codes::Conflict, "The player cannot pay the entry"};
    services.database.Run("INSERT OR IGNORE INTO tournaments (id, content) VALUES (?, ?)", tournament.Id,
                          boost::json::value(today->tournament));
    const auto round = std::ranges::find_if(tournament.Rounds, [](const auto& one) { return one.Active(); });
    Enter({.tournament = tournament.Id,
           .round = static_cast<int32_t>(round - tournament.Rounds.begin()),
           .player = player.publicId,
           .bracket = {},
           .league = type,
           .scores = {}});
    return Get(player, body);
}

Reply Tournaments::GetBracket(const Player& player, const Body& body) {
    const std::vector<Entry> entries = EntriesOf(player.publicId);
    if (entries.empty() || entries.back().tournament != Utils::Get<std::string>(body, "tournamentId"))
        return NotSignedUp;
    return object{{"bracket", Describe(*Find(entries.back().tournament), entries.back())}};
}

Reply Tournaments::Claim(Player& player, const Body& body) {
    SettleRounds();
    std::vector<Entry> entries = EntriesOf(player.publicId);
    if (entries.empty() || entries.back().tournament != Utils::Get<std::string>(body, "tournamentId"))
        return NotSignedUp;
    Entry& last = entries.back();
    const Tournament& tournament = *Find(last.tournament);
    const bool isFinal =
        tournament.info.Rounds.at(static_cast<size_t>(last.round)).RoundType() == Metagame::TournamentRoundType::Final;
    if (!isFinal || !last.isSettled) return {Codes::Conflict, "There is no reward yet"};
    if (std::exchange(last.isClaimed, true)) return Codes::AlreadyClaimed;
    const std::vector<Entry> ranking =
        services.database.Select<Entry>(std::string("WHERE bracket = ?") + Ranked, last.bracket);
    const auto rank =
        static_cast<int32_t>(std::ranges::find(ranking, player.publicId, &Entry::player) - ranking.begin()) + 1;
    const TournamentLeagueInfo* league = FindLeague(tournament.info, last.league);
    const bool isRewarded = league && !last.scores.empty() && rank <= league->MaxRank();
    const Prize prize = isRewarded ? Prize::Of(league->GetReward(rank)) : Prize();
    services.database.Save(last);
    return object{{"reward", Grant(player, prize, *services.configs.Today())}};
}

Reply Tournaments::GetScoreCard(const Player&, const Body& body) {
    array rounds;
    for (const Entry& entry : services.database.Select<Entry>("WHERE tournament = ? AND player = ? ORDER BY round",
                                                              Utils::Get<std::string>(body, "tournamentID"),
                                                              Utils::Get<std::string>(body, "playerPublicID"))) {
        rounds.push_back(object{{"scoreByMatch", Platform::Json::ToJson(entry.scores)}});
    }
    return object{{"scoresByRound", std::move(rounds)}};
}

Reply Tournaments::FindMatch(const Player& player, const Body& body) {
    if (Matches::HasMatch(services, player)) return object{{"estimatedTime", 0.0}};
    const std::vector<Entry> entries = EntriesOf(player.publicId);
    if (entries.empty()) return NotSignedUp;
    const Entry& entry = entries.back();
    const Tournament& tournament = *Find(entry.tournament);
    const auto& round = tournament.info.Rounds.at(static_cast<size_t>(entry.round));
    const TournamentLeagueInfo& league = *FindLeague(tournament.info, entry.league);
    if (!round.Active()) return {Codes::Conflict, "The round is not open"};
    const bool isExtra = std::cmp_greater_equal(entry.scores.size(), round.MaxMatches);
    if (isExtra && !Utils::GetWithDefault(body, "burnWorstMatch", false))
        return {Codes::Conflict, "All matches are played"};
    const Stake stake{league.MatchRegistrationFee, isExtra ? league.CalculateMatchCost(entry.burnedMatches) : 0};
    if (!player.CanPay(stake.coins, stake.gems)) return {Codes::Conflict, "The player cannot pay the match"};
    const auto today = services.configs.Today();
    const Metagame::LeagueInfo& level = today->EventsConfig.GetLeagueInfo(entry.league);
    services.matchmaker.Find({.kind = MatchKind::Tournament,
                              .teamA = Matches::ContestantOf(services, player, stake),
                              .teamB = {},
                              .tourId = tournament.info.TourId,
                              .event = tournament.info.Id,
                              .slowdownFactor = level.SlowdownFactor,
                              .capLevel = level.CapLevel});
    return object{{"estimatedTime", std::chrono::duration<double>(services.matchmaker.Patience()).count()}};
}

void Tournaments::SettleMatch(Player& player, const Side& side, protos::MatchEndedPlayer& outcome) {
    if (side.isBot) return;
    (side.hasWon ? player.numberOfWins : player.numberOfLosses) += 1;
    player.winStreak = side.hasWon ? player.winStreak + 1 : 0;
    player.maxWinStreak = std::max(player.maxWinStreak, player.winStreak);
    UseString(player, side, *services.configs.Today(), outcome);
    const Tournament* tournament = Find(side.match.event);
    auto entry = services.database.SelectOne<Entry>("WHERE player = ? AND tournament = ? ORDER BY round DESC",
                                                    player.publicId, side.match.event);
    // What ends after its round counts for nobody.
    if (!tournament || !entry || entry->isSettled) {
        player.softCurrency += side.stake.coins;
        player.hardCurrency += side.stake.gems;
        return;
    }
    const auto& round = tournament->info.Rounds.at(static_cast<size_t>(entry->round));
    const TournamentLeagueInfo& league = *FindLeague(tournament->info, entry->league);
    if (std::cmp_greater_equal(entry->scores.size(), round.MaxMatches)) {
        // Another try in place of the worst match.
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

void Tournaments::SettleRounds() {
    if (clock.Now() <= nextEnd) return;
    int64_t next = std::numeric_limits<int64_t>::max();
    bool hasSettled = false;
    std::vector<std::pair<std::string, int32_t>> open;
    Rows row = services.database.Find("SELECT DISTINCT tournament, round FROM tournamentEntries WHERE isSettled = 0");
    while (row.Next()) open.emplace_back(row.Text(0), static_cast<int32_t>(row.Integer(1)));
    for (const auto& [id, round] : open) {
        const Tournament* tournament = Find(id);
        if (!tournament) continue;
        const int64_t end = tournament->info.Rounds.at(static_cast<size_t>(round)).LimitTime;
        if (clock.Now() <= end) {
            next = std::min(next, end);
            continue;
        }
        hasSettled = true;
        std::map<std::string, std::vector<Entry>> brackets;
        for (Entry& entry :
             services.database.Select<Entry>(std::string("WHERE tournament = ? AND round = ?") + Ranked, id, round)) {
            brackets[entry.bracket].push_back(std::move(entry));
        }
        for (auto& [bracket, entries] : brackets) SettleBracket(*tournament, round, std::move(entries));
    }
    if (!hasSettled) nextEnd = next;  // else whoever has asked may still take it back
}

void Tournaments::SettleBracket(const Tournament& tournament, int32_t round, std::vector<Entry> entries) {
    const auto& info = tournament.info.Rounds.at(static_cast<size_t>(round));
    const auto qualified = static_cast<size_t>(info.GetTotalQualified(static_cast<int32_t>(entries.size())));
    for (size_t i = 0; i < entries.size(); ++i) {
        Entry& entry = entries[i];
        entry.isSettled = true;
        services.database.Save(entry);
        const bool hasPlayed = std::cmp_greater_equal(entry.scores.size(), info.MinMatches);
        if (i < qualified && hasPlayed) {
            Enter({.tournament = entry.tournament,
                   .round = round + 1,
                   .player = entry.player,
                   .bracket = {},
                   .league = entry.league,
                   .scores = {}});
        }
        services.sessions.Push(entry.player, "tournament.roundQualification", {{"code", Codes::OK}});
    }
}

}  // namespace Backend
