#include "backend/topics/events/Brackets.h"

#include <algorithm>
#include <chrono>

namespace Backend {

using boost::json::object;
using Metagame::TournamentRoundInfo;

void Brackets::Remember(const object& tournament) {
    services.database.Run("INSERT OR IGNORE INTO tournaments (id, content) VALUES (?, ?)",
                          Utils::Get<std::string>(tournament, "id"), boost::json::value(tournament));
}

const Brackets::Tournament* Brackets::Find(const std::string& id) {
    if (const auto found = known.find(id); found != known.end()) return &found->second;
    Rows row = services.database.Find("SELECT content FROM tournaments WHERE id = ?", id);
    if (!row.Next()) return nullptr;
    return &known.emplace(id, Tournament(Platform::Json::Parse(row.Text(0)).as_object(), clock)).first->second;
}

std::vector<TournamentEntry> Brackets::EntriesOf(const std::string& publicId) {
    const auto latest =
        services.database.SelectOne<TournamentEntry>("WHERE player = ? ORDER BY reachedAt DESC, round DESC", publicId);
    const Tournament* tournament = latest ? Find(latest->tournament) : nullptr;
    if (!tournament) return {};
    std::vector<TournamentEntry> entries = services.database.Select<TournamentEntry>(
        "WHERE player = ? AND tournament = ? ORDER BY round", publicId, latest->tournament);
    const TournamentEntry& last = entries.back();
    // Clients claim the final's result when they show it, even if the player has missed the final and gets no prize.
    const bool isFinal = std::cmp_equal(last.round + 1, tournament->info.Rounds.size());
    if (clock.Now() > tournament->info.RemovalTime && (!isFinal || last.isClaimed)) return {};
    return entries;
}

bool Brackets::HasEntered(const std::string& publicId, const std::string& tournament) {
    return services.database
        .Find("SELECT 1 FROM tournamentEntries WHERE tournament = ? AND player = ?", tournament, publicId)
        .Next();
}

bool Brackets::HasRoom(const Filling& filling) const {
    if (filling.bracket.empty() || filling.players >= BracketSize) return false;
    // A new player replaces the bot that starts last. That bot must not have played yet, because its points would
    // disappear.
    return filling.players == 0 || filling.beginnings.at(BracketSize - filling.players - 1) > clock.Now();
}

Brackets::Filling Brackets::FindFilling(const Tournament& tournament, int32_t round, const std::string& league) {
    Filling filling;
    Rows latest = services.database.Find(
        "SELECT bracket FROM tournamentEntries WHERE tournament = ? AND round = ? AND league = ? ORDER BY rowid DESC "
        "LIMIT 1",
        tournament.info.Id, round, league);
    if (!latest.Next()) return filling;
    filling.bracket = latest.Text(0);
    Rows players = services.database.Find("SELECT count(*) FROM tournamentEntries WHERE bracket = ?", filling.bracket);
    players.Next();
    filling.players = static_cast<size_t>(players.Integer(0));
    return filling;
}

void Brackets::Enter(const std::string& publicId, const std::string& tournamentId, int32_t round,
                     const std::string& league) {
    const Tournament& tournament = *Find(tournamentId);
    const auto readBeginnings = [&](Filling& filling) {
        filling.beginnings.clear();
        for (const Rival& rival :
             RivalsOf(filling.bracket, tournament.Round(round), services.configs.Today()->botPeople))
            filling.beginnings.push_back(rival.Beginning());
    };
    const auto [place, isUnknown] = fillings.try_emplace({tournamentId, round, league});
    Filling& current = place->second;
    if (isUnknown) {
        current = FindFilling(tournament, round, league);
        if (!current.bracket.empty()) readBeginnings(current);
    }
    if (!HasRoom(current)) {
        current = {.bracket = NewBracketId(), .players = 0, .beginnings = {}};
        readBeginnings(current);
    }
    services.database.Save(TournamentEntry{.tournament = tournamentId,
                                           .round = round,
                                           .player = publicId,
                                           .bracket = current.bracket,
                                           .league = league,
                                           .reachedAt = services.Now()});
    ++current.players;
}

std::vector<Brackets::Standing> Brackets::Ranking(const Tournament& tournament, int32_t round,
                                                  const std::string& bracket) {
    std::vector<Standing> ranking;
    Rows row = services.database.Find(
        "SELECT player, coalesce(name, ''), coalesce(regionFlag, ''), "
        "coalesce(nullif(providerUserPicURL, ''), avatarName, ''), points, balance, json_array_length(scores), "
        "reachedAt FROM tournamentEntries LEFT JOIN players INDEXED BY people ON publicId = player WHERE bracket = ?",
        bracket);
    while (row.Next()) {
        ranking.push_back({row.Text(0), row.Text(1), row.Text(2), row.Text(3), static_cast<int32_t>(row.Integer(4)),
                           static_cast<int32_t>(row.Integer(5)), row.Integer(6), row.Integer(7) / 1000});
    }
    if (ranking.size() < BracketSize) {
        std::vector<Rival> rivals = RivalsOf(bracket, tournament.Round(round), services.configs.Today()->botPeople);
        rivals.resize(BracketSize - ranking.size());
        for (const Rival& rival : rivals) {
            Standing& standing = ranking.emplace_back();
            standing.publicId = rival.publicId;
            standing.name = rival.person.name;
            standing.regionFlag = rival.person.regionFlag;
            standing.picture = rival.picture;
            for (const Rival::Match& match : rival.matches) {
                if (match.endedAt > clock.Now()) break;
                ++standing.matches;
                standing.points += match.points;
                standing.balance += match.points - match.opponentPoints;
                standing.reachedAt = match.endedAt;
            }
        }
    }
    std::ranges::sort(ranking, [](const Standing& a, const Standing& b) {
        return std::tie(b.points, b.balance, a.reachedAt, a.publicId) <
               std::tie(a.points, a.balance, b.reachedAt, b.publicId);
    });
    return ranking;
}

std::optional<Brackets::RivalEntry> Brackets::FindRival(const std::string& publicId) {
    const std::string bracket = BracketOf(publicId);
    const auto entry = services.database.SelectOne<TournamentEntry>("WHERE bracket = ?", bracket);
    if (!entry) return std::nullopt;
    const Tournament& tournament = *Find(entry->tournament);
    std::vector<Rival> rivals = RivalsOf(bracket, tournament.Round(entry->round), services.configs.Today()->botPeople);
    const auto rival = std::ranges::find(rivals, publicId, &Rival::publicId);
    if (rival == rivals.end()) return std::nullopt;
    return RivalEntry{tournament, entry->round, entry->league, std::move(*rival)};
}

Player Brackets::AccountOf(const RivalEntry& bot) const {
    constexpr double TrophiesOfALeague = 900.0, Matches = 400.0;
    const auto today = services.configs.Today();
    const Metagame::LeagueInfo& own = today->EventsConfig.GetLeagueInfo(bot.league);
    const std::string& easiest = today->LeaguesConfig.LeaguesInfo().front().Type;
    const Metagame::LeagueInfo& league =  // use the easiest league if the bot's own was removed
        own.LeagueType.empty() ? today->EventsConfig.GetLeagueInfoBySubleague(easiest) : own;
    const Rival& rival = bot.rival;
    Player player{.publicId = rival.publicId,
                  .name = rival.person.name,
                  .avatarName = rival.picture,
                  .regionFlag = rival.person.regionFlag};
    player.trophies = static_cast<int32_t>(TrophiesOfALeague * (league.Difficulty - 0.5 + rival.strength));
    player.maxTrophies = player.trophies;
    player.numberOfWins = static_cast<int32_t>(Matches * league.Difficulty * rival.strength);
    player.numberOfLosses = static_cast<int32_t>(Matches * league.Difficulty * (1.0 - rival.strength));
    player.maxWinStreak = static_cast<int32_t>(3.0 / (1.0 - rival.strength));
    player.totalEarned = static_cast<uint64_t>(player.numberOfWins) * 20;
    const std::string character = today->botPeople.CharacterOf(player.name);
    Utils::OrderedMap<std::string, int32_t> cards;
    for (const auto& [id, quantity] : today->newPlayer.items)
        cards[today->ItemsConfig.GetItemConfig(id).IsCharacter() ? character : id] = quantity;
    player.inventory = Inventory::Begin(cards, today->ItemsConfig);
    const std::string skin = today->botPeople.SkinOf(player.name, today->SkinsConfig);
    if (skin != Marrowvale::Defines::EMPTY_UUID) player.inventory.Earn({.Skins = {skin}}, today->SkinsConfig);
    for (const auto& [id, quantity] : cards) {
        const Metagame::ItemConfig& config = today->ItemsConfig.GetItemConfig(id);
        player.inventory.items[id].Level = config.GetCappedLevel(config.GetMaxLevel(), league.CapLevel);
    }
    return player;
}

bool Brackets::SettleSome() {
    // Stop settling after this time, because all other requests have to wait meanwhile.
    constexpr std::chrono::milliseconds Longest{20};
    const auto begin = std::chrono::steady_clock::now();
    // Finds the first round with unsettled brackets, starting the search at the given round. Reading all such rounds at
    // once would require a scan of all entries.
    const auto findOpen = [&](const std::string& tournament, int32_t leastRound) {
        Rows row = services.database.Find(
            "SELECT tournament, round FROM tournamentEntries WHERE isSettled = 0 AND (tournament, round) >= (?, ?) "
            "ORDER BY tournament, round LIMIT 1",
            tournament, leastRound);
        return row.Next() ? std::optional(std::pair(row.Text(0), static_cast<int32_t>(row.Integer(1)))) : std::nullopt;
    };
    for (auto open = findOpen("", 0); open; open = findOpen(open->first, open->second + 1)) {
        const auto& [id, round] = *open;
        const Tournament* tournament = Find(id);
        if (!tournament || clock.Now() <= tournament->Round(round).LimitTime) continue;
        while (const auto entry = services.database.SelectOne<TournamentEntry>(
                   "WHERE isSettled = 0 AND tournament = ? AND round = ?", id, round)) {
            if (std::chrono::steady_clock::now() - begin > Longest) return true;
            Settle(*tournament, round, entry->bracket);
        }
    }
    return false;
}

void Brackets::SettleFor(const std::string& publicId) {
    while (true) {
        const auto last = services.database.SelectOne<TournamentEntry>(
            "WHERE player = ? ORDER BY reachedAt DESC, round DESC", publicId);
        const Tournament* tournament = last && !last->isSettled ? Find(last->tournament) : nullptr;
        if (!tournament || clock.Now() <= tournament->Round(last->round).LimitTime) return;
        Settle(*tournament, last->round, last->bracket);
    }
}

void Brackets::Settle(const Tournament& tournament, int32_t round, const std::string& bracket) {
    const TournamentRoundInfo& info = tournament.Round(round);
    const auto entries = services.database.Select<TournamentEntry>("WHERE bracket = ?", bracket);
    const std::vector<Standing> ranking = Ranking(tournament, round, bracket);
    const auto qualified = static_cast<size_t>(info.GetTotalQualified(static_cast<int32_t>(ranking.size())));
    services.database.Run("UPDATE tournamentEntries SET isSettled = 1 WHERE bracket = ?", bracket);
    for (size_t rank = 0; rank < ranking.size(); ++rank) {
        const Standing& standing = ranking[rank];
        const auto entry = std::ranges::find(entries, standing.publicId, &TournamentEntry::player);
        if (entry == entries.end()) continue;
        if (rank < qualified && standing.matches >= info.MinMatches)
            Enter(entry->player, entry->tournament, round + 1, entry->league);
        services.sessions.Push(entry->player, "tournament.roundQualification", {{"code", Codes::OK}});
    }
}

}  // namespace Backend
