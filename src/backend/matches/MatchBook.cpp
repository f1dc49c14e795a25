#include "backend/matches/MatchBook.h"

#include <algorithm>

#include "backend/players/Dates.h"
#include "core/logging/ExceptionReports.h"
#include "core/net/PitayaCodes.h"
#include "core/security/Base64.h"
#include "core/util/SimpleJson.h"
#include "server/tennis-protos/bullseye_match_ended.pb.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"
#include "server/tennis-protos/match_ended.pb.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using State = MatchRecord::State;

namespace {

// Selects the latest ended matches of a player. The player can be on either side of a match, and there is an index for
// each side. With one query per side, SQLite reads only the matches that are needed, because the indexes are sorted by
// time.
constexpr const char* LatestEnded =
    "WHERE rowid IN (SELECT rowid FROM ("
    "SELECT * FROM (SELECT rowid, startedAt FROM matches WHERE playerA = ?1 AND state = ?2 AND kind != ?3 "
    "ORDER BY startedAt DESC LIMIT ?4) UNION ALL "
    "SELECT * FROM (SELECT rowid, startedAt FROM matches WHERE playerB = ?1 AND state = ?2 AND kind != ?3 "
    "ORDER BY startedAt DESC LIMIT ?4)) "
    "ORDER BY startedAt DESC LIMIT ?4) ORDER BY startedAt DESC";

// Keys for the class Answers. Together with a match's id, they identify the match's stored invitation and its stored
// result.
constexpr const char *Invitation = "invitation", *Result = "result";

// Creates a Player for somebody without an account, such as a bot. Fills in only what the opponent has seen.
Player Unknown(const protos::MatchEndedTeamPlayer& played, const object& invitation) {
    Player player{.name = played.name(), .trophies = played.trophies()};
    for (const char* team : {"teamA", "teamB"}) {
        for (const auto& member : Utils::GetWithDefault(invitation, team, array())) {
            const object& seen = member.as_object();
            if (Utils::Get<std::string>(seen, "publicId") != played.publicid()) continue;
            player.regionFlag = Utils::Get<std::string>(seen, "locale");
            player.avatarName = Utils::Get<std::string>(seen, "providerUserPicURL");
        }
    }
    return player;
}

object MemberOf(const Player& player, const protos::MatchEndedTeamPlayer& played,
                const protos::MatchEndedPlayer& outcome) {
    array items;
    for (const auto& item : played.items()) items.push_back(object{{"id", item.id()}, {"level", item.level()}});
    return {{"publicId", played.publicid()},
            {"name", played.name()},
            {"trophies", outcome.trophies()},
            {"tourId", played.tourid()},
            {"items", std::move(items)},
            {"reward", object{{"softCurrency", outcome.softcurrencydelta()}, {"trophies", outcome.trophiesdelta()}}},
            {"avatarName", player.avatarName},
            {"regionFlag", player.regionFlag},
            {"equipSkin", player.inventory.decks.empty() ? "" : player.inventory.ActiveDeck().skin}};
}

}  // namespace

template <class Message>
void MatchBook::KeepResult(const std::string& matchId, const Message& result) {
    answers.Keep(matchId, Result, Marrowvale::EncodeBase64(result.SerializeAsString()));
}

template <class Message>
Message MatchBook::RecallResult(const std::string& matchId) {
    Message result;
    result.ParseFromString(Marrowvale::DecodeBase64(answers.Find(matchId, Result).value_or("")).value_or(""));
    return result;
}

void MatchBook::Take(const MatchRecord& match, int32_t sign) {
    for (const auto& [player, stake] : {std::pair(match.playerA, match.stakeA), std::pair(match.playerB, match.stakeB)})
        database.Run(
            "UPDATE players SET softCurrency = softCurrency - ?, hardCurrency = hardCurrency - ? WHERE publicId = ?",
            sign * stake.coins, sign * stake.gems, player);
    if (match.kind == MatchKind::Bullseye && takeTicket) takeTicket(match, sign);
}

void MatchBook::TakeStakes(MatchRecord& match) {
    for (const auto& [player, stake] : {std::pair(match.playerA, &match.stakeA), {match.playerB, &match.stakeB}}) {
        Rows purse = database.Find("SELECT softCurrency FROM players WHERE publicId = ?", player);
        if (purse.Next()) stake->coins = std::min(stake->coins, std::max<int64_t>(purse.Integer(0), 0));
    }
    Take(match);
}

void MatchBook::Begin(MatchRecord match) {
    Transaction transaction(database);
    TakeStakes(match);
    database.Save(match);
    transaction.Commit();
}

protos::MatchEndedResponse MatchBook::End(const protos::MatchEndedArg& report, MatchKind kind) {
    std::optional<MatchRecord> match = Find(report.matchid());
    if (match && match->state == State::Ended) return RecallResult<protos::MatchEndedResponse>(match->matchId);
    const auto idOf = [](const auto& team) { return team.empty() ? std::string() : team[0].publicid(); };
    const bool isKnown = match.has_value();
    // If the back-end doesn't know the match, for example because the database was restored from a backup during the
    // match, reply with what the players have, but give nobody a prize.
    if (!isKnown) match = MatchRecord{.matchId = report.matchid(), .kind = kind};
    if (match->state == State::Cancelled) TakeStakes(*match);
    match->state = State::Ended;
    match->endedAt = configs.Now();
    match->winnerId = idOf(report.winnerteam());
    match->loserId = idOf(report.loserteam());
    match->winnerPoints = report.winnerpoints();
    match->loserPoints = report.loserpoints();
    match->hasForfeited = !report.forfeiterpublicids().empty();
    match->replayUrl = report.replayurl();

    protos::MatchEndedResponse response;
    response.set_code(Server::PitayaCodes::OK);
    auto& outcomes = *response.mutable_payload()->mutable_players();
    object history = {{"createdAt", DateText(match->endedAt)},
                      {"replayUrl", match->replayUrl},
                      {"gameplayVersion", report.gameplayversion()},
                      {"validReplay", !match->replayUrl.empty()},
                      {"forfeiters", array(report.forfeiterpublicids().begin(), report.forfeiterpublicids().end())},
                      {"winnerPoints", match->winnerPoints},
                      {"loserPoints", match->loserPoints},
                      {"tournamentId", match->kind == MatchKind::Tournament ? match->event : ""}};
    // Match servers don't check whether players own the racket strings that they use. So check this for the winner.
    const auto today = configs.Today();
    const bool isFair = std::ranges::all_of(report.winnerteam(), [&](const protos::MatchEndedTeamPlayer& winner) {
        const std::optional<Player> account = players.FindByPublicId(winner.publicid());
        return !account || std::ranges::all_of(winner.items(), [&](const auto& item) {
            return !today->IsString(item.id()) || account->inventory.CopiesOf(item.id()) > 0;
        });
    });
    const auto settle = [&](const auto& team, const char* key, bool hasWon) {
        array members;
        for (const protos::MatchEndedTeamPlayer& played : team) {
            std::optional<Player> account = players.FindByPublicId(played.publicid());
            const bool isBot = !account;
            Player player = account ? *std::move(account) : Unknown(played, InvitationTo(match->matchId));
            protos::MatchEndedPlayer& outcome = outcomes[played.publicid()];
            const auto& forfeiters = report.forfeiterpublicids();
            outcome.set_forfeited(std::ranges::find(forfeiters, played.publicid()) != forfeiters.end());
            outcome.set_tourid(played.tourid());
            // `before` is the player's balance before the match. Add the stake, which the player has already paid, so
            // that the reported gain or loss includes the stake.
            Player before = player;
            const Stake& stake = match->StakeOf(played.publicid());
            before.softCurrency += stake.coins;
            before.hardCurrency += stake.gems;
            const Side side{*match,
                            played,
                            stake,
                            hasWon ? match->winnerPoints : match->loserPoints,
                            hasWon ? match->loserPoints : match->winnerPoints,
                            hasWon,
                            isBot,
                            isFair};
            const Settle& pay = settlements.at(static_cast<size_t>(match->kind));
            if (isKnown && pay) pay(player, side, outcome);
            const int64_t gain = player.softCurrency - before.softCurrency;
            player.totalEarned += static_cast<uint64_t>(std::max<int64_t>(gain, 0));
            outcome.set_trophies(player.trophies);
            outcome.set_trophiesdelta(player.trophies - before.trophies);
            outcome.set_softcurrency(player.softCurrency);
            outcome.set_softcurrencydelta(static_cast<int32_t>(gain));
            outcome.set_hardcurrency(player.hardCurrency);
            outcome.set_hardcurrencydelta(player.hardCurrency - before.hardCurrency);
            outcome.set_mu(Player::Mu);
            outcome.set_sigma(Player::Sigma);
            members.push_back(MemberOf(player, played, outcome));
            if (isKnown && !isBot) players.Save(player);
        }
        history[key] = std::move(members);
    };
    settle(report.winnerteam(), "winnerTeam", true);
    settle(report.loserteam(), "loserTeam", false);
    if (isKnown) {
        match->history = std::move(history);
        database.Save(*match);
        KeepResult(match->matchId, response);
    }
    return response;
}

protos::BullseyeMatchEndedResult MatchBook::End(const protos::BullseyeMatchEndedArg& report) {
    protos::BullseyeMatchEndedResult result;
    result.set_score(report.score());
    result.set_rewardindex(-1);
    std::optional<MatchRecord> match = Find(report.matchid());
    if (!match) return result;
    if (match->state == State::Ended) return RecallResult<protos::BullseyeMatchEndedResult>(match->matchId);
    if (match->state == State::Cancelled) TakeStakes(*match);
    if (auto player = players.FindByPublicId(match->playerA); player && settleBullseye) {
        if (settleBullseye(*player, *match, static_cast<int32_t>(report.score()), result)) {
            players.Save(*player);
        } else {
            Take(*match, -1);
        }
    }
    match->state = State::Ended;
    match->endedAt = configs.Now();
    match->winnerPoints = static_cast<int32_t>(report.score());
    database.Save(*match);
    KeepResult(match->matchId, result);
    return result;
}

void MatchBook::Invite(const std::string& matchId, const object& invitation) {
    // The match is missing if the player's request for it could not be committed.
    if (!Find(matchId)) throw Platform::DataError("the match was not recorded");
    Transaction transaction(database);
    answers.Keep(matchId, Invitation, Platform::Json::Write(invitation));
    for (const MatchRecord& former : database.Select<MatchRecord>(
             "WHERE state = 0 AND (serverId, room) = (SELECT serverId, room FROM matches WHERE matchId = ?1) AND "
             "matchId != ?1",
             matchId)) {
        Cancel(former.matchId);
    }
    transaction.Commit();
}

void MatchBook::GiveUp(const std::string& matchId) {
    try {
        Cancel(matchId);
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "A match could not be cancelled");
        givenUp.insert(matchId);
    }
}

object MatchBook::InvitationTo(const std::string& matchId) {
    const auto invitation = answers.Find(matchId, Invitation);
    return invitation ? Platform::Json::Parse(*invitation).as_object() : object();
}

void MatchBook::Cancel(const std::string& matchId) {
    std::optional<MatchRecord> match = Find(matchId);
    if (!match || match->state != State::Running) return;
    Transaction transaction(database);
    match->state = State::Cancelled;
    database.Save(*match);
    Take(*match, -1);
    transaction.Commit();
}

std::optional<MatchRecord> MatchBook::FindRunning(const std::string& publicId) {
    for (MatchRecord& match :
         database.Select<MatchRecord>("WHERE state = ? AND (playerA = ? OR playerB = ?) ORDER BY startedAt DESC",
                                      State::Running, publicId, publicId)) {
        // If the clock was set back, the match seems to start in the future. Treat it like an old match, not a new one.
        const auto age = std::chrono::duration_cast<std::chrono::seconds>(abs(configs.Now() - match.startedAt));
        const bool isThere = rooms.HasMatch(match.serverId, match.room, age, rooms.Now());
        if (isThere && !givenUp.contains(match.matchId)) return std::move(match);
        // The match server no longer reports this match as running, or nobody was invited. So cancel the match. If the
        // server reports its end later, the result still counts.
        Cancel(match.matchId);
    }
    return std::nullopt;
}

std::vector<MatchRecord> MatchBook::FindEnded(const std::string& publicId, int32_t most) {
    return database.Select<MatchRecord>(LatestEnded, publicId, State::Ended, MatchKind::Bullseye, most);
}

std::vector<std::string> MatchBook::OpponentsOf(const std::string& publicId, MatchKind kind,
                                                Marrowvale::DateTime since) {
    Rows row = database.Find(
        "SELECT playerB FROM matches WHERE playerA = ?1 AND state = ?2 AND startedAt >= ?3 AND kind = ?4 UNION "
        "SELECT playerA FROM matches WHERE playerB = ?1 AND state = ?2 AND startedAt >= ?3 AND kind = ?4",
        publicId, State::Ended, since, kind);
    std::vector<std::string> opponents;
    while (row.Next()) opponents.push_back(row.Text(0));
    return opponents;
}

std::string MatchBook::HistoryOf(const std::string& publicId, int32_t most) {
    static const std::string matches = std::string("SELECT history FROM matches ") + LatestEnded;
    Rows row = database.Find(matches, publicId, State::Ended, MatchKind::Bullseye, most);
    std::string list;
    while (row.Next()) list += (list.empty() ? "" : ",") + row.Text(0);
    return "[" + list + "]";
}

}  // namespace Backend
